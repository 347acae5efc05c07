using Game.App;
using Game.Battle;
using Game.Stage;
using Game.UI.Arena;
using Game.UI.Framework;
using OvrinCommon;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;

namespace Game.Net.Link;

/// <summary>
/// A match from its loading to its end. The clocks are the same for the arena and for the world boss.
/// </summary>
partial class Response
{
    static void ResPvPMatchLoadingStart(TCPPVPMatchLoadingStartResponse reply)
    {
        if (!IsWorldBoss)
        {
            Match.PVPRoomNumber = reply.RoomNumber;
            Match.DebugArenaWatch.Restart();
        }
        Bus?.OnMatchComplate();
    }

    static void ResPvPMatchLoading(TCPPVPMatchLoadingResponse other)
    {
        VezPlayerManager.Party.GetOtherHeroLoadingInfo(other.HeroIdx)
            ?.Advance(other.LoadingPercent, other.LoadingComplete);
        Bus?.OnArenaLoadingPercent(other.HeroIdx, other.LoadingPercent, other.LoadingComplete);
    }

    static void ResPvPMatchSceneChange(TCPPVPMatchSceneChangeResponse reply)
    {
        VezSceneManager.Instance.OnSceneChange();
        Match.PVP_TimeState = ArenaTimeState.InGameReadyTime;
        if (IsWorldBoss)
            return;
        Match.DebugArenaWatch.Stop();
        VezLogManager.Debug("~~~~~~ Arena Loading Time : {0}~~~~~~", Match.DebugArenaWatch.Elapsed.TotalSeconds);
        Bus?.ShowPopupUI(PopupUIType.InGameArenaUI);
        if (MyHero.currentBattleType == BattleType.SYNC_DUEL)
            Bus?.ShowPopupUI(PopupUIType.InGamePvPUI);
    }

    static void ResPvPMatchStart(TCPPVPMatchStartResponse reply)
    {
        Match.bMatchStart = true;
        Match.PVP_TimeState = ArenaTimeState.InGamePlayingTime;
        Bus?.UpdateArenaGamePlayingTime(reply.RemainSec * 1000);
        Actors.IsTargetsWithTag = true;
        VezControllerManager.Instance.GamePauseFlag = false;
    }

    static void ResPvPMatchRemainSec(TCPPVPMatchRemainSecResponse reply)
    {
        if (Match.PVP_TimeState == ArenaTimeState.InGamePlayingTime)
            Bus?.UpdateArenaGamePlayingTime(reply.RemainMSec);
        else if (Match.PVP_TimeState == ArenaTimeState.InGameReadyTime)
            Bus?.UpdateArenaInGameRemainTime(reply.RemainMSec);
        else if (Match.PVP_TimeState == ArenaTimeState.MatchingTime)
            Bus?.SetArenaPvPMatchRemainSce(reply.RemainMSec);
    }

    static void ResPvPMatchResult(TCPPVPMatchResultResponse reply)
    {
        if ((BattleType)reply.Pvptype is BattleType.TEAM or BattleType.SYNC_DUEL
            && reply.RoomNumber == Match.PVPRoomNumber)
            EndArenaMatch(reply.Results.FirstOrDefault());
        else if ((BattleType)reply.Pvptype == BattleType.WORLDBOSS
            && VezSceneManager.Instance.IsCurrentSceneType(SceneType.WorldBossScene))
            EndWorldBossFight(reply.Results);
    }

    /// <param name="result">Without one it is lost, and brings nothing.</param>
    static void EndArenaMatch(PvPResult? result)
    {
        if (result != null)
        {
            ReplyChanges.TakeUp(result);
            MyHero.honorPoint += result.HonorPoint;
            MyHero.SetTickets(MyHero.currentBattleType, result.BattleTicket, result.RemainingBattleTicketTimeSec);
            MyHero.SyncPvpInfo.Update(result);
        }
        VezTimeManager.Instance.OnEndGameScene();
        VezControllerManager.Instance.GamePauseFlag = true;
        VezSoundManager.Instance.StopBGM(0);
        Screens.HideCanvasGroup(CanvasGroupType.Static);
        MyHero.RefreshStatusInfo();
        Bus?.OnRefreshMoney();
        Bus?.OnActiveDeadPanel(false);
        VezStageManager.Instance.SetEndStage(result?.ResultStatus == PVP_RESULT_STATUS.Win, 0);
        ArenaResultPoupUI.Open(result ?? new() { ResultStatus = PVP_RESULT_STATUS.Lose });
        Bus?.OnResPvPMatchResult();
    }

    static void ResPvPMatchEnd(TCPPVPMatchEndResponse reply)
    {
        Match.bMatchStart = false;
        Match.PVP_TimeState = ArenaTimeState.None;
        Now.EndMatch();
        Session.PVPGame.ClearReliableUDP();
    }

    static bool ResPvPGameRoomOut(OvrinPVPResponse? response)
    {
        BaseTCPNet.m_TcpReqState = BaseTCPNet.TcpReqState.None;
        if (response?.ErrorCode != ErrorCode.Ok)
            return false;
        Match.bMatchStart = false;
        Now.EndMatch();
        Session.PVPGame.ClearReliableUDP();
        MyHero.SyncPvpInfo.DailyResignCount++;
        MyHero.RefreshStatusInfo();
        Bus?.EndStage(LobbyModeType.MODE_ARENA);
        return true;
    }

    static void ResPvPOtherPlayerRoomOut(TCPPVPUserRoomOut other)
    {
        if (!IsWorldBoss)
            Match.ResignHeroList.Add(new(other.HeroIdx, other.Team));
        Bus?.OnResignPlayer(other.HeroIdx, other.Team);
    }
}
