using Rules.Tables;

namespace Rules.Model;

/// <summary>A calendar that rewards coming back. Throws when no table knows it.</summary>
public sealed class Attendance(OvrinCommon.Attendance record) : BaseNetData
{
    public readonly AttendanceInfo TemplateInfo =
        VezTemplateManager.Attendance.FindContext((uint)record.AttendanceTemplateId, true)!;

    /// <summary>The day that it is at; none before the first.</summary>
    public readonly AttendanceRewardInfo? RewardInfo = record.AttendanceRewardTemplateId == 0
        ? null : VezTemplateManager.AttendanceReward.FindContext((uint)record.AttendanceRewardTemplateId, true);

    public long AttendanceIdx = record.AttendanceIdx;

    /// <summary>Seconds until the calendar's next day; below 0 when that has come.</summary>
    public double AttendanceResetTimeSec = record.AttendanceResetTimeSec;

    /// <summary>All days of the calendar are taken.</summary>
    public bool EndAttendance = record.EndAttendance;

    public AttendanceType AttendanceType = (AttendanceType)record.AttendanceType;

    /// <summary>The last day that was taken; 0 before the first.</summary>
    public int Day => RewardInfo?.m_iRewardDate ?? 0;

    /// <summary>Another day can be taken now.</summary>
    public bool IsDue => !EndAttendance && AttendanceResetTimeSec < 0;

    public int AttendanceTemplateId => (int)TemplateInfo.m_uID;

    public int AttendanceRewardTemplateId => (int)(RewardInfo?.m_uID ?? 0);

    internal static bool IsKnown(OvrinCommon.Attendance record) =>
        (AttendanceType)record.AttendanceType is AttendanceType.MAIN or AttendanceType.EVENT;
}
