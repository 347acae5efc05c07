using Game.Net.Link;
using Google.Protobuf;
using Ovrin2Protocol;
using OvrinProtocol;
using Protocol;

namespace Server.Tests;

/// <summary>A player's chat link, which is logged in.</summary>
sealed class Chatter : IDisposable
{
    readonly Session session = new(E_SessionType.ChattingServer);

    public Chatter(Player player)
    {
        var server = player.Login.ChattingServerConnectionList[player.Login.ServerKey];
        session.TCPConnect(server.ServerDns, server.ServerPort);
        Assert.Equal(ChunkType.TcpConnected, Next().Type);
        session.TcpSend(MsgID.MsgTcpchattingLogin, new TCPChattingLoginRequest
        {
            UserId = player.Login.UserInfo.UserIdx,
            SessionId = player.Login.UserInfo.SessionId,
        });
        Login = Next();
    }

    public Chunk Login { get; }

    public void Say(MsgID id, IMessage message) => session.TcpSend(id, message);

    public T Hear<T>(MsgID id, ErrorCode code = ErrorCode.Ok) where T : IMessage<T>, new()
    {
        var chunk = Next();
        Assert.Equal((id, code), (chunk.Id, chunk.Response?.ErrorCode));
        return Wire.Parse<T>(chunk.Response!.Data);
    }

    public Chunk Next()
    {
        Chunk chunk = default;
        Assert.True(SpinWait.SpinUntil(() => session.GetChunk(out chunk), TimeSpan.FromSeconds(10)), "nothing comes");
        return chunk;
    }

    public void Dispose() => session.TcpClose();
}
