using Game.Model;

namespace Server.Rules;

/// <summary>When days, weeks and months of the game end, by the server's local time.</summary>
static class Calendar
{
    public static DateTime Now => DateTime.UtcNow + NetworkData.ServerZone;

    /// <summary>The number of this day since the year 1.</summary>
    public static int Day => DateOnly.FromDateTime(Now).DayNumber;

    public static DateTime EndOfDay => Now.Date.AddDays(1);

    public static double SecondsOfDay => (EndOfDay - Now).TotalSeconds;

    /// <summary>Weeks begin on Mondays.</summary>
    public static double SecondsOfWeek => (Now.Date.AddDays(7 - ((int)Now.DayOfWeek + 6) % 7) - Now).TotalSeconds;

    public static double SecondsOfMonth => (new DateTime(Now.Year, Now.Month, 1).AddMonths(1) - Now).TotalSeconds;
}
