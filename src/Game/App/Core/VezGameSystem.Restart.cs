using Engine.Device;
using Game.Battle;
using Game.Stage;
using Game.UI.Account;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.App;

partial class VezGameSystem
{
    const float SecondsToMissAMatch = 30;

    bool m_isAway;

    /// <summary>
    /// When the game was last to be seen. That another window has the player's attention loses no match.
    /// </summary>
    double fStartPauseTime;

    /// <summary>The game begins anew as soon as the scene that loads now is there.</summary>
    public bool IsReserveRestartGame { get; set; }

    /// <summary>What a dialog says before such a restart, as the number of a text; 0 for no dialog.</summary>
    public uint RestartMessageId { get; set; }

    /// <summary>Signs out and goes back to the title. While a scene loads, this waits for it.</summary>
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
        if (Web is { } web)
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
        m_isAway = true;
        fStartPauseTime = Time.RealNow;
        if (CanPause)
            VezControllerManager.Instance.PauseBattle();
    }

    /// <summary>
    /// The hero can fight, and nothing that is told or taught would be covered. A fade still brings something that
    /// would lie over the pause.
    /// </summary>
    static bool CanPause => !AutoFade.isFade
        && VezAssetBundleManager.IsInstance()
        && VezAssetBundleManager.Instance.IsPreloadComplete
        && !(VezTutorialManager.IsInstance() && Tutorials.IsTutorialFocusing())
        && VezPlayerManager.IsInstance()
        && Actors.IsMainPlayerAlive
        && !VezEventSceneManager.Instance.IsAnyScenePlaying();

    /// <summary>
    /// A battle that only begins while the player is away, or goes on after a scene, waits for him too. Others don't
    /// wait.
    /// </summary>
    void StayAway()
    {
        if (!Screen.IsMinimized)
            fStartPauseTime += Time.RealDelta;
        if (Time.Scale > 0 && CanPause && VezSceneManager.CurrentScene is BattleScene { IsLive: false })
            VezControllerManager.Instance.PauseBattle();
    }

    void ComeBack()
    {
        m_isAway = false;
        if (VezAssetBundleManager.IsInstance() && VezAssetBundleManager.Instance.IsPreloadComplete)
            StartRoutine(QRVUtility.ResumeQRV());
        AutoFade.Instance.ResumeGame();
        if (!VezSceneManager.Instance.IsSyncScene() || Time.RealNow - fStartPauseTime < SecondsToMissAMatch)
            return;
        MessagePopupExtension.ConfirmDlg(Texts.LostTouch, RestartGame);
        Bus?.LockUI(false, true, true, false);
    }
}
