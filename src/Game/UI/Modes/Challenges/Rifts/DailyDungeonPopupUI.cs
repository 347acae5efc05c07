/*
 * Shows the rifts of a chosen weekday and lets the hero play or repeat today's, or buy a ticket. A
 * weekday tab loads that day's rows and picks one, a difficulty tab picks another, and both end in
 * SetSelectDungeon, which draws everything from m_selectDaily. Changes of money and of the daily
 * state lead there too. Starting sends a request; OnResStartDaily loads the scene and
 * OnRequestFailed undoes the preparation.
 */
using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.Stage;
using Game.UI.Framework;
using Game.UI.Lobby;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>The rifts: each weekday's can be looked at, and today's played.</summary>
public sealed class DailyDungeonPopupUI : ChallengeScreen
{
    /// <summary>The tabs, in the order of a weekday's rows.</summary>
    enum Difficulty { Normal, Expert, Master, Nightmare, Hell }

    const uint BuyTitle = 253010024, BuyQuestion = 253010021, WinTheOneBefore = 253010030, OpensOn = 253010031,
        OpenToday = 253010032;

    [Content] RecommendModule m_dailyRecommend = new();
    [Content] TabRow m_groupWeekDay, m_groupDifficulty;
    [Content] List<GameObject> m_tglLock = [];
    [Content] Image imgDailyPicture;
    [Content] Text txtInfoTitle, txtInfoContents, txtTask, txtDailyName, txtRewardName;
    [Content] RewardItem m_rewardItem;
    [Content] ExtendedButton m_btnStart, m_btnContinue, m_btnBuyTicket;
    [Content] GameObject m_ButtonBadge;

    List<DailyInvasionInfo> m_todayList = [];
    DailyInvasionInfo m_selectDaily = null!;

    /// <summary>
    /// Takes at least one buy left to use and no ticket in hand; with one ticket remaining, none
    /// can be bought.
    /// </summary>
    static bool CanBuyTicket => MyHero is { dailyBuyCount: >= 1, dailyTicket: 0 };

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyDailyDungeonUI;

    /// <summary>Null for a rift that is open.</summary>
    static string? WhyLocked(DailyInvasionInfo rift)
    {
        // The stage in Zarn comes first, so its reason hides the one about the rift before.
        if (!MyHero.ZarnStageInfoMap.ContainsKey((int)rift.m_uOpenZarnTIDRef))
            return WorldPopupUI.LockText(rift.m_uOpenZarnTIDRef);
        // 0 means that no other rift has to be won first.
        var before = (int)rift.m_uOpenDailyDungeonTIDRef;
        return before == 0 || MyHero.daily_State.Contains(before) ? null : TemplateExtension.GetText(WinTheOneBefore);
    }

    protected override void OnShowPopup(object? obj)
    {
        ShowTitle(Texts.Rifts);
        m_groupWeekDay.Listen<DayOfWeek>(OnToggleTab_WeekDay);
        m_groupDifficulty.Listen<Difficulty>(OnToggleTab_Difficult);
        OnToggleTab_WeekDay(VezDataManager.NetData.ServerTime.DayOfWeek);
        Bus?.OnSetActiveMoneyType(MoneyType.DAILY_TICKET);
    }

    protected override void OnHidePopup() => Bus?.OnSetActiveMoneyType(MoneyType.STAMINA);

    void OnToggleTab_WeekDay(DayOfWeek day)
    {
        m_groupWeekDay.Show(day);
        m_todayList = Tables.DailyInvasion.GetDayDailyDungeonList(day);
        // A tab's number is an index into the day's rows: with 3 rows, Normal, Expert and Master
        // are offered.
        m_groupDifficulty.Offer<Difficulty>(level => (int)level < m_todayList.Count);
        foreach (var (mark, rift) in m_tglLock.Zip(m_todayList))
            mark.SetActive(WhyLocked(rift) != null);
        // Picks the last open rift, the hardest if the rows rise in difficulty. If none is open,
        // the first is shown with its lock reason and can't be started. The day needs at least one
        // row.
        m_selectDaily = m_todayList.FindLast(rift => WhyLocked(rift) == null) ?? m_todayList[0];
        SetSelectDungeon();
    }

    void OnToggleTab_Difficult(Difficulty level)
    {
        if (WhyLocked(m_todayList[(int)level]) is { } reason)
            MessagePopupExtension.SystemDlg(reason);
        else
            m_selectDaily = m_todayList[(int)level];
        // Also runs after a refusal: the choice hasn't changed, and drawing it puts the tab row
        // back on the rift that is still selected.
        SetSelectDungeon();
    }

    void SetSelectDungeon()
    {
        var rift = m_selectDaily;
        var isToday = rift.m_eDayType == VezDataManager.NetData.GetToday();
        m_groupDifficulty.Show((Difficulty)m_todayList.IndexOf(rift));
        m_dailyRecommend.SetInfo(rift.m_iOfferPower);
        CommonUtil.SetIcon(rift.m_szIllust, imgDailyPicture);
        txtInfoTitle.SetText(rift.m_uNameStringTIDRef);
        txtInfoContents.SetText(rift.m_uDescStringTIDRef);
        txtTask.SetText(StageTask.Of(rift.m_szIngamePrefab, rift.m_eModeType, rift.m_iLimitTime)?.Words ?? "");
        // One line of text with three uses, in this order: why the rift is locked, when today's
        // closes, or when another day's opens.
        txtDailyName.Value = WhyLocked(rift) ?? (isToday ? EndOfToday() : OpeningOf(rift.m_eDayType));
        ShowReward();

        // Both ways to play need the right day, a ticket and an open rift, so another weekday's
        // rift can only be looked at.
        m_btnStart.interactable = m_btnContinue.interactable = isToday
            && MyHero.dailyTicket > 0
            && WhyLocked(rift) == null;
        m_btnStart.SetPrice(MoneyType.DAILY_TICKET, -1);
        // Marks a rift of today that isn't yet among those in daily_State.
        m_ButtonBadge.SetActive(isToday && !MyHero.daily_State.Contains((int)rift.m_uID));
        m_btnBuyTicket.SetActive(isToday && MyHero.dailyTicket < 1);
        // Reads the state just set on the buy button, so it must stay below that line. Start and
        // buy take turns: today without tickets shows buy, anything else shows start.
        m_btnStart.SetActive(!m_btnBuyTicket.GameObject.ActiveSelf);
        m_btnBuyTicket.interactable = CanBuyTicket;
        // With no ticket and no buys left, the buy button is still shown today, but disabled and
        // at a price of 0.
        m_btnBuyTicket.SetPrice(MoneyType.CASH, CanBuyTicket ? ChallengeRules.DailyTicketPrice(MyHero.dailyBuyCount) : 0);
    }

    static string EndOfToday()
    {
        var now = VezDataManager.NetData.ServerTime;
        // Today's rifts close at the server's next midnight: at 21:30 server time that is 2 hours
        // 30 minutes away.
        var tomorrow = now.Date.AddDays(1);
        return TemplateExtension.GetTextFormat(OpenToday, When.Clock(tomorrow), When.In(tomorrow - now));
    }

    /// <summary>A day of the server begins somewhere in a day of the player.</summary>
    static string OpeningOf(DayType day)
    {
        var opening = VezDataManager.NetData.ServerTime.Date;
        // Goes forward from today's midnight to the first day of the wanted type: from Wednesday
        // to a Friday rift takes two steps. One of the weekdays must map to that type, or the loop
        // finds no end.
        while (GameData.GetToday(opening.DayOfWeek) != day)
            opening = opening.AddDays(1);
        // The weekday is taken after the change to the player's time. A Friday that begins at
        // midnight on the server is still Thursday for a player some hours behind.
        var weekday = GameData.GetWeekdayText(GameData.GetToday(When.Here(opening).DayOfWeek));
        return TemplateExtension.GetTextFormat(OpensOn, weekday, When.Clock(opening));
    }

    void ShowReward()
    {
        var rift = m_selectDaily;
        // The rate is null when no hot time runs, so the amount has to be worked out again when
        // one starts or ends.
        var amount = rift.RewardAmount(DailyResultPopupUI.HotTime?.Rate);
        var reward = new RewardInfo(rift.m_eRewardType, rift.m_uRewardTIDRef, amount);
        DailyResultPopupUI.SetIsRewardBuffed(reward);
        m_rewardItem.SetInfo(reward, true);
        txtRewardName.Value = reward.Name;
    }

    public override void OnRefreshPopupDaily() => SetSelectDungeon();

    /// <summary>The tickets of a new day come that way.</summary>
    public override void OnRefreshMoney() => SetSelectDungeon();

    public override void OnShowChangeWarPoint() => m_dailyRecommend.OnChangeWarPoint();

    public override void OnHotTimeStart(HotTimeEvent ev) => ShowReward();

    public override void OnHotTimeEnd(HotTimeEvent ev) => ShowReward();

    // ---- Starting

    public void OnClickStart()
    {
        if (Refuse.Room(RewardType.NONE, ChallengeRules.RoomForRift))
            return;
        // Clears a repeat left over from OnClickContinue, so that this start is for a single play.
        Now.CancelConsecutivePlay();
        Web?.ReqStartDailyInvasion(m_selectDaily.m_uID);
    }

    public void OnClickContinue()
    {
        // The repeat is set up before the server has agreed; OnRequestFailed cancels it if the
        // start is refused.
        Now.BeginConsecutivePlay(ConsecutiveModeType.Repeat, eAutoMode.Mode_Auto);
        Web?.ReqStartDailyInvasion(m_selectDaily.m_uID);
    }

    public override void OnRequestFailed(MsgID id, ErrorCode code)
    {
        // Failures of other requests arrive here as well and must not end a repeat.
        if (id != MsgID.MsgStartDailyInvasion)
            return;
        Now.CancelConsecutivePlay();
        SetSelectDungeon(); // a new day has begun, perhaps
    }

    public override void OnResStartDaily(uint uDailyID) => DailyInvasionScene.Load(uDailyID);

    public void OnClickBuyTicket()
    {
        var price = ChallengeRules.DailyTicketPrice(MyHero.dailyBuyCount);
        // CanBuyTicket is tested first, so the check of the cash is skipped when nothing can be
        // bought anyway.
        if (!CanBuyTicket || Refuse.Cash(price))
            return;
        var question = TemplateExtension.GetTextFormat(BuyQuestion, MyHero.dailyBuyCount, ChallengeRules.DailyBuys);
        MessagePopupExtension.BuyDlg(TemplateExtension.GetText(BuyTitle), question, MoneyType.CASH, price,
            static () => Web?.ReqBuyDailyInvasionCount(), null);
    }
}
