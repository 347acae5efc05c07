/*
 * Holds the days of attendance calendars; rows with the same m_uGroupID belong to one calendar,
 * which AttendanceInfo refers to.
 */
namespace Rules.Tables;

/// <summary>What a day of an attendance calendar gives.</summary>
public sealed class AttendanceRewardInfo : BaseStandardContext
{
    public uint m_uGroupID;
    public int m_iRewardDate;
    public AttendanceSubType m_eAttendanceSubType;
    /// <summary>
    /// Points back into this table at the day before; it is an int, while other ids here are uint,
    /// so comparing them needs care.
    /// </summary>
    [To(eTemplateType.eAttendanceReward)] public int m_iPreAttendanceRewardTID;
    public int m_iNextAttendanceRewardTIDRef;
    public RewardType m_eRewardType;
    [By(nameof(m_eRewardType))] public uint m_uRewardTIDRef;
    public int m_iRewardValue;
    public uint m_uRewardStringTIDRef;
    public int m_iAddInterval;
}

public sealed class AttendanceRewardTemplate : BaseStandardTemplate<AttendanceRewardInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eAttendanceReward;
}
