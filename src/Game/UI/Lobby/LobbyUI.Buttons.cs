/*
 * Answers the clicks of the lobby's menu. Most handlers only ask the bus to show one popup; the
 * others first test a lock, set a flag in Now that is read when the shop answers, or stack several
 * popups so that a deep screen has its parents beneath it. Shops are not opened here but asked for
 * through Web, and OnResEnterPurchaseShop takes up the answer. Locked doors tell the player why
 * and open nothing.
 */
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Game.UI.Modes;
using Game.UI.Social;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Lobby;

// What the buttons open, and what has to be done before.
partial class LobbyUI
{
    /// <summary>
    /// Text shown when there is no attendance month, or no event to show.
    /// </summary>
    const uint NoEvent = 218000005;
    /// <summary>
    /// The stage of Zarn whose state opens crafting. ShowHero tests the same id for the lock on the
    /// button, so picture and door agree.
    /// </summary>
    const uint FirstCraft = 11010;

    /// <summary>
    /// Without a bus the click is dropped silently.
    /// </summary>
    static void Open(PopupUIType type) => Bus?.ShowPopupUI(type);

    static void OpenHigh(PopupUIType type) => Bus?.ShowHighPopupUI(type);

    static void EndTutorial(uint step) => Tutorials.CheckEndTutorial(step, TutoTermsType.BUTTON_CLICK, true);

    // ---- The hero

    public void OnUIClickHero()
    {
        Open(PopupUIType.LobbyHeroSelectUI);
        Actors.SetVisibleSpirit(true);
    }

    public void OnUIClickLobbyHeroInfo()
    {
        Open(PopupUIType.LobbyHeroInfoPopupUI);
        // A null stage state means the stage has not been reached, so the possession page is
        // locked; the core page is locked until a spirit can be had in the lobby.
        Bus?.OnCorePageLock(!GameData.IsGetSpiritInLobby());
        Bus?.OnPossessionPageLock(MyHero.GetZarnStageState(OnClickContents.PossessionStage) == null);
    }

    public void OnUIClickInventory()
    {
        // There may be no spirit, so it is tested before it is hidden behind the inventory.
        var spirit = Actors.GetSpiritObject();
        if (spirit)
            spirit.SetActive(false);
        Open(PopupUIType.LobbyInventoryUI);
    }

    public void OnUIClickInven() => Open(PopupUIType.LobbyHeroInventory);
    public void OnUIClickRune() => Open(PopupUIType.LobbyRuneInventory);
    public void OnUIClickSkill() => Open(PopupUIType.LobbySkillUI);
    public void OnUIClickFollower() => Open(PopupUIType.LobbyFollowerPopupUI);
    public void OnUIClickFollowerRequest() => Open(PopupUIType.LobbyFollowerRequestPopupUI);

    // ---- The day

    public void OnUIClickMission() => Open(PopupUIType.LobbyMissionPopupUI);
    public void OnUIClickMainQuest() => Open(PopupUIType.LobbyMainQuestUI);
    public void OnUiClickAccessReward() => Open(PopupUIType.LobbyAccessRewardPopupUI);
    public void OnUIClickPost() => Open(PopupUIType.LobbyPostPopupUI);
    public void OnUIClickNotification() => OpenHigh(PopupUIType.LobbyNotificationUI);
    public void OnUIClickChat() => OpenHigh(PopupUIType.ChattingPopupUI);
    public void OnUIClickGameOption() => OpenHigh(PopupUIType.GameOptionUI);
    public void OnUIClickGameConsole() => OpenHigh(PopupUIType.ConsoleViewUI);
    public void OnUIClickFriend() => Open(PopupUIType.LobbyFriendUI);

    /// <summary>For a button whose screen is still being made.</summary>
    public void OnUIClickOther() => VezLogManager.Warning("준비중인 컨텐츠입니다.");

    public void OnUIClickSocial()
    {
        if (VezPathManager.Instance.GetFaceBookHomeUrl() is not "" and var address)
            ThisDevice.OpenPage(address);
    }

    public void OnUIClickAttendance()
    {
        if (VezDataManager.User.GetAttendance_Month() is { } month)
            AttendanceDayPopupUI.Open(month.AttendanceIdx);
        else
            MessagePopupExtension.SystemDlg(NoEvent);
    }

    public void OnUIClickEvent()
    {
        // Tested before the request, so that with no event on, neither the flag nor the server is
        // touched.
        if (!IsOnEvent())
        {
            MessagePopupExtension.SystemDlg(NoEvent);
            return;
        }
        // OnResEnterPurchaseShop opens the banner's popup if this is still set, so a click on the
        // button has to clear it before asking.
        Now.IsEventOpenByBanner = false;
        Web?.ReqEnterPurchaseEventShop();
    }

    /// <summary>
    /// A row counts only if it is marked for view. The three types named here then count by
    /// themselves; a row of another type also needs attendance data for its event.
    /// </summary>
    static bool IsOnEvent() => Tables.EventContent.Collection.Values.Any(static row => row.m_bIsEventView
        && (row.m_eEventType is EventType.POINT_EXCHANGE or EventType.JOURNEY_EVENT or EventType.PLAY_EVENT
            || VezDataManager.NetData.GetAttendanceData(row.m_uEventTIDRef) != null));

    // ---- Things to get

    public void OnUIClickGacha() => Open(PopupUIType.LobbyGachaUI);
    public void OnUIClickShop() => Web?.ReqEnterPurchaseNormalShop();

    public void OnUIClickSpecialShop()
    {
        Now.IsSpecialShopOpenBySubsCheck = false; // a check that has failed leaves it set
        Web?.ReqEnterPurchaseSpecialShop();
    }

    public void OnUIClickItemCollection() => Open(PopupUIType.LobbyItemCollection);

    public void OnUIClickProduction()
    {
        // While crafting is locked, the tutorial step must not end either, so both calls below are
        // skipped.
        if (!IsOpenCraft())
            return;
        Open(PopupUIType.LobbyProductionPopupUI);
        EndTutorial(25010);
    }

    /// <summary>
    /// Not a plain test: when the answer is false, the player has already been told which stage is
    /// missing, so callers add no message.
    /// </summary>
    static bool IsOpenCraft()
    {
        if (MyHero.GetZarnStageState(FirstCraft) != null)
            return true;
        TellZarnStage(FirstCraft);
        return false;
    }

    /// <summary>Says which stage of Zarn has to be won first.</summary>
    internal static void TellZarnStage(uint id) => MessagePopupExtension.ConfirmDlg(Modes.WorldPopupUI.LockText(id));

    public void OnUIClickGuild()
    {
        if (IsOpenGuild())
            GuildMainPopupUI.AskForGuild();
    }

    static bool IsOpenGuild()
    {
        // One text serves as both answer and reason: "" means the guild is open, anything else is
        // shown to the player as it stands.
        var why = GuildMainPopupUI.WhyShut();
        if (why != "")
            MessagePopupExtension.ConfirmDlg(why);
        return why == "";
    }

    // ---- Battles

    public void OnUIClickWorldMap()
    {
        Open(PopupUIType.LobbyWorldUI);
        EndTutorial(15310);
    }

    public void OnUIClickChallenge()
    {
        Open(PopupUIType.LobbyChallengeUI);
        // The step that waited for this click ends before the next one is checked for its start.
        EndTutorial(27010);
        Tutorials.CheckStartTutorial(27020, TutoTermsType.BUTTON_CLICK, "Challenge");
    }

    public void OnUIClickStroy() => Open(PopupUIType.LobbyStoryUI);
    public void OnUIClickBattle() => Open(PopupUIType.LobbyBattleUI);

    // These go on from a screen that a step before them has opened.

    public void OnUIClickPVP() => Hub<Arena.BattlePopupUI>(PopupUIType.LobbyBattleUI)?.OnUIClickPVP();

    public void OnShowDailyInvasion() => Open(PopupUIType.LobbyDailyDungeonUI);

    /// <summary>
    /// Goes by the hero's current battle type; with any type but these two, nothing happens.
    /// </summary>
    public void OnShowArenaUI()
    {
        if (MyHero.currentBattleType == BattleType.TEAM)
            Hub<Arena.BattlePopupUI>(PopupUIType.LobbyBattleUI)?.OnUIClickArena();
        else if (MyHero.currentBattleType == BattleType.SYNC_DUEL)
            Hub<Arena.BattlePopupUI>(PopupUIType.LobbyBattleUI)?.OnUIClickSyncPvP();
    }

    /// <summary>
    /// Finds a popup but opens none. If it is not there the answer is null, and the callers' ?.
    /// lets the click pass without effect.
    /// </summary>
    static T? Hub<T>(PopupUIType type) where T : class => Screens.FindPopupUI<T>(type);

    public void OnUIClickRaidStage()
    {
        // Passes on the group of the raid chosen last, before the raid screen is asked for. With
        // no such row only this is skipped, and the screen opens all the same.
        if (Tables.RaidTemplate.FindContext(Now.SelectedRaidID, false) is { } raid)
            Bus?.OnClickRaidStage(raid.m_uGroupID);
        Open(PopupUIType.RaidUI);
    }

    public void OnUIClickInfiniteTower()
    {
        // Both parents are opened first, so the way back from the tower leads through them. If the
        // current stage is no tower floor, the entrance stays on top.
        Open(PopupUIType.LobbyChallengeUI);
        Open(PopupUIType.LobbyInfinityEntrancePopupUI);
        if (Tables.InfiniteTower.FindContext(Now.CurrentStageID, false) is { } floor)
            InfiniteTowerPopupUI.Open(floor.m_eInfiniteTowerMainType);
    }

    public void OnUIClickWorldBoss()
    {
        // The story lock is tested first, as its message names the stage to clear; then the hours
        // of the boss. Only when both pass does the screen fade, and ShowWorldBossLobby opens the
        // lobby during that fade.
        if (IsWorldBossLocked)
            MessagePopupExtension.SystemDlg(
                TemplateExtension.GetTextFormat(Texts.FirstClearStoryStage, StoryPopupUI.NumberOf(WorldBossOpens)), 2);
        else if (!VezDataManager.worldBossData.IsCanEnterTimeState())
            MessagePopupExtension.SystemDlg(Texts.ErenosIsAway, 2);
        else
            AutoFade.Instance.FadeWithAsyncAction(1, ShowWorldBossLobby, 1);
    }

    /// <summary>
    /// Tests neither lock nor time; OnUIClickWorldBoss does that beforehand.
    /// </summary>
    public void EnterWorldBoss() => Open(PopupUIType.WorldBossLobby);

    // ---- Zarn, where the last stage was

    static ZarnInfo? LastZarn =>
        Now.ZarnStageContext is { } last ? Tables.Zarn.FindContext(last.uID, false) : null;

    public void OnUIClickZarnEnterance()
    {
        Open(PopupUIType.LobbyWorldUI);
        Open(PopupUIType.LobbyZarnEntrancePopupUI);
    }

    public void OnUIClickZarnLevel() => OpenZarn(LastZarn, false);

    public void OnUIClickZarnStageInfo() => OpenZarn(LastZarn, true);

    public void OnUIClickZarnNextInfo()
    {
        // With no last stage, or no neighbour after it, the row is null and OpenZarn opens
        // nothing.
        OpenZarn(LastZarn?.Neighbour(1), true);
    }

    /// <summary>
    /// Stacks world, entrance and level, and with withStage the stage on top of them. The null test
    /// comes first, so a missing row never leaves half of the stack open.
    /// </summary>
    void OpenZarn(ZarnInfo? row, bool withStage)
    {
        if (row == null)
            return;
        OnUIClickZarnEnterance();
        ZarnLevelPopupUI.Open(row);
        if (withStage)
            ZarnStagePopupUI.Open(row);
    }
}
