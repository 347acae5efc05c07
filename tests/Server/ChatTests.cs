using System.Net;
using System.Net.Sockets;
using Game.App;
using Game.Net.Link;
using Google.Protobuf;
using Ovrin2Protocol;
using OvrinProtocol;
using Protocol.Packets;
using Server.Links;

namespace Server.Tests;

public sealed class ChatTests
{
    [Fact]
    public void Two_players_talk()
    {
        using var server = new TestServer();
        using var sina = new Chatter(server.Enter("Sina"));
        using var rai = new Chatter(server.Enter("Rai"));

        // Whoever she says she is, the server knows better.
        sina.Say(MsgID.MsgPublicChatting, new PublicChatting { Message = "Anybody here?", SenderNickname = "Rai" });
        foreach (var player in new[] { sina, rai })
        {
            var line = player.Hear<PublicChatting>(MsgID.MsgPublicChatting);
            Assert.Equal(("Sina", "Anybody here?"), (line.SenderNickname, line.Message));
        }

        rai.Say(MsgID.MsgPrivateChatting, new PrivateChattingRequest { TargetName = "Sina", Message = "Me." });
        foreach (var player in new[] { sina, rai })
        {
            var line = player.Hear<PrivateChattingResponse>(MsgID.MsgPrivateChatting);
            Assert.Equal(("Rai", "Sina", "Me."), (line.SenderName, line.TargetName, line.Message));
        }

        rai.Say(MsgID.MsgPrivateChatting, new PrivateChattingRequest { TargetName = "Tooth", Message = "You?" });
        Assert.Equal("Tooth",
            rai.Hear<PrivateChattingResponse>(MsgID.MsgPrivateChatting, ErrorCode.TcpErrorPrivateChatNotExist).TargetName);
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

    [Fact]
    public void Who_deletes_his_account_is_not_told_that_he_plays_elsewhere()
    {
        using var server = new TestServer();
        var player = server.Enter("Sina");
        using var chat = new Chatter(player);
        player.Ask<LeaveGameResponse>(MsgID.MsgLeaveGame, new LeaveGameRequest());
        chat.Say(MsgID.MsgPublicChatting, new PublicChatting { Message = "Farewell" });

        Assert.Equal("Farewell", chat.Hear<PublicChatting>(MsgID.MsgPublicChatting).Message);
    }

    [Fact]
    public void A_flood_and_an_endless_line_reach_nobody()
    {
        using var server = new TestServer();
        using var sina = new Chatter(server.Enter("Sina"));
        var rai = server.Enter("Rai").Login.UserInfo;
        using (var flood = new TcpClient("127.0.0.1", server.Now.Chat.Address.Port))
        {
            var stream = flood.GetStream();
            void Send(MsgID id, Google.Protobuf.IMessage message) =>
                flood.Client.Send(new Packet(id, Google.Protobuf.MessageExtensions.ToByteString(message)).ToBytes());
            Send(MsgID.MsgTcpchattingLogin, new TCPChattingLoginRequest { UserId = rai.UserIdx, SessionId = rai.SessionId });
            Send(MsgID.MsgPublicChatting, new PublicChatting { Message = new('a', 65_512) });
            for (var i = 0; i < 2500; i++)
                Send(MsgID.MsgPublicChatting, new PublicChatting { Message = "Buy gold" });
            flood.Client.Shutdown(SocketShutdown.Send);
            stream.CopyTo(Stream.Null); // until the server is through with it
        }

        sina.Say(MsgID.MsgPublicChatting, new PublicChatting { Message = "Still here" });
        var heard = new List<string>();
        while (sina.Hear<PublicChatting>(MsgID.MsgPublicChatting) is { SenderNickname: not "Sina" } line)
            heard.Add(line.Message);
        Assert.InRange(heard.Count, 1, 200);
        Assert.DoesNotContain(heard, line => line.Length > 1000);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task Only_who_has_pinged_and_falls_silent_is_hung_up_on(bool pings)
    {
        using var line = new Line();
        var connection = new Peer(line.Server) { LongestSilence = TimeSpan.FromSeconds(0.2) }.Listen(_ => { }, default);
        line.Client.GetStream()
            .Write(new Packet(pings ? MsgID.MsgTcpping : MsgID.MsgPublicChatting, ByteString.Empty).ToBytes());

        await Task.WhenAny(connection, Task.Delay(TimeSpan.FromSeconds(pings ? 10 : 1)));
        Assert.Equal(pings, connection.IsCompleted);
    }

    /// <summary>A connection that the test holds at both ends.</summary>
    sealed class Line : IDisposable
    {
        public readonly TcpClient Client;
        public readonly Socket Server;

        public Line()
        {
            using var listener = new TcpListener(IPAddress.Loopback, 0);
            listener.Start();
            Client = new("127.0.0.1", ((IPEndPoint)listener.LocalEndpoint).Port);
            Server = listener.AcceptSocket();
        }

        public void Dispose()
        {
            Client.Dispose();
            Server.Dispose();
        }
    }

    [Fact]
    public async Task Who_takes_nothing_any_more_is_hung_up_on()
    {
        using var line = new Line();
        var peer = new Peer(line.Server) { Patience = TimeSpan.FromSeconds(0.2) };
        var connection = peer.Listen(_ => { }, default);
        for (var i = 0; i < 900; i++)
            peer.Send(MsgID.MsgPublicChatting, new PublicChatting { Message = new('!', 60_000) });

        Assert.Same(connection, await Task.WhenAny(connection, Task.Delay(TimeSpan.FromSeconds(10))));
        await Assert.ThrowsAsync<TimeoutException>(() => connection);
    }

    /// <summary>The game's own chat, against a player elsewhere.</summary>
    [Fact]
    public void The_game_shows_what_is_said_and_comes_back_by_itself()
    {
        using var server = new TestServer();
        using var game = new GameClient(server);
        var player = server.Enter("Sina");
        GameClient.LogIn(player);
        var chat = player.Login.ChattingServerConnectionList[player.Login.ServerKey];
        BaseTCPNet.ConnectChatServer(chat.ServerPort, chat.ServerDns);
        Talk("Hello");

        server.StartAgain();
        game.Play(() => !Session.Chatting.TCPConnected);
        Talk("Where were we?");

        void Talk(string line)
        {
            using var rai = new Chatter(server.Enter("Rai"));
            // Whoever has just come in may miss the first words.
            game.Play(() =>
            {
                VezNetworkManger.TCPChatting!.ReqChatting_Public(line);
                return VezDataManager.NetData.GetChattingLog().Any(l => (l.sendNickName, l.message) == ("Sina", line));
            });
            Assert.Equal(line, rai.Hear<PublicChatting>(MsgID.MsgPublicChatting).Message);
        }
    }
}
