using Rules.Model;

namespace Server.Deeds;

/// <summary>
/// The server's clock, and when days, weeks and months of the game end by it. No rule asks the machine for the time.
/// </summary>
static class Calendar
{
    static long ticksAhead, ticksStopped;

    /// <summary>The server's local time. It can be set, and runs on from there, unless it was stopped.</summary>
    public static DateTime Now
    {
        get
        {
            var stopped = Volatile.Read(ref ticksStopped);
            if (stopped != 0)
                return new(stopped);
            var local = DateTime.UtcNow + NetworkData.ServerZone;
            return DateTime.SpecifyKind(local, DateTimeKind.Unspecified).AddTicks(Volatile.Read(ref ticksAhead));
        }
        set
        {
            if (Volatile.Read(ref ticksStopped) != 0)
                Volatile.Write(ref ticksStopped, value.Ticks);
            else
                Interlocked.Add(ref ticksAhead, (value - Now).Ticks);
        }
    }

    /// <summary>Seconds since 1970, for moments that are kept as numbers.</summary>
    public static long UnixSeconds => (long)(Now - NetworkData.ServerZone - DateTime.UnixEpoch).TotalSeconds;

    /// <summary>The number of this day since the year 1.</summary>
    public static int Day => DateOnly.FromDateTime(Now).DayNumber;

    public static int Week => WeekOf(Day);

    public static int Month => MonthOf(Day);

    /// <summary>Weeks begin on Mondays, as the year 1 did.</summary>
    public static int WeekOf(int day) => day / 7;

    public static int MonthOf(int day)
    {
        var date = DateOnly.FromDayNumber(day);
        return date.Year * 12 + date.Month;
    }

    public static DateTime EndOfDay => Now.Date.AddDays(1);

    public static double SecondsOfDay => Until(static now => now.Date.AddDays(1));

    public static double SecondsOfWeek => Until(static now => now.Date.AddDays(7 - ((int)now.DayOfWeek + 6) % 7));

    public static double SecondsOfMonth => Until(static now => new DateTime(now.Year, now.Month, 1).AddMonths(1));

    /// <summary>
    /// From now on time passes only by being set: whoever plays days in seconds doesn't depend on how fast the machine
    /// is.
    /// </summary>
    public static void Stop() => Volatile.Write(ref ticksStopped, Now.Ticks);

    /// <summary>Lets the time go by the machine's clock again.</summary>
    public static void Reset()
    {
        Volatile.Write(ref ticksStopped, 0);
        Volatile.Write(ref ticksAhead, 0);
    }

    static double Until(Func<DateTime, DateTime> end)
    {
        var now = Now;
        return (end(now) - now).TotalSeconds;
    }
}
