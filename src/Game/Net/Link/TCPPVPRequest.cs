using Game.App;
using Google.Protobuf;
using OvrinProtocol;
using Rules.Tables;

namespace Game.Net.Link;

/// <summary>The play link: matches against other players, and parties against the world boss.</summary>
public sealed partial class TCPPVPRequest : BaseTCPNet
{
    protected override void OnPhysicsStep() => ChunkDispatch.TakeAll(Session.PVPGame);

    public void ReqTCPPVPMatching(int iBattleType) =>
        Ask(MsgID.MsgTcppvpmatching, new TCPPVPMatchingRequest { Pvptype = iBattleType });

    /// <summary>Tells that the player no longer wants the match that is being looked for.</summary>
    public void ReqTcpPvpMatchCancel() => Ask(MsgID.MsgTcppvpmatchCancel, new TCPPVPMatchCancelRequest());

    static void Ask(MsgID id, IMessage request)
    {
        Bus?.LockUI(Session.PVPGame.TCPConnected, true, true, false);
        Session.PVPGame.TcpSend(id, request);
    }

    public void ReqTcPvpRoomJoin(int iPvPRoomNumber, BattleType ePvPType) =>
        Session.PVPGame.TcpSend(MsgID.MsgTcppvpRoomJoin,
            new TCPPvpRoomJoinRequest { RoomNumber = iPvPRoomNumber, Pvptype = (int)ePvPType });

    /// <summary>Tells that all who take part stand in the lobby.</summary>
    public void ReqTcpPVPMatchingResorceLoadEnd(BattleType ePvPType) =>
        Session.PVPGame.TcpSend(MsgID.MsgTcppvpmatchingResorceLoadEnd, new TCPPVPMatchingResorceLoadEnd
        {
            RoomNumber = VezDataManager.ArenaPVPData.PVPRoomNumber,
            Pvptype = (int)ePvPType,
        });

    public void ReqTcpPvpLoading(int LoadingPercent, bool LoadingComplete) =>
        Session.PVPGame.TcpSend(MsgID.MsgTcppvpmatchLoading, new TCPPVPMatchLoadingRequest
        {
            Entity = CurrentEntity,
            LoadingPercent = LoadingPercent,
            LoadingComplete = LoadingComplete,
        });

    /// <summary>Gives the match up.</summary>
    public void ReqTcpPVPRoomOut()
    {
        var match = VezDataManager.ArenaPVPData;
        m_TcpReqState = TcpReqState.RoomOut;
        Session.PVPGame.TcpSend(MsgID.MsgTcppvpgameRoomOut, new TCPPVPGameRoomOutRequest
        {
            Entity = match.PVPEntity,
            RoomNumber = match.PVPRoomNumber,
            SzSessionId = VezDataManager.User.session_id,
        });
    }

    public void ReqTCPPVPLogOut()
    {
        Now.IsPvPLogin = false;
        Now.EndMatch();
        Session.PVPGame.TcpSend(MsgID.MsgTcppvplogOut, new TCPPVPLogOutRequest
        {
            Entity = CurrentEntity,
            SessionId = VezDataManager.User.session_id,
        });
    }

    public void ReqIOSPendingDelay(bool bOn) =>
        Session.PVPGame.TcpSend(MsgID.MsgIospendingDelay, new IOSPendingDelayRequest { BOn = bOn });

    /// <summary>Says goodbye, and hangs up. What was asked is never answered, so nobody waits for it any more.</summary>
    public static void Leave()
    {
        VezNetworkManger.TCP_PVP?.ReqTCPPVPLogOut();
        Session.PVPGame.TcpClose();
        Session.PVPGame.UDPClose();
        Response.Unlock();
    }

    /// <summary>Opens the side channel, and says on it who is there.</summary>
    public static void OpenUdp()
    {
        UDPConnect();
        Session.PVPGame.StartReliableUdp();
        Session.PVPGame.UdpSend(MsgID.MsgUdppvplogin, new UDPPVPLoginRequest { Entity = CurrentEntity }, CurrentEntity);
    }

    public void ReqChatting_Party(string str) =>
        Session.PVPGame.TcpSend(MsgID.MsgTcppvpPartyChatting, new PublicChatting { Message = str });

    protected override void OnQuit()
    {
        Session.PVPGame.TcpClose();
        Session.PVPGame.UDPClose();
    }
}
