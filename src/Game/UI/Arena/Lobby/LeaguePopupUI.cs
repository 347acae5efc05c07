using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Arena;

/// <summary>The screen of a league: how the hero stands, who is ahead, what there is to take, and the way into a match.</summary>
public abstract class LeaguePopupUI : UIPopup
{
    const uint WeeklyMatches = 255020016, NewSeason = 255060008;

    [Content] BattlePlayerInfoModule m_PlayerInfoModule;
    [Content] BattleRankModule m_RankModule;
    [Content] GetRewardModule m_RewardModule;
    [Content] AreanaMatchButton m_MatchButtonModule = new();
    [Content] Text m_WarningText;

    protected abstract BattleType battleType { get; }
    protected abstract uint Title { get; }

    bool isOfYesterday;

    PvPData Standing => MyHero.StandingIn(battleType);

    /// <summary>Leaves it as it is if it is open.</summary>
    public static void Open(BattleType type)
    {
        var league = type == BattleType.DUEL ? PopupUIType.PvPPopupUI : PopupUIType.ArenaPopupUI;
        if (!Screens.FindActivePopupUI(league))
            Bus?.ShowPopupUI(league, (int)type);
    }

    protected override void OnShowPopup(object? obj)
    {
        Screens.HideCanvasGroup(CanvasGroupType.Static);
        m_strPopupName = TemplateExtension.GetText(Title);
        Bus?.OnSetActiveMoneyType(MoneyType.HONOR_POINT, HeroData.TicketOf(battleType));
        Draw();
    }

    void Draw()
    {
        isOfYesterday = false;
        // Who has no rank yet is told what the lowest asks for.
        var rank = Tables.Rank.FindContext(Standing.Rankid + (Standing.LeagueRankGrade == 0 ? 1u : 0));
        m_WarningText.SetTextFormat(WeeklyMatches, rank?.m_iWeeklyPlayCount ?? 0);
        if (Standing.IsRankPopup)
            MessagePopupExtension.ConfirmDlg(NewSeason);
        Standing.IsRankPopup = false;
        m_MatchButtonModule.OnRefresh(battleType);
        m_PlayerInfoModule.OnEnter(battleType);
        m_RankModule.OnEnter(battleType);
        m_RewardModule.RewardInitialize(battleType);
    }

    protected override void OnHidePopup()
    {
        Bus?.OnSetActiveMoneyType(MoneyType.STAMINA);
        m_RankModule.OnDispose();
    }

    protected override void OnFrame() => MatchDialogs.UpdateResignTime(Standing);

    public void OnStartMatch()
    {
        if (!VezSceneManager.Instance.IsLoading && MatchDialogs.IsMatchStart(battleType, isInLobby: true))
            StartMatch();
    }

    protected abstract void StartMatch();

    public void OnClickRankGradeInfo() => BattleRankGradeInfoPopupUI.Open(battleType);

    public override void OnShowDailyRewardMessage() => m_RewardModule.ShowDailyReward();

    public override void OnChangeDailyRewardSlider() => m_RewardModule.SetDailyReward();

    public override void OnShowLeagueRewardMessage(BattleType type) => m_RewardModule.ShowLeagueReward();

    public override void OnChangeUpdateRankerList(bool isDraging, int page) => m_RankModule.OnRefresh(isDraging);

    public override void OnRefreshMatchButton() => m_MatchButtonModule.OnRefresh(battleType);

    /// <summary>A new day has begun, or a new season. Who looks for a match goes on.</summary>
    public override void OnResQuestRemainSec()
    {
        isOfYesterday = true;
        Web?.ReqEnterBattle(battleType, isAside: true);
    }

    public override void OnBattleEnter(BattleType type)
    {
        if (isOfYesterday && type == battleType)
            Draw();
    }

    public override void OnRefreshMoney() => OnRefreshMatchButton();
}
