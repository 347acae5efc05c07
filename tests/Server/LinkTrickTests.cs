using System.Net.Sockets;
using Game.Net.Link;
using Google.Protobuf;
using Ovrin2Protocol;
using OvrinProtocol;
using Protocol;
using Protocol.Packets;
using Rules.Tables;
using Server.Deeds;
using Server.Login;
using Server.MadeUp;

namespace Server.Tests;

/// <summary>What somebody can do to others on the links who has no game, but its wire.</summary>
public sealed class LinkTrickTests : IDisposable
{
    const int Boss = 11;

    readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    /// <summary>On the play link.</summary>
    sealed class Fellow : IDisposable
    {
        readonly Session session = new(E_SessionType.GameServer);

        public Fellow(TestServer server, Player player)
        {
            server.Act(player, call =>
            {
                Levels.RiseTo(call, 30);
                Outfitter.SetStory(call, 15);
            });
            session.TCPConnect("127.0.0.1", server.Now.Play.Address.Port);
            Assert.Equal(ChunkType.TcpConnected, Next().Type);
            var user = player.Login.UserInfo;
            Entity = Ask<TCPPVPLoginResponse>(MsgID.MsgTcppvplogin, new TCPPVPLoginRequest
            {
                UserIdx = user.UserIdx, SessionId = user.SessionId,
            }).Entity;
        }

        public uint Entity { get; }

        public void Say(MsgID id, IMessage message) => session.TcpSend(id, message);

        public T Ask<T>(MsgID id, IMessage message) where T : IMessage<T>, new()
        {
            Say(id, message);
            return Hear<T>(id);
        }

        /// <summary>The next of a kind. What else comes is passed over.</summary>
        public T Hear<T>(MsgID id) where T : IMessage<T>, new()
        {
            Chunk chunk;
            do
            {
                chunk = Next();
                Assert.NotEqual(ChunkType.TcpClosed, chunk.Type);
            }
            while (chunk.Id != id);
            return Wire.Parse<T>(chunk.Response!.Data);
        }

        public bool IsSentAway => Next().Type == ChunkType.TcpClosed;

        Chunk Next()
        {
            Chunk chunk = default;
            Assert.True(SpinWait.SpinUntil(() => session.GetChunk(out chunk), TimeSpan.FromSeconds(10)), "nothing comes");
            return chunk;
        }

        public void Dispose() => session.TcpClose();
    }

    /// <summary>Two who are about to face the world boss together.</summary>
    (Fellow Rogue, Fellow Victim, TCPPvpJoinPartyRequest Party) Gather()
    {
        var rogue = new Fellow(server, server.Enter("Rogue"));
        var victim = new Fellow(server, server.Enter("Victim"));
        var party = new TCPPvpJoinPartyRequest
        {
            WorldbossTemplateId = Boss,
            PartyId = rogue.Ask<TCPPvpCreatePartyResponse>(MsgID.MsgTcppvpCreateParty,
                new TCPPvpCreatePartyRequest { WorldbossTemplateId = Boss }).PartyId,
        };
        rogue.Say(MsgID.MsgTcppvpAllowParticipateParty, new TCPPvpAllowParticipatePartyRequest { AllowParticipate = true });
        rogue.Hear<TCPPvpAllowParticipatePartyResponse>(MsgID.MsgTcppvpAllowParticipateParty);
        victim.Ask<TCPPvpJoinPartyResponse>(MsgID.MsgTcppvpJoinParty, party);
        return (rogue, victim, party);
    }

    /// <summary>Who can't take all that is sent to him is hung up on, and has lost.</summary>
    [Fact]
    public void Of_a_flood_little_reaches_others()
    {
        var (rogue, victim, party) = Gather();
        using (rogue)
        using (victim)
        {
            for (var i = 0; i < 3000; i++)
                rogue.Say(MsgID.MsgTcppvpJoinParty, party);
            for (var i = 0; i < 10; i++)
            {
                Thread.Sleep(100); // he may say something again
                rogue.Say(MsgID.MsgTcppvpLeaveParty, new TCPPvpLeavePartyRequest());
            }

            var heard = 0;
            while (victim.Hear<TCPPvpJoinPartyResponse>(MsgID.MsgTcppvpJoinParty).Otherinfo[0].HeroNickname != "Victim")
                heard++;
            Assert.InRange(heard, 1, 1000);
        }
    }

    [Fact]
    public void Nobody_moves_another_ones_hero()
    {
        var (rogue, victim, _) = Gather();
        using (rogue)
        using (victim)
        {
            var seen = rogue.Hear<TCPPvpJoinPartyResponse>(MsgID.MsgTcppvpJoinParty).Otherinfo.Select(one => one.Entity);
            var port = rogue.Ask<TCPPvpStartWorldBossResponse>(MsgID.MsgTcppvpStartWorldBoss, new TCPPvpStartWorldBossRequest()).UdpPort;
            foreach (var entity in seen.Append(rogue.Entity + 1))
                Assert.False(IsHeard(entity, port) && entity != rogue.Entity);

            Assert.True(IsHeard(victim.Entity, port));
        }
    }

    /// <summary>Whether the server acknowledges a login on the side channel from a new address.</summary>
    static bool IsHeard(uint entity, int port)
    {
        using var side = new UdpClient("127.0.0.1", port) { Client = { ReceiveTimeout = 500 } };
        side.Send(new Packet(MsgID.MsgUdppvplogin, new UDPPVPLoginRequest { Entity = entity }.ToByteString(), entity, Number: 1).ToBytes());
        try
        {
            return side.Client.Receive(new byte[100]) > 0;
        }
        catch (SocketException)
        {
            return false;
        }
    }

    /// <summary>
    /// Or one ticket would pay for as many fights as there are links, and a player's heroes would beat each other.
    /// </summary>
    [Fact]
    public void A_player_has_one_link_and_only_while_his_session_lasts()
    {
        var player = server.Enter("Sina");
        using var first = new Fellow(server, player);
        using var second = new Fellow(server, player);
        Assert.True(first.IsSentAway);

        server.Act(player, call => Heroes.Add(call, CharacterConstant.RAI, "Rai"));
        using var third = new Fellow(server, player);
        Assert.True(second.IsSentAway);

        _ = new Player(player.Port, player.PlatformId);
        Assert.True(third.IsSentAway);
    }

    [Fact]
    public void One_chat_link_is_one_person()
    {
        var first = server.Enter("First");
        var second = server.Enter("Second");
        using (var rogue = new Chatter(first))
        {
            foreach (var player in (Player[])[second, first, second])
                rogue.Say(MsgID.MsgTcpchattingLogin, new TCPChattingLoginRequest
                {
                    UserId = player.Login.UserInfo.UserIdx, SessionId = player.Login.UserInfo.SessionId,
                });
            for (var i = 0; i < 3; i++)
                Assert.Equal(1, rogue.Hear<TCPChattingLoginResponse>(MsgID.MsgTcpchattingLogin).Persons);
        }
        Assert.True(SpinWait.SpinUntil(() => server.Now.Chat.Guests == 0, TimeSpan.FromSeconds(5)));
        using var other = new Chatter(server.Enter("Other"));
        Assert.Equal(1, Wire.Parse<TCPChattingLoginResponse>(other.Login.Response!.Data).Persons);
    }

    [Fact]
    public void Who_has_signed_in_anew_speaks_on_no_old_link()
    {
        using var listener = new Chatter(server.Enter("Sina"));
        var player = server.Enter("Rai");
        using var thief = new Chatter(player);
        using var owner = new Chatter(player);
        _ = new Player(player.Port, player.PlatformId);
        thief.Say(MsgID.MsgPublicChatting, new PublicChatting { Message = "Give me your gold" });
        Thread.Sleep(300);

        listener.Say(MsgID.MsgPublicChatting, new PublicChatting { Message = "Hello" });
        Assert.Equal("Hello", listener.Hear<PublicChatting>(MsgID.MsgPublicChatting).Message);
    }
}
