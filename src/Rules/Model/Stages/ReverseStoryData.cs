namespace Rules.Model;

/// <summary>A stage of the reverse story that was won.</summary>
public sealed class ReverseStoryData : BaseNetData
{
    public uint uID;
    public bool bClear;
    public int iCount;

    /// <summary>Its hidden mission is done.</summary>
    public bool bHidden;

    public static ReverseStoryData Create(OvrinCommon.ReverseStory_Stage record) => new()
    {
        uID = (uint)record.StageId,
        bClear = record.ClearCnt > 0,
        iCount = record.ClearCnt,
        bHidden = record.IsHiddenMissionClear,
    };
}
