using System.Net;
using System.Net.Sockets;
using System.Threading.Channels;
using OvrinProtocol;
using Protocol;
using Protocol.Packets;

namespace Playthrough.Tests;

/// <summary>
/// Stands before the play server, with its ports on another address. It can delay all, and lose every tenth datagram.
/// </summary>
sealed class BadLine : IDisposable
{
    public const string Host = "127.0.0.2";

    static readonly TimeSpan delay = TimeSpan.FromMilliseconds(150);

    readonly CancellationTokenSource stop = new();
    readonly TcpListener listener;
    int sidePort;
    int lost;

    public BadLine(int port)
    {
        listener = new(IPAddress.Parse(Host), port);
        listener.Start();
        _ = Task.Run(() => PassStream(port));
    }

    /// <summary>All is late, and every tenth datagram vanishes.</summary>
    public bool IsBad { get; set; }

    /// <summary>Whatever is sent vanishes, and nobody hangs up.</summary>
    public bool IsDead { get; set; }

    /// <summary>How many datagrams have vanished.</summary>
    public int Lost => lost;

    public void Dispose()
    {
        stop.Cancel();
        listener.Dispose();
    }

    async Task PassStream(int port)
    {
        using var game = await listener.AcceptSocketAsync(stop.Token);
        using var server = new Socket(SocketType.Stream, ProtocolType.Tcp);
        game.NoDelay = true;
        server.NoDelay = true;
        await server.ConnectAsync(IPAddress.Loopback, port);
        await Task.WhenAny(Pass(game, server), Pass(server, game));

        async Task Pass(Socket from, Socket to)
        {
            var send = Late(bytes => to.Send(bytes));
            await foreach (var packet in PacketStream.Read(from, stop.Token))
            {
                if (packet.Id == MsgID.MsgTcppvpmatchingComplete && sidePort == 0)
                {
                    sidePort = Wire.Parse<TCPPVPMatchingCompleteResponse>(packet.ToResponse().Data).UdpPort;
                    _ = PassDatagrams(sidePort);
                }
                if (!IsDead)
                    send(packet.ToBytes());
            }
        }
    }

    async Task PassDatagrams(int port)
    {
        using var near = new UdpClient(new IPEndPoint(IPAddress.Parse(Host), port));
        using var far = new UdpClient("127.0.0.1", port);
        IPEndPoint? game = null;
        await Task.WhenAny(Pass(near, Late(bytes => far.Send(bytes))), Pass(far, Late(bytes => near.Send(bytes, game))));

        async Task Pass(UdpClient from, Action<byte[]> send)
        {
            var luck = new Random(1);
            while (true)
            {
                var datagram = await from.ReceiveAsync(stop.Token);
                if (from == near)
                    game = datagram.RemoteEndPoint;
                if (IsDead || IsBad && luck.Next(10) == 0)
                    Interlocked.Increment(ref lost);
                else
                    send(datagram.Buffer);
            }
        }
    }

    /// <summary>What is sent by the answer arrives as late as the line is, and in order.</summary>
    Action<byte[]> Late(Action<byte[]> send)
    {
        var queue = Channel.CreateUnbounded<(DateTime Due, byte[] Bytes)>();
        _ = Task.Run(async () =>
        {
            await foreach (var (due, bytes) in queue.Reader.ReadAllAsync(stop.Token))
            {
                if (due - DateTime.UtcNow is { Ticks: > 0 } wait)
                    await Task.Delay(wait);
                send(bytes);
            }
        });
        return bytes => queue.Writer.TryWrite((DateTime.UtcNow + (IsBad ? delay : default), bytes));
    }
}
