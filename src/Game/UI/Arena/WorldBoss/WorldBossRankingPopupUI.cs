using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Arena;

/// <summary>Who has hurt Erenos most this week, and what the week pays to the hero and to its guild.</summary>
public sealed class WorldBossRankingPopupUI : UIPopup
{
    const uint NoGuild = 257020024, FromGuild = 257030035, ForPlace = 257030036, OfGuild = 257030037, OwnPlace = 257030038;

    [Content] ListModule<BattleRankerData> m_ScrollModule = new();
    [Content] ScrollView m_RankScrollRect;
    [Content] WorldBossRankInfoItem m_cMyRankInfo;
    [Content] Text m_txtRankTitle, m_txtGuildTitle, m_txtRankRemain, m_txtGuildRemain;
    [Content] Slider m_RankRewardSlider, m_GuildRewardSlider;
    [Content] GameObject m_goRankRewardNotiObject, m_goGuildRewardNotiObject;

    readonly LeagueClock clock = new();
    int m_RankingDragPage;
    bool m_IsRequestDrag, IsClickGuildReward;

    static WorldBossData Boss => VezDataManager.worldBossData;

    public override PopupUIType GetPopupUIType() => PopupUIType.WorldBossRanking;

    protected override void OnShowPopup(object? obj)
    {
        m_ScrollModule.OnEnter();
        m_ScrollModule.Clear();
        ShowOwn();
        AskForPage(0);
    }

    protected override void OnHidePopup() => m_ScrollModule.OnDispose();

    void AskForPage(int page)
    {
        m_RankingDragPage = page;
        m_IsRequestDrag = false;
        Web?.ReqRequireBattleInfoList(BattleType.WORLDBOSS, page, 0, RankingType.RANK_RANKING, bLock: false);
    }

    public override void OnChangeUpdateRankerList(bool isDraging, int page)
    {
        var rankers = MyHero.WorldBossRankerList;
        m_ScrollModule.Show(rankers, keepsPlace: isDraging);
        m_IsRequestDrag = rankers.Count == (m_RankingDragPage + 1) * BattleRankModule.REQUEST_RANKER_COUNT;
        if (!isDraging)
            ShowOwn();
    }

    void ShowOwn()
    {
        clock.SetLeagueTime(Boss.myRankInfo.LeagueResetTimeSec);
        m_cMyRankInfo.SetMyInfoData();
        m_txtRankTitle.SetTextFormat(OwnPlace, WorldBossRankInfoItem.Place(Boss.myRanking));
        m_txtGuildTitle.SetTextFormat(MyHero.IsJoinGuild() ? OfGuild : NoGuild, Boss.myGuildparticipationCount);
    }

    protected override void OnFrame()
    {
        if (!m_bEnabled)
            return; // only looked at
        m_ScrollModule.OnUpdate();
        UpdateLeagueTime();
        if (m_IsRequestDrag && BattleRankModule.IsNearEnd(m_RankScrollRect))
            AskForPage(m_RankingDragPage + 1);
    }

    void UpdateLeagueTime()
    {
        m_goRankRewardNotiObject.SetActive(Boss.IsGetWorldBossRankReward);
        m_goGuildRewardNotiObject.SetActive(Boss.IsGetWorldBossGuildReward);
        clock.UpdateLeagueTime((m_txtRankRemain, m_RankRewardSlider), (m_txtGuildRemain, m_GuildRewardSlider));
    }

    public void OnClickRankReward() => Take(false, Boss.IsGetWorldBossRankReward);

    public void OnClickGuildReward() => Take(true, Boss.IsGetWorldBossGuildReward);

    /// <summary>What is due; or else it shows what there is to earn.</summary>
    void Take(bool isOfGuild, bool isDue)
    {
        IsClickGuildReward = isOfGuild;
        if (isDue)
            Web?.ReqRequireLeagueReward(BattleType.WORLDBOSS, isOfGuild);
        else
            WorldBossRankRewardPopupUI.Open(isOfGuild);
    }

    public override void OnShowWorldBossRewardMessage(List<RewardInfo> rewardList)
    {
        var title = TemplateExtension.GetTextFormat(IsClickGuildReward ? FromGuild : ForPlace, Boss.myRanking);
        MessagePopupExtension.RewardDlg(title, rewardList);
    }
}

public sealed class WorldBossRankInfoItem : BaseScrollItem
{
    [Content] UserInfoModule m_UserInfoModule = new();
    [Content] Text m_RankText, m_RankPointText;
    [Content] Image m_cNationalFlag;

    public static string Place(long ranking) => ranking > 0 ? ranking.ToString() : "-";

    public override void SetInfo<T>(T data, IScrollReceiver? receiver)
    {
        if (data is not BattleRankerData one)
            return;
        m_UserInfoModule.SetInfo((CharacterConstant)one.HeroId, one.HeroNickname, one.HeroLevel, one.MasterLevel, 0, true);
        Set(one.Ranking, one.LeagueRankPoint, one.CountryCode);
    }

    public void SetMyInfoData()
    {
        var hero = MyHero;
        m_UserInfoModule.SetInfo(hero.Type, hero.Nickname, hero.level, hero.HeroMasterLevel, 0, true);
        // Before the week's first fight, the place is last week's.
        var damage = hero.worldBossData.myRankInfo.LeagueRankPoint;
        Set(damage > 0 ? hero.worldBossData.myRanking : 0, damage, Now.CountryCode);
    }

    void Set(long ranking, int damage, string country)
    {
        m_RankText.Value = Place(ranking);
        m_RankPointText.Value = damage.ToString("N0");
        m_cNationalFlag.Sprite = GameData.GetNationalFlagIcon(country);
    }
}
