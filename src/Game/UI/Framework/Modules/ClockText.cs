namespace Game.UI.Framework;

/// <summary>
/// Seconds as "02:05", from an hour on as "1:02:05". Whoever counts down asks in each frame, so each text is made once.
/// </summary>
public static class ClockText
{
    static readonly string?[] made = new string?[3 * 60 * 60];

    public static string Of(double time)
    {
        var seconds = Math.Max(0, (int)time);
        return seconds < made.Length ? made[seconds] ??= Write(seconds) : Write(seconds);
    }

    static string Write(int seconds) => seconds < 3600
        ? $"{seconds / 60:00}:{seconds % 60:00}"
        : $"{seconds / 3600}:{seconds / 60 % 60:00}:{seconds % 60:00}";
}
