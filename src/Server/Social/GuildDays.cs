using OvrinCommon;
using Rules.Model;
using Server.Deeds;
using Server.Web;

namespace Server.Social;

/// <summary>
/// What a hero has done today and this week, in whichever guild: going to another one begins nothing anew.
/// </summary>
sealed class GuildDays
{
    public bool HasAttended, IsRewarded;
    public int DonationStep;

    /// <summary>What was bought in the guild's shop this week, by its rows.</summary>
    public Dictionary<int, int> Purchases = [];

    /// <summary>When the hero left a guild last, in seconds since 1970; 0 if it never did.</summary>
    public long LeftAt;

    /// <summary>How long ago the hero left a guild; 0 if it never did, and only then.</summary>
    public long SecondsSinceLeaving => LeftAt == 0 ? 0 : Math.Max(1, Calendar.UnixSeconds - LeftAt);

    /// <summary>The hero's guild, and how it stands there.</summary>
    public static MyGuildInfo Describe(Call call)
    {
        var (guild, self) = StoredGuild.Own(call);
        var days = call.State<GuildDays>();
        return new()
        {
            GuildInfo = guild.Describe(call), GuildPosition = (int)self.Position,
            Attendance = days.HasAttended ? GUILD_ATTENDANCE_TYPE.Complete : GUILD_ATTENDANCE_TYPE.Available,
            AttendaceRewardAvailable = !days.IsRewarded && GuildRules.AttendanceReward(guild.PresentYesterday) != null,
            TodayAttendanceCount = guild.PresentToday, DonationStep = days.DonationStep,
            WeeklyContribution = self.Weekly, AccumulatedContribution = self.Accumulated,
        };
    }

    [At(Moment.NewDay)]
    static void BeginDay(Call call)
    {
        var days = call.State<GuildDays>();
        days.HasAttended = false;
        days.IsRewarded = false;
        days.DonationStep = 0;
    }

    [At(Moment.ClockSetBack)]
    static void WaitFromNow(Call call)
    {
        var days = call.State<GuildDays>();
        days.LeftAt = Math.Min(days.LeftAt, Calendar.UnixSeconds);
    }

    [At(Moment.NewWeek)]
    static void BeginWeek(Call call) => call.State<GuildDays>().Purchases.Clear();

    [At(Moment.Login)]
    static void TellPenalty(Call call) => call.Hero.GuildLeaveSec = call.State<GuildDays>().SecondsSinceLeaving;
}
