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

    /// <summary>Team matches are for the server's evening.</summary>
    public static readonly TimeSpan Opening = TimeSpan.FromHours(19), Closing = TimeSpan.FromHours(23);

    static readonly TimeSpan countingUp = TimeSpan.FromSeconds(300), countingUpLive = TimeSpan.FromSeconds(301);

    public static BattleInfo RowOf(BattleType type) => VezTemplateManager.Battle.FindContext((uint)type) ?? new();

    /// <summary>The highest ranks are for so many of the first alone, whatever their points.</summary>
    /// <param name="place">From 1 on; asked for only where it counts.</param>
    public static bool IsForPlace(RankInfo rank, Func<int> place)
    {
        if (rank.m_iRankMin == 0)
            return true;
        var own = place();
        return own >= rank.m_iRankMax && own <= rank.m_iRankMin;
    }

    /// <summary>Only who has none left is sold new ones.</summary>
    public static bool NeedsTickets(int held) => held < 1;

    /// <summary>So often a day they are sold to a hero.</summary>
    public static int TicketSalesADay(BattleType type) =>
        RowOf(type) is { m_eTicketChargeType: TicketChargeType.DAILY, m_iTicketChargeLimit: var limit }
            ? limit
            : int.MaxValue;

    /// <summary>By how many points those may differ who meet, after somebody has waited so long for them.</summary>
    public static double RangeOf(BattleInfo match, double seconds)
    {
        var times = match.m_eMatchExtendType == MatchExtendType.SECOND ? Math.Floor(seconds) : 0;
        return match.m_iMatchRange + match.m_iMatchExtendValue * times;
    }

    /// <summary>Team matches are for the evening, so that there are teams.</summary>
    public static bool IsOpen(BattleType type, DateTime now) =>
        type != BattleType.TEAM || now.TimeOfDay > Opening && now.TimeOfDay < Closing;

    public static TimeSpan UntilOpening(DateTime now) =>
        Opening - now.TimeOfDay + TimeSpan.FromDays(now.TimeOfDay > Opening ? 1 : 0);

    /// <summary>The last minutes of a week, in which no match begins. Live ones stop a second before the duels.</summary>
    public static bool IsSeasonEnding(BattleType type, DateTime now) => now.DayOfWeek == DayOfWeek.Sunday
        && now.TimeOfDay >= TimeSpan.FromDays(1) - (type == BattleType.DUEL ? countingUp : countingUpLive);
}
