using Engine.Core;
using Engine.UI;
using Game.Model;
using Rules.Tables;

namespace Game.UI.Arena;

/// <summary>How the hero stands in a league.</summary>
public sealed class BattlePlayerInfoModule : Component
{
    const uint Place = 255020007, Record = 255020011, NoPlace = 255020019, NoStreak = 255020020, NoMatches = 255020021;

    [Content] RankBadge m_Rank;
    [Content] Text m_RankName, m_RankScore, m_TotalRankValueText, m_LeagueRankValueText, m_WinningStreakeValueText, m_MatchCountValueText;
    [Content] GameObject m_goPlacement;

    public void OnEnter(BattleType type)
    {
        var own = MyHero.StandingIn(type);
        var isRanked = own.LeagueRankGrade != 0;
        var hasPlace = isRanked && own is { LeagueRanking: >= 0, GradeRanking: >= 0 };
        m_Rank.Set(own.Rankid);
        m_RankName.SetText(Tables.Rank.FindContext(own.Rankid)?.m_uNameStringTIDRef ?? 0);
        m_RankScore.SetText(own.LeagueRankPoint.ToString("N0"));
        m_goPlacement.SetActive(own.IsPlacementMatch);
        m_TotalRankValueText.SetTextFormat(hasPlace ? Place : NoPlace, own.LeagueRanking, $"{own.LeagueRankingPercent:F1}");
        m_LeagueRankValueText.SetTextFormat(hasPlace ? Place : NoPlace, own.GradeRanking, $"{own.GradeRankingPercent:F1}");
        m_WinningStreakeValueText.SetTextFormat(isRanked ? Texts.InARow : NoStreak, own.WinningStreak);
        m_MatchCountValueText.SetTextFormat(isRanked ? Record : NoMatches,
            own.LeaguePlayCount, own.LeagueWinCount, own.LeagueLoseCount, own.LeagueWinningPercent);
    }

    /// <summary>How many of a hundred matches were won.</summary>
    public static int ComputeOdds(int Total, int Win) => Total == 0 ? 0 : Win * 100 / Total;
}
