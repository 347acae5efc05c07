/*
 * Holds the attendance calendars with their kind, dates and interval, and binds them to
 * eAttendance.
 */
namespace Rules.Tables;

/// <summary>An attendance calendar.</summary>
public sealed class AttendanceInfo : BaseStandardContext
{
    public string m_szIcon = "";
    public AttendanceType m_eAttendanceType;
    public AttendanceSubType m_eAttendanceSubType;
    public uint m_uNameStringTIDRef;
    public uint m_uInfoStringTIDRef;
    /// <summary>
    /// Both dates are text and have to be parsed before they are compared.
    /// </summary>
    public string m_szStartDate = "";
    public string m_szEndDate = "";
    public int m_iInterval;
    /// <summary>
    /// Names a group of AttendanceRewardInfo rows, not a single day.
    /// </summary>
    [ToGroup(eTemplateType.eAttendanceReward)] public uint m_uAttendanceRewardTIDRef;
}

public sealed class AttendanceTemplate : BaseStandardTemplate<AttendanceInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eAttendance;
}
