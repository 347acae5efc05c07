using Engine.UI;
using Game.Model;

namespace Game.UI.Arena;

/// <summary>What is left of the week of a league. When that is over, the next one begins.</summary>
sealed class LeagueClock
{
    const double WEEKLY_SEC = 7 * 24 * 3600;
    const uint TimeLeft = 255020022;

    double remainTime;
    int minutesShown = -1;

    public void SetLeagueTime(double seconds)
    {
        remainTime = seconds;
        minutesShown = -1;
    }

    /// <summary>Shows what is left; to be called in each frame.</summary>
    public void UpdateLeagueTime(params ReadOnlySpan<(Text Left, Slider Gone)> faces)
    {
        if ((remainTime -= Time.RealDelta) <= 0)
            remainTime += WEEKLY_SEC;
        var left = TimeSpan.FromSeconds(remainTime);
        if ((int)left.TotalMinutes == minutesShown)
            return;
        minutesShown = (int)left.TotalMinutes;
        foreach (var (text, bar) in faces)
        {
            text.SetTextFormat(TimeLeft, left.Days, left.Hours, left.Minutes);
            bar.Value = (float)(1 - remainTime / WEEKLY_SEC);
        }
    }
}
