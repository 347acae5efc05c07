namespace Game.Model;

/// <summary>What was picked in a list, for the screen that shows it.</summary>
public sealed class SelectItemData
{
    /// <summary>The kind of it, in the enumeration of the list that sends it; often none.</summary>
    public object? Type;
    public uint ID;
    public long IDX;
}
