namespace Rules.Model;

/// <summary>A mission of a raid.</summary>
public sealed class ContentsMission(OvrinCommon.ContentsMission record) : BaseNetData
{
    public int MissionId = record.MissionId;
    public int MissionGroupId = record.MissionGroupId;
    public bool IsCleared = record.IsCleared;
    public bool IsRewardDone = record.IsRewardDone;

    /// <summary>The reply brings something new of it.</summary>
    public bool IsUpdate = record.IsUpdate;
}
