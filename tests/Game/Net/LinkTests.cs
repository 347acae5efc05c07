using System.Net;
using System.Net.Sockets;
using Game.Net.Link;
using Google.Protobuf;
using OvrinProtocol;
using Protocol.Packets;

namespace Game.Tests.Net;

public sealed class LinkTests : IDisposable
{
    readonly NetworkSettings before = NetworkSettings.Current;

    public LinkTests() => NetworkSettings.Current = new("00", 0x5a);

    public void Dispose() => NetworkSettings.Current = before;

    const string Ping = "31750000 00000000 05000000 34120000 00000000 525d4ab25d";
    const string Answer = "31750000 00000000 07000000 34120000 00000000 42597859 52b25d";

    static byte[] Hex(string digits) => Convert.FromHexString(digits.Replace(" ", ""));

    [Fact]
    public void A_packet_has_the_bytes_that_servers_expect() => Assert.Equal(
        Hex(Ping), new Packet(MsgID.MsgTcpping, new PingRequest { Entity = 7, PingValue = 1000 }.ToByteString()).ToBytes());

    /// <summary>However the stream is cut, the same packets come out of it, in their order.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(19)]
    [InlineData(33)]
    [InlineData(1000)]
    public void Packets_are_found_in_any_pieces_of_a_stream(int piece)
    {
        byte[] stream = [.. Hex(Answer), .. Hex(Ping), .. Hex(Answer)];
        var found = new List<Packet>();
        var held = new List<byte>();
        foreach (var bytes in stream.Chunk(piece))
        {
            held.AddRange(bytes);
            while (Packet.TryRead(held.ToArray(), out var packet, out var size))
            {
                found.Add(packet);
                held.RemoveRange(0, size);
            }
        }

        Assert.Equal([7, 5, 7], found.Select(p => p.Body.Length));
        Assert.Equal(1000, PingResponse.Parser.ParseFrom(found[2].ToResponse().Data).PingValue);
        Assert.Empty(held);
    }

    [Theory]
    [InlineData("31750000 00000000 edff0000 34120000 00000000")] // 65,517 bytes
    [InlineData("31750000 00000000 ffffffff 34120000 00000000")]
    public void No_packet_is_longer_than_a_link_can_hold(string head) =>
        Assert.Throws<InvalidDataException>(() => Packet.TryRead(Hex(head), out _, out _));

    static Chunk Next(Session session, TimeSpan? patience = null)
    {
        Chunk chunk = default;
        var hasReport = SpinWait.SpinUntil(() => session.GetChunk(out chunk), patience ?? TimeSpan.FromSeconds(10));
        Assert.True(hasReport, "the link reports nothing");
        return chunk;
    }

    [Fact]
    public void A_link_reports_all_that_happens_in_its_order()
    {
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        var session = new Session(E_SessionType.ChattingServer);
        session.TCPConnect("127.0.0.1", ((IPEndPoint)server.LocalEndpoint).Port);
        using var peer = server.AcceptSocket();
        Assert.Equal(ChunkType.TcpConnected, Next(session).Type);

        // Answers to pings are the link's own.
        peer.Send([.. Hex(Answer), .. Reply(MsgID.MsgKick), .. Reply(MsgID.MsgGuildLeave)]);
        Assert.Equal(MsgID.MsgKick, Next(session).Id);
        Assert.Equal(MsgID.MsgGuildLeave, Next(session).Id);

        peer.Send(Hex("31750000 00000000 ffffffff 34120000 00000000"));
        Assert.Equal(ChunkType.TcpClosed, Next(session).Type);
        Assert.False(session.TCPConnected);
    }

    [Fact]
    public void A_server_that_never_stops_talking_has_to_wait()
    {
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        var session = new Session(E_SessionType.GameServer);
        session.TCPConnect("127.0.0.1", ((IPEndPoint)server.LocalEndpoint).Port);
        using var peer = server.AcceptSocket();
        peer.SendTimeout = 500;
        var words = new OvrinPVPResponse { ErrorString = new('a', 60_000) };
        var line = new Packet(MsgID.MsgPublicChatting, words.ToByteString()).ToBytes();

        Assert.Throws<SocketException>(() =>
        {
            for (var i = 0; i < 5000; i++) // 300 MB
                peer.Send(line);
        });
        session.TcpClose();
    }

    /// <summary>Also while the server talks all the time.</summary>
    [Fact]
    public void Who_says_goodbye_and_hangs_up_is_heard()
    {
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        for (var i = 0; i < 60; i++)
        {
            var session = new Session(E_SessionType.GameServer);
            session.TCPConnect("127.0.0.1", ((IPEndPoint)server.LocalEndpoint).Port);
            using var peer = server.AcceptSocket();
            Assert.Equal(ChunkType.TcpConnected, Next(session).Type);
            for (var talk = 0; talk < 20; talk++)
                peer.Send(Reply(MsgID.MsgTcppvproomMove));
            session.TcpSend(MsgID.MsgTcppvplogOut, new TCPPVPLogOutRequest { Entity = 7 });
            session.TcpClose();

            var heard = PacketStream.Read(peer, default).ToBlockingEnumerable();
            Assert.Equal([MsgID.MsgTcppvplogOut], heard.Select(packet => packet.Id));
        }
    }

    [Fact]
    public void A_server_that_is_not_there_is_reported()
    {
        var free = new TcpListener(IPAddress.Loopback, 0);
        free.Start();
        var port = ((IPEndPoint)free.LocalEndpoint).Port;
        free.Stop();
        var session = new Session(E_SessionType.ChattingServer);
        session.TCPConnect("127.0.0.1", port);

        Assert.Equal(ChunkType.ConnectionRefused, Next(session).Type);
    }

    [Fact]
    public void Datagrams_come_again_until_they_are_acknowledged()
    {
        using var server = new UdpClient(new IPEndPoint(IPAddress.Loopback, 0)) { Client = { ReceiveTimeout = 20_000 } };
        var session = new Session(E_SessionType.GameServer);
        session.UdpConnect("127.0.0.1", ((IPEndPoint)server.Client.LocalEndPoint!).Port);
        session.StartReliableUdp();
        session.UdpSend(MsgID.MsgUdppvplogin, new UDPPVPLoginRequest { Entity = 3 }, entity: 3);
        session.UdpSend(MsgID.MsgUdppvproomMove, new PVPRoomMove(), entity: 3);

        var from = new IPEndPoint(IPAddress.Any, 0);
        var times = new Dictionary<uint, int>();
        while (times.Count < 2 || times.Values.Min() < 3)
        {
            Assert.True(Packet.TryRead(server.Receive(ref from), out var packet, out _));
            times[packet.Number] = times.GetValueOrDefault(packet.Number) + 1;
            if (packet.Number == 1 && times[1] == 3)
                server.Send(new Packet(MsgID.MsgUdpAck, ByteString.Empty, Number: 1).ToBytes(), from);
        }
        server.Send([1, 2, 3], from); // makes no sense, and ends nothing
        server.Send(Reply(MsgID.MsgTcppvphit), from);

        Assert.Equal([1u, 2u], times.Keys.Order());
        var chunk = Next(session);
        Assert.Equal((ChunkType.UdpReceived, MsgID.MsgTcppvphit), (chunk.Type, chunk.Id));
        session.UDPClose();
    }

    static byte[] Reply(MsgID id) => new Packet(id, new OvrinPVPResponse().ToByteString()).ToBytes();
}
