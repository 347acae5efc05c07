using Engine.Graphics;
using Game.UI.Framework;

namespace Game.UI.Inventory;

/// <summary>What there is to say about one option of a core.</summary>
public sealed class CoreTextScrollItemModuleData : TextScrollData
{
    /// <summary>The name of the skill that it changes.</summary>
    public required string Name { get; init; }

    public required Color OptionColor { get; init; }
    public required string ImagePath { get; init; }
    public required string tooltipMsg { get; init; }
}
