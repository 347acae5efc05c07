using Engine.Core;

namespace Game.UI.Framework;

/// <summary>A row of a recycled list.</summary>
public abstract class BaseScrollItem : Component
{
}
