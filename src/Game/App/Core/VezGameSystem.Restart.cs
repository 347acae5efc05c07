using Game.Battle;
using Game.Stage;
using Game.UI.Account;
using Game.UI.Framework;

namespace Game.App;

partial class VezGameSystem
{
    const uint AwayTooLong = 255080018;
    const float SecondsToMissAMatch = 30;

    double fStartPauseTime;

    /// <summary>The game begins anew as soon as the scene that loads now is there.</summary>
    public bool IsReserveRestartGame { get; set; }

    /// <summary>What a dialog says before that; 0 for no dialog.</summary>
    public uint RestartMessageId { get; set; }

    /// <summary>
    /// Signs out and goes back to the title. While a scene loads, this waits for it.
    /// </summary>
    public void RestartGame()
    {
        if (IsReserveRestartGame)
            return;
        if (VezSceneManager.Instance.IsLoading)
        {
            IsReserveRestartGame = true;
            return;
        }
        VezTimeManager.Instance.ResumeGame(); // the dialog that asked may have stood in a pause
        LogOut();
        VezSceneManager.Instance.LoadScene(SceneType.SplashScene, 0);
    }

    /// <summary>Ends the session with all servers.</summary>
    public static void LogOut()
    {
        VezLoginManager.Instance.SessionClose();
        VezLoginManager.Instance.RemoveLinkInstance(); // nobody has chosen that account yet
        if (VezNetworkManger.Web is { } web)
            web.WebLogOut(true);
    }

    protected override void OnPause(bool paused)
    {
        if (paused)
            GoAway();
        else
            ComeBack();
    }

    void GoAway()
    {
        fStartPauseTime = Time.RealNow;
        if (!VezAssetBundleManager.IsInstance() || !VezAssetBundleManager.Instance.IsPreloadComplete ||
            (VezTutorialManager.IsInstance() && VezTutorialManager.Instance.IsTutorialFocusing()))
            return;
        if (VezPlayerManager.IsInstance() && VezPlayerManager.Instance.IsMainPlayerAlive && !VezEventSceneManager.Instance.IsAnyScenePlaying())
            VezControllerManager.Instance.PauseBattle();
    }

    void ComeBack()
    {
        if (VezAssetBundleManager.IsInstance() && VezAssetBundleManager.Instance.IsPreloadComplete)
            StartRoutine(QRVUtility.ResumeQRV());
        AutoFade.Instance.ResumeGame();
        if (!VezSceneManager.Instance.IsSyncScene() || Time.RealNow - fStartPauseTime < SecondsToMissAMatch)
            return;
        MessagePopupExtension.ConfirmDlg(AwayTooLong, RestartGame);
        VezProxyManager.GetGameProxy()?.LockUI(false, true, true, false);
    }
}
