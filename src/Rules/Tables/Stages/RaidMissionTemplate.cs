/*
 * Holds the tasks of raids as rows, each a goal, the number that goes with it and a reward, in a
 * table known as eRaidMission.
 */
namespace Rules.Tables;

/// <summary>A task that can be done in a raid.</summary>
public sealed class RaidMissionInfo : BaseStandardContext
{
    public uint m_uGroupID;
    public uint m_uDescStringTIDRef;
    public RaidMission m_eRaidMission;
    public int m_iMissionValue;
    public uint m_uRewardInfoTIDRef;
    public RaidRewardType m_eRewardType;
    /// <summary>
    /// Read by m_eRewardType, which is a RaidRewardType and not the RewardType that
    /// ReverseStoryMissionInfo uses.
    /// </summary>
    [By(nameof(m_eRewardType))] public uint m_uRewardTIDRef;
    public int m_iRewardValue;
}

public sealed class RaidMissionTemplate : BaseStandardTemplate<RaidMissionInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eRaidMission;
}
