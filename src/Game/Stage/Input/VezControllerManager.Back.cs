using Engine.Core;
using Engine.Input;
using Game.App;
using Game.Net;
using Game.UI.Account;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Tables;
using static Game.UI.Framework.PopupUIType;

namespace Game.Stage;

// The back key: what it does depends on the scene, and on the popup on top.
partial class VezControllerManager
{
    const uint ReallyQuit = 203060004;

    static bool IsLedByTutorial => VezTutorialManager.IsInstance() && Tutorials.IsTutorialFocusing();

    protected override void OnLateFrame()
    {
        if (!GoesBack)
            return;
        if (Keys.WentDown(Key.PadEast))
            Keys.Take(Key.PadEast); // it doesn't mean a guard as well
        TouchBackButton();
    }

    /// <summary>One step back, unless something is on its way.</summary>
    public void TouchBackButton()
    {
        if (AutoFade.isFade || ClientNet.IsLockView || UI.Framework.TouchBlock.isActive || Screens.PreviousUI)
            return;
        VezSoundManager.Instance.PlayUISound("button_back");
        switch (VezSceneManager.CurrentScene?.GetSceneType())
        {
            case SceneType.LoadingScene or SceneType.ArenaLoadingScene or SceneType.WorldBossLoadingScene or SceneType.CI:
                break;
            case SceneType.SplashScene or null:
                OnClickSplashEscape();
                break;
            case SceneType.IntroScene:
                OnClickIntroEscape();
                break;
            case SceneType.LobbyScene:
                OnClickLobbyEscape();
                break;
            case SceneType.GameScene or SceneType.RaidScene or SceneType.DailyInvasionScene
                or SceneType.InfiniteTowerScene or SceneType.ReverseStoryScene:
                OnClickInGameEscape();
                break;
            case SceneType.PVPScene or SceneType.ArenaScene:
                OnClickPvPEscape();
                break;
            case SceneType.WorldBossScene when Screens.GetActivePopup() == WorldBossResult:
                Bus?.OnInputEscape();
                break;
            case SceneType.WorldBossScene when Screens.GetActivePopup() != None:
                CloseTopPopup();
                break;
            default:
                OnClickStopGame();
                break;
        }
    }

    /// <summary>Closes the popup on top. Some do that themselves, and some want an answer first.</summary>
    public void OnClickEscape()
    {
        if (IsLedByTutorial)
            return;
        switch (Screens.GetActivePopup())
        {
            case LobbyZarnOvrinBoxPopupUI or LobbyCostumePromotion or LobbyCostumeAwake or LobbyCostumeAwakeShift
                or LobbyCostumeCustomize or LobbyCostumeColor or LobbyEquipInfoPreview or AccountLoadData
                or LobbyRuneCompose or LobbyRunePromotion
                or PopupUIType.ChattingPopupUI or WorldBossLobby or MovieTalkUI:
                Bus?.OnInputEscape();
                break;
            case LobbyCostumeCustomizeResult or LobbyPromotionResultPopupUI or LobbyCombineResultPopupUI
                or GachaSkipPopupUI or TalkScriptPopupUI:
                break;
            case GachaResultPopupUI:
                Bus?.OnCloseGachResult();
                break;
            case ArenaMatchingUI when VezDataManager.ArenaPVPData.IsMatchingComplete(): // there is no way back any more
                Bus?.LockUI(false, true, true, false);
                break;
            case None:
                QuitGame();
                break;
            default:
                var wasOffer = Screens.GetActivePopup() == LobbyShopPromotionPopupUI;
                if (CloseTopPopup() && wasOffer)
                    ShowNextOffer();
                break;
        }
    }

    /// <summary>False if it would not go.</summary>
    static bool CloseTopPopup()
    {
        var top = Screens.GetLastActivePopup();
        if (top is IMessagePopupUI dialog)
            dialog.OnBackKey();
        else if (Screens.ActivePopups.LastOrDefault(static popup => popup is not ModulePopup) is not IHoldsBackKey screen
            || !screen.HoldsBackKey())
            Screens.LastHidePopupUI();
        return top != Screens.GetLastActivePopup();
    }

    /// <summary>Until a player has seen them all, one offer follows the other.</summary>
    static void ShowNextOffer()
    {
        if (!Now.IsInLobby
            || VezDataManager.Option.FirstLobby
            || !Tutorials.IsCompleteTutorialGroup((int)eGroupDefine.Force))
            return;
        if (Now.GetfirstOpenProductBannerData() is { } offer)
            LobbyPromotionPopupUI.Open(offer);
        else
            VezDataManager.Option.FirstLobby = true;
    }

    /// <summary>Whoever doesn't agree to the terms leaves the game, or has to read them again.</summary>
    public void OnClickSplashEscape()
    {
        switch (Screens.GetActivePopup())
        {
            case MovieTalkUI:
                break;
            case UseAgreement:
                Screens.HidePopupUI(UseAgreement);
                MessagePopupExtension.ConfirmDlg(ReallyQuit, World.Current.Quit,
                    Now.AgreementL ? null : static () => UseAgreementPopupUI.Open(hasToAgree: true));
                break;
            default:
                OnClickEscape();
                break;
        }
    }

    /// <summary>Asks whether to leave the game: without the choice of a hero there is no way on.</summary>
    public void OnClickIntroEscape()
    {
        if (Screens.GetActivePopup() == Intro)
            QuitGame();
        else
            OnClickEscape();
    }

    public void OnClickLobbyEscape()
    {
        if (Screens.GetPopupTitleInfoUI()?.CloseMenus() != true)
            OnClickEscape();
    }

    public void OnClickInGameEscape()
    {
        if (IsLedByTutorial)
            return;
        switch (Screens.GetActivePopup())
        {
            case InGameStoryResultUI or InGameZarnResultUI or InGameRaidResultUI or InGameDailyInvasionResultUI
                or InGameInfiniteTowerResultPopupUI or InGameFailedUI or AccountLoadData:
                Bus?.OnInputEscape();
                break;
            case TalkScriptPopupUI:
                Bus?.OnTalkEscape();
                break;
            case MovieTalkUI:
                break;
            // A question may come in a cut-scene, and a pause lie over a talk: they close though the hands are off.
            case var _ when Screens.GetLastActivePopup() is IMessagePopupUI || Screens.FindActivePopupUI(InGamePauseUI):
                CloseTopPopup();
                break;
            default:
                OnClickStopGame();
                break;
        }
    }

    public void OnClickPvPEscape()
    {
        switch (Screens.GetActivePopup())
        {
            case InGamePVPResultUI or InGameArenaResultUI:
                var result = Screens.GetActivePopup();
                VezSceneManager.CurrentScene?.contentFuntion?.OnClickEventToContents();
                Screens.HidePopupUI(result);
                break;
            case AccountLoadData:
                Bus?.OnInputEscape();
                break;
            case None or PVPStartUI or InGamePvPUI or InGameArenaUI: // they belong to the fight
                break;
            default: // the menu, the chat, a question, and whatever has been opened from them
                CloseTopPopup();
                break;
        }
    }

    /// <summary>Opens the pause, or closes what is open. Where others play along, the pause comes over anything.</summary>
    public void OnClickStopGame()
    {
        if (m_bIsWarp)
            return;
        if (Screens.GetActivePopup() == None
            || VezSceneManager.CurrentScene?.GetSceneType() is SceneType.ArenaScene or SceneType.PVPScene or SceneType.WorldBossScene)
            PauseBattle();
        else
            CloseTopPopup();
    }

    /// <summary>
    /// Opens the pause. What has been won can't be given up any more, and a pause that is open stays below the question that it
    /// asks.
    /// </summary>
    public void PauseBattle()
    {
        if (VezSceneManager.CurrentScene is not BattleScene { IsOver: true }
            && !Screens.FindActivePopupUI(InGamePauseUI))
            Bus?.ShowPopupUI(InGamePauseUI);
    }

    public void QuitGame() => MessagePopupExtension.ConfirmDlg(ReallyQuit, World.Current.Quit, null);

    /// <summary>A result that has been shown to its end was told of the key, and asks what follows.</summary>
    public void IngameEscapeEvent(PopupUIType popupType)
    {
        var rules = VezSceneManager.CurrentScene?.contentFuntion;
        if (popupType is InGameStoryResultUI or InGameZarnResultUI)
            rules?.OnClickEventToNextStageInfo();
        else if (popupType is InGameDailyInvasionResultUI or InGameRaidResultUI or InGameInfiniteTowerResultPopupUI
            or InGameWordlBossResultUI or WorldBossResult)
            rules?.OnClickEventToContents();
        else if (popupType == InGameFailedUI)
            Bus?.EndStage(LobbyModeType.MODE_LOBBY);
    }
}
