using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.Net.Link;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.InGame;

/// <summary>The game stands still exactly as long as this is shown, whatever opens or closes it.</summary>
public sealed class PausePopupUI : UIPopup
{
    const uint ReallyGiveUp = 200020134, Pause = 250040014, Menu = 250040018;

    [Content] GameObject m_goRestart, m_goGiveUp;
    [Content] Text m_txtTitle;

    public override PopupUIType GetPopupUIType() => PopupUIType.InGamePauseUI;

    protected override CanvasGroupType Hides => CanvasGroupType.Tutorial;

    protected override void OnShowPopup(object? obj)
    {
        Screens.HidePopupUI(PopupUIType.ChattingPopupUI);
        // Nobody can stop the others' time.
        m_txtTitle.SetText(VezSceneManager.CurrentScene is BattleScene { IsLive: true } ? Menu : Pause);
        m_goRestart.SetActive(VezSceneManager.CurrentScene is BattleScene { CanRestart: true });
        m_goGiveUp.SetActive(!Tutorials.IsBeginner);
    }

    protected override void OnConnect() => Bus?.GamePause();

    protected override void OnDisconnect()
    {
        if (!World.Current.IsQuitting)
            Bus?.GameResume();
    }

    public void OnUIClickPauseContinue() => OnClickHidePopupUI();

    public void OnUIClickPauseRestart()
    {
        Bus?.ReStage();
        OnClickHidePopupUI();
    }

    public void OnUIClickPauseOption() => Bus?.ShowHighPopupUI(PopupUIType.GameOptionUI);

    /// <summary>A fight against a player asks by itself, as there it counts as lost.</summary>
    public void OnUIClickPauseGiveUp()
    {
        switch (VezSceneManager.CurrentScene?.GetSceneType())
        {
            case SceneType.PVPScene: Bus?.EndStage(LobbyModeType.MODE_LOBBY); break;
            case SceneType.ArenaScene: Bus?.OnResignStage(); break;
            default: MessagePopupExtension.ConfirmDlg(ReallyGiveUp, GiveupAction, null); return;
        }
        OnClickHidePopupUI();
    }

    public void GiveupAction()
    {
        var isAtWorldBoss = VezSceneManager.CurrentScene?.GetSceneType() == SceneType.WorldBossScene;
        if (isAtWorldBoss && (!Actors.IsBossAlive() || Actors.IsDyingAllPlayer()))
        {
            OnClickHidePopupUI(); // it is decided, and whoever hung up now would never see what it has brought
            return;
        }
        VezTimeManager.Instance.OnEndGameScene();
        Now.StopConsecutivePlay();
        if (isAtWorldBoss)
            TCPPVPRequest.LeaveWorldBoss();
        else
            ReportFailure();
        Bus?.EndStage(LobbyModeType.MODE_LOBBY);
        OnClickHidePopupUI();
    }

    static void ReportFailure()
    {
        if (Now.GamePlayType == ContentType.INFINITE_TOWER)
        {
            Now.IsInfiniteTowerGiveup = true;
            Web?.ReqClearFailInfiniteTower();
            return;
        }
        (uint Id, long Idx)? run = Now.GamePlayType switch
        {
            ContentType.SCENARIO => (Now.CurrentStageID, 0),
            ContentType.ZARN => (Now.ZarnStageContext?.uID ?? 0, 0),
            ContentType.RAID => (Now.SelectedRaidID, Now.SelectedRaidIDX),
            ContentType.DAILY => (Now.SelectedDailyID, Now.selectedDailyIDX),
            _ => null,
        };
        if (run is var (id, idx))
            Web?.ReqContentsClearFail(Now.GamePlayType, (int)id, idx, VezTimeManager.Instance.RealPlayTimeInSecond);
    }
}
