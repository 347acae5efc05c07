using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Arena;

/// <summary>A rank, what it takes, and what it brings.</summary>
public sealed class BattleLeagueRewardItem : BaseScrollItem
{
    const uint Places = 255050002, FromPoints = 255050003;

    [Content] RankBadge m_Rank;
    [Content] Text m_RankGradeText;
    [Content] MoneyRow m_LeagueReward;

    public override void SetInfo<T>(T data, IScrollReceiver? receiver)
    {
        if (data is not RankInfo rank)
            return;
        m_Rank.Set(rank.m_uID);
        m_LeagueReward.Set(MoneyRow.Of(rank.m_iGold, rank.m_iCashBonus, rank.m_iHonorPoint));
        if (rank.m_eRankGrade < RankGrade.MASTER || rank is { m_iRankMin: 0, m_iRankMax: 0 })
            m_RankGradeText.SetTextFormat(FromPoints, rank.m_iRankPointMin);
        else
            m_RankGradeText.SetTextFormat(rank.m_iRankMin == rank.m_iRankMax ? Texts.Place : Places, rank.m_iRankMax, rank.m_iRankMin);
    }
}
