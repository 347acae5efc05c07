using System.Globalization;
using OvrinCommon;
using OvrinProtocol;
using Rules.Tables;
using Server.Deeds;
using Server.Mail;
using Server.Web;
using Calendar = Server.Deeds.Calendar;

namespace Server.Daily;

/// <summary>
/// Calendars with a gift for each day on which a player comes by; days that he misses
/// don't count against him. That of the month begins anew when it is full. Those of
/// events are for once, and one for coming back is for each long absence.
/// </summary>
[Family]
static class Attendances
{
    const int LongAbsence = 14;

    sealed class Visits
    {
        /// <summary>The first day on which a calendar has another gift, by its row.</summary>
        public Dictionary<int, int> NextDay = [];

        /// <summary>
        /// The day of the last login, or of the last gift since then: a game may stay open for weeks.
        /// </summary>
        public int LastLogin;
    }

    public static AttendanceResponse Attend(Call call, AttendanceRequest request)
    {
        var calendar = Held(call).FirstOrDefault(held => held.AttendanceIdx == request.AttendanceIdx)
            ?? throw new Refusal(Refusal.Silently);
        if (RowOf(calendar) is not { } row || !IsRunning(row))
        {
            Held(call).Remove(calendar);
            return new() { ExpiredAttendanceIdx = calendar.AttendanceIdx };
        }
        if (calendar.EndAttendance || Timed(call, calendar).AttendanceResetTimeSec >= 0)
            throw new Refusal(ErrorCode.AlreadyAttended, new AttendanceResponse { RefreshAttendance = calendar });

        var days = Tables.AttendanceReward.GetAttendanceReward(row.m_uAttendanceRewardTIDRef);
        var day = days[(days.FindIndex(taken => taken.m_uID == calendar.AttendanceRewardTemplateId) + 1) % days.Count];
        calendar.AttendanceRewardTemplateId = (int)day.m_uID;
        calendar.EndAttendance = day == days[^1] && row.m_eAttendanceType != AttendanceType.MAIN;
        var visits = call.AccountState<Visits>();
        var pause = Math.Max(1, row.m_iInterval) + day.m_iAddInterval;
        visits.NextDay[calendar.AttendanceTemplateId] = Calendar.Day + pause;
        if (Calendar.Day - visits.LastLogin < LongAbsence) // or else the next login still has to welcome him back
            visits.LastLogin = Calendar.Day;
        Post.Send(call, MailType.ATTENDANCE_REWARD, day.m_uID,
            [new(day.m_eRewardType, day.m_uRewardTIDRef, day.m_iRewardValue)], PostRecvType.ACCOUNT);
        return new() { Rewarddata = { Rewards.Wrap(RewardType.ATTENDANCE_REWARD, Timed(call, calendar)) } };
    }

    /// <summary>For a cheat: no calendar has a gift before so many days are over.</summary>
    internal static void Postpone(Call call, int days)
    {
        foreach (var calendar in Held(call))
            call.AccountState<Visits>().NextDay[calendar.AttendanceTemplateId] = Progress.Sum(Calendar.Day, days);
    }

    [At(Moment.ClockSetBack)]
    static void WaitForTomorrow(Call call)
    {
        var visits = call.AccountState<Visits>();
        visits.LastLogin = Math.Min(visits.LastLogin, Calendar.Day);
        foreach (var (calendar, day) in visits.NextDay.ToList())
            visits.NextDay[calendar] = Math.Min(day, Calendar.Day + 1);
    }

    /// <summary>Adds new calendars, and takes old ones away. A full one is seen until its last day is over.</summary>
    [At(Moment.Login)]
    static void HandOut(Call call)
    {
        var held = Held(call);
        var visits = call.AccountState<Visits>();
        foreach (var old in held.ToList())
            if (RowOf(old) is not { } row
                || !IsRunning(row)
                || old.EndAttendance && Timed(call, old).AttendanceResetTimeSec < 0)
                held.Remove(old);
        var isBack = visits.LastLogin > 0 && Calendar.Day - visits.LastLogin >= LongAbsence;
        foreach (var row in Tables.Attendance.Collection.Values.Where(IsRunning))
        {
            var isDue = row.m_eAttendanceSubType == AttendanceSubType.COMEBACK
                ? isBack
                : !visits.NextDay.ContainsKey((int)row.m_uID);
            if (isDue && held.All(calendar => calendar.AttendanceTemplateId != row.m_uID))
                held.Add(new()
                {
                    AttendanceIdx = call.NextIndex(), AttendanceType = (int)row.m_eAttendanceType,
                    AttendanceTemplateId = (int)row.m_uID,
                });
        }
        visits.LastLogin = Math.Max(visits.LastLogin, Calendar.Day);
        foreach (var calendar in held)
            Timed(call, calendar);
    }

    static IList<Attendance> Held(Call call) => (call.User.Notify ??= new()).Attendance;

    static AttendanceInfo? RowOf(Attendance calendar) =>
        Tables.Attendance.Collection.GetValueOrDefault((uint)calendar.AttendanceTemplateId);

    /// <summary>Fills in the seconds until a calendar's next gift: below 0 when that is due.</summary>
    static Attendance Timed(Call call, Attendance calendar)
    {
        var next = call.AccountState<Visits>().NextDay.GetValueOrDefault(calendar.AttendanceTemplateId);
        var daysLeft = next - Calendar.Day;
        calendar.AttendanceResetTimeSec = daysLeft <= 0
            ? -1
            : Calendar.SecondsOfDay + (daysLeft - 1.0) * TimeSpan.SecondsPerDay;
        return calendar;
    }

    /// <summary>Whether a calendar is on today. A date that can't be read sets no limit.</summary>
    static bool IsRunning(AttendanceInfo row) => row.m_eAttendanceType == AttendanceType.MAIN
        || !(Read(row.m_szStartDate) > Calendar.Now.Date) && !(Read(row.m_szEndDate) < Calendar.Now.Date);

    static DateTime? Read(string date) =>
        DateTime.TryParse(date, CultureInfo.InvariantCulture, out var read) ? read : null;
}
