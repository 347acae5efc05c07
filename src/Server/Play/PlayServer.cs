using System.Net;
using System.Net.Sockets;
using OvrinProtocol;
using Protocol;
using Server.Accounts;
using Server.Links;

namespace Server.Play;

/// <summary>Lets players in who want to fight each other, and tells them that no match is ready.</summary>
sealed class PlayServer : IDisposable
{
    /// <summary>Tells this server from others. There is only this one.</summary>
    public const ulong Key = 1;

    readonly AccountStore accounts;
    readonly CancellationToken stop;
    readonly Listener listener;
    uint lastEntity;

    public PlayServer(AccountStore accounts, int port, CancellationToken stop)
    {
        (this.accounts, this.stop) = (accounts, stop);
        listener = new(port, Serve, stop);
    }

    public IPEndPoint Address => listener.Address;
    public int Guests => listener.Guests;

    public void Dispose() => listener.Dispose();

    Task Serve(Socket socket)
    {
        var peer = new Peer(socket);
        return peer.Listen(packet =>
        {
            if (packet.Id == MsgID.MsgTcppvplogin)
                Enter(peer, Wire.Parse<TCPPVPLoginRequest>(packet.Body));
            else if (Messages.Link.GetValueOrDefault(packet.Id) is { Request: not null, Handler: not null })
                peer.Send(packet.Id, code: ErrorCode.TcpErrorMatchNotReady);
        }, stop);
    }

    void Enter(Peer peer, TCPPVPLoginRequest request)
    {
        if (accounts.HeroIn(request.UserIdx, request.SessionId) == null)
            peer.Send(MsgID.MsgTcppvplogin, code: ErrorCode.TcpErrorWebRequest); // the client starts anew
        else
            peer.Send(MsgID.MsgTcppvplogin, new TCPPVPLoginResponse
            {
                Entity = Interlocked.Increment(ref lastEntity),
                SessionId = request.SessionId,
            });
    }
}
