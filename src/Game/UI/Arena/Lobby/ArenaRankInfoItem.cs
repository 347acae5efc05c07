using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Arena;

/// <summary>A line of a ranking. It leads to that hero's sheet.</summary>
public sealed class ArenaRankInfoItem : BaseScrollItem
{
    [Content] UserInfoModule m_UserInfoModule = new();
    [Content] RankBadge m_Rank;
    [Content] Text m_RankText, m_RankPointText;
    [Content] Image m_NationalFlagIcon;
    [Content] GameObject m_goOwn;

    BattleRankerData? ranker;

    public override void SetInfo<T>(T data, IScrollReceiver? receiver)
    {
        ranker = data as BattleRankerData;
        if (ranker == null)
            return;
        m_RankText.SetText(ranker.Ranking.ToString());
        m_RankPointText.SetText(ranker.LeagueRankPoint.ToString("N0"));
        m_Rank.Set(ranker.LeagueRankTemplateId, ranker.Ranking);
        m_NationalFlagIcon.Sprite = GameData.GetNationalFlagIcon(ranker.CountryCode);
        m_UserInfoModule.SetInfo((CharacterConstant)ranker.HeroId, ranker.HeroNickname, ranker.HeroLevel, ranker.MasterLevel, 0, true);
        m_goOwn.SetActive(ranker.HeroIdx == MyHero.hero_idx);
    }

    public void OnClickRanker()
    {
        if (ranker != null)
            Web?.ReqCommonOtherHeroInfo(ranker.HeroIdx, (int)ranker.HeroDbIdx, ranker.HeroNickname);
    }
}
