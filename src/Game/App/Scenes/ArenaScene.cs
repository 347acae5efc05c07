using System.Collections;
using Game.Battle;
using Game.Render;
using Game.Stage;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.App;

/// <summary>A live duel or a team match. The server says when it begins, what hurts, and how it ends.</summary>
public sealed class ArenaScene : VersusScene
{
    const uint ReallyLeave = 255080003;

    static ArenaPvPGameData Match => VezDataManager.ArenaPVPData;
    static bool IsTeamMatch => MyHero.currentBattleType == BattleType.TEAM;

    public override SceneType GetSceneType() => SceneType.ArenaScene;

    public override IEnumerator PrepareSceneResource() => LiveMatch.Preload(Match);

    public override void InitScene()
    {
        var isAlone = VezGameSystem.Instance.IsReserveRestartGame;
        VezSceneManager.Instance.bIsPVPSceneChange = false;
        BuildStage(new ArenaFunction());
        CreateUserPlayer("StartPoint" + Match.MyPositionIdx);
        Arm(Actors.GetMainPlayerScript() as PlayerLifeObject);
        Arm(Actors.GetChangePlayerScript() as PlayerLifeObject);
        VezEffectManager.Instance.PreLoadCommonEffect(ePreLoadContentsType.ARENA, true);
        ReadyBattle();
        VezControllerManager.Instance.GamePauseFlag = true;
        foreach (var other in isAlone ? [] : Match.Members)
        {
            GetStartPoint("StartPoint" + other.PosIndex, out var place, out var turn);
            var tag = other.Team == Match.MyArenaTeam ? ActorTag.PcBot : ActorTag.PcBotE;
            LiveMatch.CreateReplicas(other, place, turn, tag, IsTeamMatch);
        }
        Actors.SetPlayerTeamDecalEffect();
        Bus?.OnShowLoadingProgress(1);
        if (isAlone)
            OpenCurtain();
        else
            StartRoutine(LiveMatch.WaitingSceneChange(OpenCurtain));
    }

    static void Arm(PlayerLifeObject? own)
    {
        own?.SetStatus(Match.MyStatusInfoFromSever);
        if (!own || !IsTeamMatch)
            return;
        own.SetHpbarComponent();
        own.VisibleHudHp(own.IsHero());
    }

    // Nobody can stop the others' time.
    public override bool IsLive => true;
    public override void OnGamePause() { }
    public override void OnGameResume() { }

    protected override void OnResult(bool bClear)
    {
        Web?.ReqQuestRemainSec();
        Screens.ResultHidePopup();
        Screens.HidePopupUI(PopupUIType.InGameArenaUI); // it would peep out from behind the result
        if (!IsTeamMatch)
            ShowOutcome(bClear);
    }

    public override void OnResignStage() => MessagePopupExtension.ConfirmDlg(ReallyLeave, static () =>
    {
        if (!VezStageManager.Instance.EndStage)
            VezNetworkManger.TCP_PVP?.ReqTcpPVPRoomOut();
    }, null);
}
