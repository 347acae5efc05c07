using Rules.Tables;

namespace Rules.Matches;

/// <summary>When somebody may fight another player, and at what price.</summary>
public static class MatchRules
{
    /// <summary>A ranking comes in pages of so many.</summary>
    public const int RankersOfAPage = 20;

    /// <summary>Seconds between two reports of where somebody is.</summary>
    public const float ReportInterval = 0.1f;

    /// <summary>States and clips wait so long, for the body to be where they happened.</summary>
    public const float ReportDelay = ReportInterval - 0.01f;

    static readonly TimeSpan opening = TimeSpan.FromHours(19), closing = TimeSpan.FromHours(23), countingUp = TimeSpan.FromMinutes(5);

    public static BattleInfo RowOf(BattleType type) => VezTemplateManager.Battle.FindContext((uint)type) ?? new();

    /// <summary>Team matches are for the evening, so that there are teams.</summary>
    public static bool IsOpen(BattleType type, DateTime now) => type != BattleType.TEAM || now.TimeOfDay > opening && now.TimeOfDay < closing;

    public static TimeSpan UntilOpening(DateTime now) => opening - now.TimeOfDay + TimeSpan.FromDays(now.TimeOfDay > opening ? 1 : 0);

    /// <summary>The last minutes of a week, in which no match begins.</summary>
    public static bool IsSeasonEnding(DateTime now) => now.DayOfWeek == DayOfWeek.Sunday && now.TimeOfDay >= TimeSpan.FromDays(1) - countingUp;
}
