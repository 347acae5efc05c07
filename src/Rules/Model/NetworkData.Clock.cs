using Rules.Tables;

namespace Rules.Model;

/// <summary>The server's time, and the calendars that run by it.</summary>
partial class NetworkData
{
    /// <summary>How far the server's local time is ahead of UTC.</summary>
    public static readonly TimeSpan ServerZone = TimeSpan.FromHours(9);

    static readonly double longest = (DateTime.MaxValue - DateTime.MinValue).TotalSeconds;

    DateTime begun;
    long begunAt;

    /// <summary>Milliseconds that go on whatever the game's time or the device's calendar do.</summary>
    public Func<long> Milliseconds { get; init; } = () => (long)(Time.RealNow * 1000);

    /// <summary>The server's local time. It stands still until a login has told it.</summary>
    public DateTime ServerTime
    {
        get => begun == default ? begun : begun.AddMilliseconds(Milliseconds() - begunAt);
        set
        {
            begun = value;
            begunAt = Milliseconds();
        }
    }

    public DateTime ServerTimeUTC => begun == default ? begun : ServerTime - ServerZone;

    /// <summary>When the requests of friends are counted anew.</summary>
    public DateTime LimitRefreshTimeUTC { get; private set; } = new(1999, 12, 31);

    /// <summary>Seconds since the beginning of the year 1, as the login tells them.</summary>
    public void SetBeginServerTime(double reciveServerTime)
    {
        var milliseconds = Math.Clamp(reciveServerTime, 0, longest) * 1000;
        ServerTime = DateTime.MinValue.AddMilliseconds(Math.Round(milliseconds, MidpointRounding.AwayFromZero));
    }

    /// <summary>The start of the next Monday; on a Monday, that of the one after.</summary>
    public DateTime GetNextWeekGameDateTime()
    {
        var today = ServerTime.Date;
        return today.AddDays(today.DayOfWeek == DayOfWeek.Sunday ? 1 : 8 - (int)today.DayOfWeek);
    }

    public DayType GetToday() => GameSession.GetToday(ServerTime.DayOfWeek);

    /// <summary>Takes a moment as the server writes moments: in days since the end of 1899.</summary>
    public DateTime LimitTime(double receiveTime) => LimitRefreshTimeUTC = ReadDate(receiveTime);

    /// <summary>A moment as the server writes moments; the first one for a number that is none.</summary>
    internal static DateTime ReadDate(double days)
    {
        try
        {
            return DateTime.FromOADate(days);
        }
        catch (ArgumentException)
        {
            return DateTime.MinValue;
        }
    }

    // ---- Attendance

    /// <summary>Notices when the day of the calendars ends; to be called in each frame.</summary>
    public void AttendanceCheckTime()
    {
        foreach (var attendance in User.AttendanceDictionary.Values)
            if (attendance.AttendanceResetTimeSec >= 0 && (attendance.AttendanceResetTimeSec -= Time.RealDelta) < 0)
                ChangeAttendanceBadges();
    }

    public void ChangeAttendanceBadges()
    {
        Session.ChangeBadge("SideMenu_Attendance");
        Session.ChangeBadge("Event");
    }

    /// <summary>A day was taken.</summary>
    public void UpdateProcessAttendance(OvrinCommon.Attendance attData)
    {
        if (Attendance.IsKnown(attData))
            User.AttendanceDictionary[attData.AttendanceIdx] = new(attData);
    }

    /// <summary>By the id of its row.</summary>
    public Attendance? GetAttendanceData(uint attID) =>
        User.AttendanceDictionary.Values.FirstOrDefault(attendance => attendance.AttendanceTemplateId == (int)attID);

    public Attendance? GetAttendanceData(AttendanceType type) =>
        User.AttendanceDictionary.Values.FirstOrDefault(attendance => attendance.AttendanceType == type);
}
