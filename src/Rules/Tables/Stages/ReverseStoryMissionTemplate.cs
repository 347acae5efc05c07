namespace Rules.Tables;

/// <summary>A task that can be done in a stage of the reverse story.</summary>
public sealed class ReverseStoryMissionInfo : BaseStandardContext
{
    public uint m_uGroupID;
    public uint m_uDescStringTIDRef;
    public ReverseStoryMission m_eReverseMission;
    public int m_iMissionValue;
    public RewardType m_eRewardType;
    [By(nameof(m_eRewardType))] public uint m_uRewardTIDRef;
    public int m_iRewardValue;
}

public sealed class ReverseStoryMissionTemplate : BaseStandardTemplate<ReverseStoryMissionInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eReverseStoryMission;
}
