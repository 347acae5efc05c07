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

/// <summary>
/// From the login on the play link until a room is full. Whatever refuses a match frees the screen for the next try.
/// </summary>
partial class Response
{
    const uint NotReady = 255070006;

    static ArenaPvPGameData Match => VezDataManager.ArenaPVPData;
    static bool IsWorldBoss => Now.IsWorldBossLogin;

    /// <summary>Frees the screen from what the link was asked; the answer to a web request frees it from that.</summary>
    internal static void Unlock()
    {
        if (Web is not { KeepsPlayerWaiting: true, IsHeld: false })
            Bus?.LockUI(false, true, true, false);
    }

    static void GiveUpMatching()
    {
        Unlock();
        Now.EndMatch();
    }

    static bool ResPvPLogin(OvrinPVPResponse? response)
    {
        if (response?.ErrorCode != ErrorCode.Ok)
        {
            GiveUpMatching();
            return false;
        }
        var entity = Wire.Parse<TCPPVPLoginResponse>(response.Data).Entity;
        Session.PVPGame.StartBackgroundPing(entity);
        Now.IsPvPLogin = true;
        // What was asked on a link that broke is never answered.
        BaseTCPNet.m_TcpReqState = BaseTCPNet.TcpReqState.None;
        TCPPVPRequest.IsLeavingParty = false;
        if (IsWorldBoss)
        {
            VezDataManager.worldBossData.PVPEntity = entity;
            Bus?.OnResPvpLogin();
            return true;
        }
        Match.PVPEntity = entity;
        if (Now.IsRePvPLogin)
            JoinRoom();
        else if (Now.PVP_MatchingState == MatchingState.Matching)
            VezNetworkManger.TCP_PVP?.ReqTCPPVPMatching((int)MyHero.currentBattleType);
        else
            Unlock(); // the player has thought better of it
        return true;
    }

    static void ResUDPLogin(UDPPVPLoginResponse reply) { }

    /// <summary>Ignores an answer to a ping that has come by the side channel; the others never get here.</summary>
    static void ResTcpping(PingResponse reply) { }

    static bool ResPvPMatching(OvrinPVPResponse? response)
    {
        if (response?.ErrorCode == ErrorCode.Ok)
        {
            Unlock();
            Match.ClearArenaData();
            Bus?.OnMatchingSectorFadeChange();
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
        var type = (BattleType)reply.BattleType;
        GiveUpMatching();
        MyHero.SetTickets(type, reply.BattleTicket, reply.RemainingBattleTicketTimeSec);
        MyHero.SyncPvpInfo.RemainingDaliyResignTimeSec = reply.RemainingResignTimeSec;
        Bus?.OnRefreshMoney();
        if (reply.RemainingResignTimeSec > 0)
            MatchDialogs.ShowPenalty(reply.RemainingResignTimeSec);
        else if (reply.BattleTicket < 1)
            MatchDialogs.OfferTickets(type);
    }

    /// <summary>A match goes on until the player has confirmed: he and the others still see each other.</summary>
    static void ResPvPBattleCondition(BattleConditionResponse reply)
    {
        Unlock();
        var isInArena = VezSceneManager.Instance.IsCurrentSceneType(SceneType.ArenaScene);
        if (Screens.FindActivePopupUI(PopupUIType.ArenaPopupUI)
            && !Screens.FindActivePopupUI(PopupUIType.ArenaMatchingUI))
            Now.EndMatch(); // it answers the button there, and the next press has to ask again
        if (reply.BattleTag == BATTLE_RESET_TAG.BrtReset)
        {
            Match.IsResultStateMatch &= !isInArena;
            MessagePopupExtension.ConfirmDlg(Texts.SeasonIsOver, isInArena ? Leave : Screens.HideAllPopupUI);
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

    static void ResPvPMatchWaitSec(TCPPVPMatchWaitSecResponse reply) => Bus?.OnShowMatchingCount(reply.WaitSec);

    static bool ResPvPMatchCancel(OvrinPVPResponse? response)
    {
        Unlock();
        if (response?.ErrorCode != ErrorCode.Ok)
            return response?.ErrorCode == ErrorCode.TcpErrorSendError;
        Now.EndMatch();
        Match.PVP_TimeState = ArenaTimeState.None;
        Bus?.ChangeLobbySector(ELobbySectorType.LoopBG);
        Screens.HidePopupUI(PopupUIType.ArenaMatchingUI);
        return true;
    }

    // ---- A room has been found

    static void ResPvPMatchingComplete(TCPPVPMatchingCompleteResponse room)
    {
        TakeRoom(room.RoomNumber, room.UdpPort, room.Pvptype, room.Team, room.StartposIndex, room.MyStatusInfo);
        JoinRoom();
    }

    /// <summary>Goes to another server, which has the room. The login there goes on with it.</summary>
    static void ResPvpServerChange(TCPPvpServerChangeResponse room)
    {
        Now.PVP_MatchingState = MatchingState.ServerChange;
        Session.PVPGame.TcpClose();
        Session.PVPGame.UDPClose();
        TakeRoom(room.RoomNumber, room.UdpPort, room.Pvptype, room.Team, room.StartposIndex, room.MyStatusInfo);
        BaseTCPNet.ConnectGameServer(room.ServerPort, room.ServerDns, room.ServerKey);
    }

    static void TakeRoom(int number, int udpPort, int type, PVP_TEAM team, int place, OvrinCommon.StatusInfo? stats)
    {
        Screens.GetPopupTitleInfoUI()?.HideBackButton();
        Match.PVPRoomNumber = number;
        Match.eBattleType = (BattleType)type;
        Match.MyArenaTeam = team;
        Match.MyPositionIdx = place;
        Match.PVPArenaUDPPortNumber = udpPort;
        ClientNet.GameServerUDPPort = udpPort;
        Match.UpdateStatusInfo(stats);
        Match.UpdateMyPvPLoading();
        MyHero.SyncPvpInfo.DailyPlayCount++;
        BaseTCPNet.m_TcpReqState = BaseTCPNet.TcpReqState.None;
    }

    static void JoinRoom()
    {
        var type = MyHero.currentBattleType;
        Now.PVP_MatchingState = MatchingState.Matching;
        TCPPVPRequest.OpenUdp();
        if (HeroData.TicketOf(type) is not MoneyType.NONE and var ticket)
            Now.SetRemainStart(ticket, false);
        VezNetworkManger.TCP_PVP?.ReqTcPvpRoomJoin(Match.PVPRoomNumber, type);
    }

    static void ResPvPRoomJoin(TCPPvpRoomJoinResponse reply)
    {
        Match.UpdateArenaPvPOtherHeroList(reply.Otherinfo);
        if (!Match.IsMatchingComplete())
            return;
        Bus?.OnChangeMatchingState();
        foreach (var hero in Match.Members)
        {
            Bus?.CreateMatchingPlayer(hero);
            if (MyHero.currentBattleType == BattleType.SYNC_DUEL)
                Match.SyncDuelHeroInfo = hero;
        }
        Bus?.OnWaitForCreateCharacter();
        Unlock();
    }
}
