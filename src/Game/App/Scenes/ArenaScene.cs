using System.Collections;
using Engine.Core;
using Game.Battle;
using Game.Model;
using Game.Render;
using Game.Stage;
using Game.Tables;
using Game.UI.Framework;
using OvrinCommon;

namespace Game.App;

/// <summary>A live duel or a team match. The server says when it begins, what hurts, and how it ends.</summary>
public sealed class ArenaScene : VersusScene
{
    const uint ReallyLeave = 255080003, CannotGoOn = 255080018;

    /// <summary>Seconds beyond those that the server gives the slowest for loading.</summary>
    const float Patience = 30;

    static ArenaPvPGameData Match => VezDataManager.ArenaPVPData;
    static bool IsTeamMatch => VezDataManager.Hero.currentBattleType == BattleType.TEAM;

    public override SceneType GetSceneType() => SceneType.ArenaScene;

    public override IEnumerator PrepareSceneResource() => Preloading.InTurn(
    [
        .. new[] { VezDataManager.Hero.hero_id, VezDataManager.Hero.CreatureId }
            .Concat(Match.Members.SelectMany(other => new[] { (uint)other.HeroId, (uint)other.CreatureId }))
            .Select(unit => VezPlayerManager.Instance.PreloadPCResources(unit, isLobby: false)),
    ]);

    public override void InitScene()
    {
        var (actors, isAlone) = (VezPlayerManager.Instance, VezGameSystem.Instance.IsReserveRestartGame);
        VezSceneManager.Instance.bIsPVPSceneChange = false;
        BuildStage(new ArenaFunction());
        CreateUserPlayer("StartPoint" + Match.MyPositionIdx);
        foreach (var own in (ReadOnlySpan<BaseLifeObject?>)[actors.GetMainPlayerScript(), actors.GetChangePlayerScript()])
            Arm(own as PlayerLifeObject);
        VezEffectManager.Instance.PreLoadCommonEffect(ePreLoadContentsType.ARENA, true);
        ReadyBattle();
        VezControllerManager.Instance.GamePauseFlag = true;
        foreach (var other in isAlone ? [] : Match.Members)
        {
            CreateReplica(other, other.HeroIdx, other.HeroId, other.CreatureIdx)?.EquipOutfitsAll(Match.GetOutfits(other.HeroIdx)!);
            CreateReplica(other, other.CreatureIdx, other.CreatureId, other.HeroIdx)?.SetVisible(false);
        }
        actors.SetPlayerTeamDecalEffect();
        VezProxyManager.GetGameProxy()?.OnShowLoadingProgress(1);
        if (isAlone)
        {
            OpenCurtain();
            return;
        }
        VezNetworkManger.TCP_PVP?.ReqTcpPvpLoading(100, true);
        StartRoutine(WaitingSceneChange());
    }

    static void Arm(PlayerLifeObject? own)
    {
        own?.SetStatus(Match.MyStatusInfoFromSever);
        if (!own || !IsTeamMatch)
            return;
        own.SetHpbarComponent();
        own.VisibleHudHp(own.IsHero());
    }

    static NetPlayerFsmLifeObject? CreateReplica(PVPOtherHero other, long serial, int unit, long changesWith)
    {
        GetStartPoint("StartPoint" + other.PosIndex, out var place, out var turn);
        var tag = other.Team == Match.MyArenaTeam ? ActorTag.PcBot : ActorTag.PcBotE;
        var made = VezPlayerManager.Instance.CreatePlayer(serial, (uint)unit, place, turn, tag, changesWith, bNetPlayer: true);
        if (made.Actor<NetPlayerFsmLifeObject>() is not { } replica)
            return null;
        replica.LoadAnimationClips();
        replica.SetStatus(other.HeroHp);
        if (IsTeamMatch)
        {
            replica.SetHpbarComponets(SceneType.ArenaScene);
            replica.VisibleHudHp(replica.IsHero());
        }
        return replica;
    }

    /// <summary>Until all have loaded. If the server never says so, the game starts anew.</summary>
    IEnumerator WaitingSceneChange()
    {
        var (scenes, waited) = (VezSceneManager.Instance, System.Diagnostics.Stopwatch.StartNew());
        var longest = Patience + (VezTemplateManager.Battle.FindContext((uint)BattleType.TEAM)?.m_iLoading ?? 0);
        while (!scenes.bIsPVPSceneChange && waited.Elapsed.TotalSeconds < longest)
            yield return Wait.Frame;
        if (!scenes.bIsPVPSceneChange)
            MessagePopupExtension.ConfirmDlg(CannotGoOn, static () => VezGameSystem.Instance.RestartGame());
        scenes.bIsPVPSceneChange = false;
        OpenCurtain();
    }

    // Nobody can stop the others' time.
    public override void OnGamePause() { }
    public override void OnGameResume() { }

    protected override void OnResult(bool bClear)
    {
        VezNetworkManger.Web?.ReqQuestRemainSec();
        VezUIManager.Instance.ResultHidePopup();
        if (!IsTeamMatch)
            ShowOutcome(bClear);
    }

    public override void OnResignStage() => MessagePopupExtension.ConfirmDlg(ReallyLeave, static () =>
    {
        if (!VezStageManager.Instance.EndStage)
            VezNetworkManger.TCP_PVP?.ReqTcpPVPRoomOut();
    }, null);
}
