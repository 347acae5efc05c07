using OvrinProtocol;

namespace Game.Net.Link;

/// <summary>The play link: matches against other players, and parties against the world boss.</summary>
public sealed partial class TCPPVPRequest : BaseTCPNet
{
    protected override void OnPhysicsStep() => ChunkDispatch.TakeAll(Session.PVPGame);

    /// <summary>The player no longer wants the match that is being looked for.</summary>
    public void ReqTcpPvpMatchCancel() => Session.PVPGame.TcpSend(MsgID.MsgTcppvpmatchCancel, new TCPPVPMatchCancelRequest());

    public void ReqChatting_Party(string str) => Session.PVPGame.TcpSend(MsgID.MsgTcppvpPartyChatting, new PublicChatting { Message = str });

    protected override void OnQuit()
    {
        Session.PVPGame.TcpClose();
        Session.PVPGame.UDPClose();
    }
}
