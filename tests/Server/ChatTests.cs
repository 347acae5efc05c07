using Game.Net.Link;
using Google.Protobuf;
using OvrinProtocol;
using Ovrin2Protocol;
using Protocol;

namespace Server.Tests;

public sealed class ChatTests
{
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

    [Fact]
    public void Two_players_talk()
    {
        using var server = new TestServer();
        using var sina = new Chatter(server.Enter("Sina"));
        using var rai = new Chatter(server.Enter("Rai"));

        // Whoever she says she is, the server knows better.
        sina.Say(MsgID.MsgPublicChatting, new PublicChatting { Message = "Anybody here?", SenderNickname = "Rai" });
        foreach (var player in new[] { sina, rai })
            Assert.Equal(("Sina", "Anybody here?"), player.Hear<PublicChatting>(MsgID.MsgPublicChatting) is var line ? (line.SenderNickname, line.Message) : default);

        rai.Say(MsgID.MsgPrivateChatting, new PrivateChattingRequest { TargetName = "Sina", Message = "Me." });
        foreach (var player in new[] { sina, rai })
            Assert.Equal(("Rai", "Sina", "Me."), player.Hear<PrivateChattingResponse>(MsgID.MsgPrivateChatting) is var line ? (line.SenderName, line.TargetName, line.Message) : default);

        rai.Say(MsgID.MsgPrivateChatting, new PrivateChattingRequest { TargetName = "Tooth", Message = "You?" });
        Assert.Equal("Tooth", rai.Hear<PrivateChattingResponse>(MsgID.MsgPrivateChatting, ErrorCode.TcpErrorPrivateChatNotExist).TargetName);
    }

    [Fact]
    public void Lines_stay_in_their_channel()
    {
        using var server = new TestServer();
        using var sina = new Chatter(server.Enter("Sina"));
        using var rai = new Chatter(server.Enter("Rai"));
        foreach (var (channel, result) in new[]
        {
            (1, ErrorCode.TcpErrorChannelSame), (11, ErrorCode.TcpErrorChatMax), (5, ErrorCode.Ok),
        })
        {
            sina.Say(MsgID.MsgChattingChannelChange, new ChattingChannelChange { ChangeChannel = channel });
            Assert.Equal(channel, sina.Hear<ChattingChannelChange>(MsgID.MsgChattingChannelChange, result).ChangeChannel);
        }

        sina.Say(MsgID.MsgPublicChatting, new PublicChatting { Message = "Alone" });
        rai.Say(MsgID.MsgPublicChatting, new PublicChatting { Message = "Alone, too" });

        Assert.Equal("Alone, too", rai.Hear<PublicChatting>(MsgID.MsgPublicChatting).Message);
    }

    [Fact]
    public void A_player_who_comes_in_elsewhere_leaves_the_chat()
    {
        using var server = new TestServer();
        var player = server.Enter("Sina");
        using var first = new Chatter(player);
        using var second = new Chatter(new(player.Port, player.PlatformId));

        Assert.Equal(MsgID.MsgTcppvpduplicatedLogin, first.Next().Id);
        Assert.Equal(ChunkType.TcpClosed, first.Next().Type);
        using var stranger = new Chatter(player); // its session is over
        Assert.Equal(ErrorCode.TcpErrorWebRequest, stranger.Login.Response!.ErrorCode);
    }
}
