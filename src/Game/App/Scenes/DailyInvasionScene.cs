using Game.Stage;
using OvrinProtocol;
using Rules.Tables;

namespace Game.App;

/// <summary>A rift: the dungeon of a weekday, once or for as long as there are tickets.</summary>
public sealed class DailyInvasionScene : ChallengeScene
{
    public override SceneType GetSceneType() => SceneType.DailyInvasionScene;

    public static void Load(uint uDailyID)
    {
        Now.selectedDailyMode = Tables.DailyInvasion.FindContext(uDailyID)?.m_eModeType ?? ModeType.NONE;
        Now.SetGamePlayInfo(ContentType.DAILY, uDailyID);
        VezSceneManager.Instance.LoadScene(SceneType.DailyInvasionScene, uDailyID);
    }

    public override void InitScene() => Begin(new DailyInvasionFunction(), ePreLoadContentsType.DAILY);

    protected override void OnGameStart()
    {
        base.OnGameStart();
        GameScene.SetContinueUIActive(Now.IsConsecutivePlaying);
    }

    protected override void OnResult(bool bClear) => EndRun(bClear, Now.selectedDailyIDX, LobbyModeType.MODE_INVASION);

    public override bool CanRestart => true;

    public override void OnReStage() => m_cContentFunction?.OnRestart();

    public override void OnResStartDaily(uint uDailyID) => Load(uDailyID);

    public override void OnRequestFailed(MsgID id, ErrorCode code)
    {
        if (id == MsgID.MsgStartDailyInvasion)
            Now.CancelConsecutivePlay();
    }
}
