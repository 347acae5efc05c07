using Engine.Core;
using Engine.Input;
using Game.App;
using Game.Net;
using Game.Tables;
using Game.UI.Framework;

namespace Game.Stage;

// The back key.
partial class VezControllerManager
{
    const uint ReallyQuit = 203060004;

    protected override void OnLateFrame()
    {
        if (Keys.WentUp(Key.Escape))
            TouchBackButton();
    }

    /// <summary>One step back, unless something is on its way.</summary>
    public void TouchBackButton()
    {
        if (AutoFade.isFade || ClientNet.IsLockView || TouchBlock.isActive || VezUIManager.Instance.PreviousUI || VezSceneManager.CurrentScene is LoadingScene)
            return;
        VezUIManager.Instance.GetPopupTitleInfoUI()?.HideSideMenu();
        OnClickEscape();
    }

    /// <summary>Closes the popup on top. Some do that themselves, and some want an answer first.</summary>
    public void OnClickEscape()
    {
        switch (VezUIManager.Instance.GetActivePopup())
        {
            case PopupUIType.LobbyZarnOvrinBoxPopupUI or PopupUIType.LobbyCostumePromotion or PopupUIType.LobbyCostumeAwake
                or PopupUIType.LobbyCostumeAwakeShift or PopupUIType.LobbyCostumeCustomize or PopupUIType.LobbyCostumeColor
                or PopupUIType.LobbyEquipInfoPreview or PopupUIType.AccountLoadData or PopupUIType.LobbyRuneCompose
                or PopupUIType.LobbyRunePromotion or PopupUIType.ChattingPopupUI or PopupUIType.WorldBossLobby:
                VezProxyManager.GetGameProxy()?.OnInputEscape();
                break;
            case PopupUIType.LobbyCostumeCustomizeResult or PopupUIType.LobbyPromotionResultPopupUI or PopupUIType.LobbyCombineResultPopupUI
                or PopupUIType.GachaSkipPopupUI or PopupUIType.TalkScriptPopupUI or PopupUIType.MovieTalkUI:
                break;
            case PopupUIType.UseAgreement:
                LeaveAgreement();
                break;
            case PopupUIType.None or PopupUIType.Intro: // without the choice of a hero there is no way on
                QuitGame();
                break;
            default:
                if (VezUIManager.Instance.GetLastActivePopup() is IMessagePopupUI dialog)
                    dialog.OnBackKey();
                else
                    VezUIManager.Instance.LastHidePopupUI();
                break;
        }
    }

    /// <summary>Whoever doesn't agree leaves the game, or has to read it again.</summary>
    static void LeaveAgreement()
    {
        VezUIManager.Instance.HidePopupUI(PopupUIType.UseAgreement);
        MessagePopupExtension.ConfirmDlg(ReallyQuit, World.Current.Quit, static () => VezProxyManager.GetGameProxy()?.ShowPopupUI(PopupUIType.UseAgreement, true));
    }

    public void QuitGame() => MessagePopupExtension.ConfirmDlg(ReallyQuit, World.Current.Quit, null);
}
