namespace Rules.Model;

/// <summary>The hero's own guild, and how the hero stands there.</summary>
public sealed class JoinGuildData(OvrinCommon.MyGuildInfo record) : BaseNetData
{
    public GuildPosition GuildPositionType = (GuildPosition)record.GuildPosition;

    /// <summary>A number of <see cref="OvrinCommon.GUILD_ATTENDANCE_TYPE"/>.</summary>
    public int AttendanceState = (int)record.Attendance;
    public int TodayAttendanceCount = record.TodayAttendanceCount;
    public bool AttendanceRewardAvailable = record.AttendaceRewardAvailable;
    public int WeeklyContribution = record.WeeklyContribution;
    public int AccumulatedContribution = record.AccumulatedContribution;
    public int DonationStep = record.DonationStep;
    public GuildData GuildData = new(record.GuildInfo ?? new());
}
