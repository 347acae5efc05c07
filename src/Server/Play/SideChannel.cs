using System.Net;
using System.Net.Sockets;
using Google.Protobuf;
using OvrinProtocol;
using Protocol.Packets;

namespace Server.Play;

/// <summary>The datagrams of all rooms. What it sends may be lost, and is not sent again.</summary>
sealed class SideChannel : IDisposable
{
    readonly Socket socket = new(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);

    public SideChannel(Action<Packet, IPEndPoint> take, CancellationToken stop)
    {
        socket.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        Port = ((IPEndPoint)socket.LocalEndPoint!).Port;
        _ = Task.Run(() => Receive(take, stop));
    }

    public int Port { get; }

    public void Dispose() => socket.Dispose();

    public void Acknowledge(Packet packet, IPEndPoint to) =>
        Transmit(new(MsgID.MsgUdpAck, ByteString.Empty, 0, packet.Number), to);

    public void Send(MsgID id, IMessage message, IPEndPoint to)
    {
        var data = message.ToByteString();
        Transmit(new(id, new OvrinPVPResponse { Data = data, DataSize = (uint)data.Length }.ToByteString()), to);
    }

    void Transmit(Packet packet, IPEndPoint to)
    {
        try
        {
            socket.SendTo(packet.ToBytes(), to);
        }
        catch (SocketException)
        {
            // Lost, like any other.
        }
    }

    async Task Receive(Action<Packet, IPEndPoint> take, CancellationToken stop)
    {
        var buffer = new byte[Packet.LongestSize];
        var anybody = new IPEndPoint(IPAddress.Any, 0);
        while (!stop.IsCancellationRequested)
        {
            try
            {
                var received = await socket.ReceiveFromAsync(buffer, anybody, stop);
                if (Packet.TryRead(buffer.AsSpan(0, received.ReceivedBytes), out var packet, out _))
                    take(packet, (IPEndPoint)received.RemoteEndPoint);
            }
            catch (Exception e) when (e is SocketException or InvalidDataException or InvalidProtocolBufferException)
            {
                // The next one may be better.
            }
        }
    }
}
