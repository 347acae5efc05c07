using Game.App;
using Game.UI.Arena;
using Game.UI.Framework;
using Game.UI.Lobby;
using Ovrin2Protocol;
using OvrinCommon;
using OvrinProtocol;
using Protocol;
using Rules.Model;
using Rules.Tables;

namespace Game.Net.Link;

/// <summary>From the login on the play link until a room is full. Whatever refuses a match frees the screen for the next try.</summary>
partial class Response
{
    const uint NotReady = 255070006;

    static ArenaPvPGameData Match => VezDataManager.ArenaPVPData;
    static GameProxy? Screens => VezProxyManager.GetGameProxy();
    static bool IsWorldBoss => VezDataManager.GameData.IsWorldBossLogin;

    static void Unlock() => Screens?.LockUI(false, true, true, false);

    static void GiveUpMatching()
    {
        Unlock();
        VezDataManager.GameData.EndMatch();
    }

    static bool ResPvPLogin(OvrinPVPResponse? response)
    {
        if (response?.ErrorCode != ErrorCode.Ok)
        {
            GiveUpMatching();
            return false;
        }
        var (entity, game) = (Wire.Parse<TCPPVPLoginResponse>(response.Data).Entity, VezDataManager.GameData);
        Session.PVPGame.StartBackgroundPing(entity);
        (game.IsPvPLogin, BaseTCPNet.m_TcpReqState) = (true, BaseTCPNet.TcpReqState.None);
        if (IsWorldBoss)
        {
            VezDataManager.worldBossData.PVPEntity = entity;
            Screens?.OnResPvpLogin();
            return true;
        }
        Match.PVPEntity = entity;
        if (game.IsRePvPLogin)
            JoinRoom();
        else if (game.PVP_MatchingState == MatchingState.Matching)
            VezNetworkManger.TCP_PVP?.ReqTCPPVPMatching((int)VezDataManager.Hero.currentBattleType);
        else
            Unlock(); // the player has thought better of it
        return true;
    }

    static void ResUDPLogin(UDPPVPLoginResponse reply) { }

    /// <summary>One that has come by the side channel; the others never get here.</summary>
    static void ResTcpping(PingResponse reply) { }

    static bool ResPvPMatching(OvrinPVPResponse? response)
    {
        if (response?.ErrorCode == ErrorCode.Ok)
        {
            Unlock();
            Match.ClearArenaData();
            Screens?.OnMatchingSectorFadeChange();
            return true;
        }
        GiveUpMatching();
        if (response?.ErrorCode != ErrorCode.TcpErrorMatchNotReady)
            return false;
        MessagePopupExtension.ConfirmDlg(NotReady);
        return true;
    }

    static void ResPvPInvaildMatchCondition(TCPPVPInvalidMatchCondition reply)
    {
        var (hero, type) = (VezDataManager.Hero, (BattleType)reply.BattleType);
        GiveUpMatching();
        hero.SetTickets(type, reply.BattleTicket, reply.RemainingBattleTicketTimeSec);
        hero.SyncPvpInfo.RemainingDaliyResignTimeSec = reply.RemainingResignTimeSec;
        Screens?.OnRefreshMoney();
        if (reply.RemainingResignTimeSec > 0)
            MatchDialogs.ShowPenalty(reply.RemainingResignTimeSec);
        else if (reply.BattleTicket < 1)
            MatchDialogs.OfferTickets(type);
    }

    /// <summary>A match goes on until the player has confirmed: he and the others still see each other.</summary>
    static void ResPvPBattleCondition(BattleConditionResponse reply)
    {
        Unlock();
        var (isInArena, popups) = (VezSceneManager.Instance.IsCurrentSceneType(SceneType.ArenaScene), VezUIManager.Instance);
        if (popups.FindActivePopupUI(PopupUIType.ArenaPopupUI) && !popups.FindActivePopupUI(PopupUIType.ArenaMatchingUI))
            VezDataManager.GameData.EndMatch(); // it answers the button there, and the next press has to ask again
        if (reply.BattleTag == BATTLE_RESET_TAG.BrtReset)
        {
            Match.IsResultStateMatch &= !isInArena;
            MessagePopupExtension.ConfirmDlg(Texts.SeasonIsOver, isInArena ? Leave : popups.HideAllPopupUI);
        }
        else if (reply.BattleTag == BATTLE_RESET_TAG.BrtFive)
        {
            MessagePopupExtension.ConfirmDlg(Texts.SeasonEndsSoon, isInArena ? Leave : null);
        }

        static void Leave()
        {
            TCPPVPRequest.Leave();
            MatchDialogs.GoToLobby(LobbyModeType.MODE_LOBBY);
        }
    }

    static void ResPvPMatchWaitSec(TCPPVPMatchWaitSecResponse reply) => Screens?.OnShowMatchingCount(reply.WaitSec);

    static bool ResPvPMatchCancel(OvrinPVPResponse? response)
    {
        Unlock();
        if (response?.ErrorCode != ErrorCode.Ok)
            return response?.ErrorCode == ErrorCode.TcpErrorSendError;
        VezDataManager.GameData.EndMatch();
        Match.PVP_TimeState = ArenaTimeState.None;
        Screens?.ChangeLobbySector(ELobbySectorType.LoopBG);
        VezUIManager.Instance.HidePopupUI(PopupUIType.ArenaMatchingUI);
        return true;
    }

    // ---- A room has been found

    static void ResPvPMatchingComplete(TCPPVPMatchingCompleteResponse room)
    {
        TakeRoom(room.RoomNumber, room.UdpPort, room.Pvptype, room.Team, room.StartposIndex, room.MyStatusInfo);
        JoinRoom();
    }

    /// <summary>It is on another server. The login there goes on with it.</summary>
    static void ResPvpServerChange(TCPPvpServerChangeResponse room)
    {
        VezDataManager.GameData.PVP_MatchingState = MatchingState.ServerChange;
        Session.PVPGame.TcpClose();
        Session.PVPGame.UDPClose();
        TakeRoom(room.RoomNumber, room.UdpPort, room.Pvptype, room.Team, room.StartposIndex, room.MyStatusInfo);
        BaseTCPNet.ConnectGameServer(room.ServerPort, room.ServerDns, room.ServerKey);
    }

    static void TakeRoom(int number, int udpPort, int type, PVP_TEAM team, int place, OvrinCommon.StatusInfo? stats)
    {
        VezUIManager.Instance.GetPopupTitleInfoUI()?.HideBackButton();
        (Match.PVPRoomNumber, Match.eBattleType, Match.MyArenaTeam, Match.MyPositionIdx) = (number, (BattleType)type, team, place);
        Match.PVPArenaUDPPortNumber = ClientNet.GameServerUDPPort = udpPort;
        Match.UpdateStatusInfo(stats);
        Match.UpdateMyPvPLoading();
        VezDataManager.Hero.SyncPvpInfo.DailyPlayCount++;
        BaseTCPNet.m_TcpReqState = BaseTCPNet.TcpReqState.None;
    }

    static void JoinRoom()
    {
        var type = VezDataManager.Hero.currentBattleType;
        VezDataManager.GameData.PVP_MatchingState = MatchingState.Matching;
        TCPPVPRequest.OpenUdp();
        if (HeroData.TicketOf(type) is not MoneyType.NONE and var ticket)
            VezDataManager.GameData.SetRemainStart(ticket, false);
        VezNetworkManger.TCP_PVP?.ReqTcPvpRoomJoin(Match.PVPRoomNumber, type);
    }

    static void ResPvPRoomJoin(TCPPvpRoomJoinResponse reply)
    {
        Match.UpdateArenaPvPOtherHeroList(reply.Otherinfo);
        if (!Match.IsMatchingComplete())
            return;
        Screens?.OnChangeMatchingState();
        foreach (var hero in Match.Members)
        {
            Screens?.CreateMatchingPlayer(hero);
            if (VezDataManager.Hero.currentBattleType == BattleType.SYNC_DUEL)
                Match.SyncDuelHeroInfo = hero;
        }
        Screens?.OnWaitForCreateCharacter();
        Unlock();
    }
}
