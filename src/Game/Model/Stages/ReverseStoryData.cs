namespace Game.Model;

/// <summary>A stage of the reverse story that was played.</summary>
public sealed class ReverseStoryData : BaseNetData
{
    public uint uID;
    public bool bClear;
    public int iCount;

    /// <summary>Its hidden mission is done.</summary>
    public bool bHidden;
}
