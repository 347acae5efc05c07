using System.Net.Sockets;
using OvrinProtocol;
using Protocol.Packets;

namespace Game.Net.Link;

/// <summary>
/// The play link's side channel, for what must be quick. Each datagram is numbered and sent again until the server has
/// acknowledged it. If it never does, all of them go through the stream, from then on too.
/// </summary>
sealed class Datagrams
{
    const int E_RUDP_MAX_RESEND = 100, E_RUDP_RESEND_INTERVAL = 90;
    const int FailuresToReport = 3;

    sealed class Open(byte[] bytes)
    {
        public readonly byte[] Bytes = bytes;
        public int Resends;
    }

    readonly Session session;
    readonly CancellationTokenSource stop = new();
    readonly SortedDictionary<uint, Open> unacknowledged = [];
    volatile Socket? socket;
    volatile bool isUsed;
    bool isKept;
    uint lastNumber;
    int failures;

    public Datagrams(Session session, string host, int port)
    {
        this.session = session;
        _ = Task.Run(() => Live(host, port));
    }

    /// <summary>The side channel is in use. While it is not, everything goes through the stream.</summary>
    public bool IsUsed => isUsed;

    /// <summary>From now on datagrams count from 1, and each is sent until it is acknowledged.</summary>
    public void Start()
    {
        lock (unacknowledged)
        {
            Clear();
            isKept = isUsed = true;
        }
    }

    /// <summary>Forgets what is not acknowledged. Datagrams still go out, once each.</summary>
    public void Clear()
    {
        lock (unacknowledged)
        {
            isKept = false;
            lastNumber = 0;
            unacknowledged.Clear();
        }
    }

    public void Send(Packet packet)
    {
        byte[] bytes;
        lock (unacknowledged)
        {
            bytes = (packet with { Number = ++lastNumber }).ToBytes();
            if (isKept)
                unacknowledged.Add(lastNumber, new(bytes));
        }
        Transmit(bytes);
    }

    public void Close() => stop.Cancel();

    async Task Live(string host, int port)
    {
        try
        {
            var address = await Connector.SelectSuitableIPAddress(host, stop.Token);
            using var udp = new Socket(address.AddressFamily, SocketType.Dgram, ProtocolType.Udp);
            await udp.ConnectAsync(address, port, stop.Token);
            socket = udp;
            await Task.WhenAll(Receive(udp), Resend());
        }
        catch (OperationCanceledException)
        {
            // Closed.
        }
        catch (Exception e)
        {
            session.AddChunk(new(ChunkType.UdpConnectFailed, e.Message));
        }
    }

    async Task Receive(Socket udp)
    {
        var buffer = new byte[Packet.LongestSize];
        while (true)
        {
            try
            {
                Take(buffer.AsSpan(0, await udp.ReceiveAsync(buffer, stop.Token)));
            }
            catch (Exception e) when (e is InvalidDataException
                or SocketException { SocketErrorCode: SocketError.ConnectionRefused })
            {
                // The next one may be better.
            }
        }
    }

    void Take(ReadOnlySpan<byte> datagram)
    {
        if (!Packet.TryRead(datagram, out var packet, out _))
            return;
        if (packet is { Id: MsgID.MsgUdpAck, Number: not 0 })
            lock (unacknowledged)
                unacknowledged.Remove(packet.Number);
        else if (!session.IsFull)
            session.AddChunk(new(ChunkType.UdpReceived, "", packet.Id, packet.ToResponse()));
    }

    async Task Resend()
    {
        using var timer = new PeriodicTimer(TimeSpan.FromMilliseconds(E_RUDP_RESEND_INTERVAL));
        while (await timer.WaitForNextTickAsync(stop.Token))
            lock (unacknowledged)
                foreach (var open in unacknowledged.Values)
                {
                    if (open.Resends++ == E_RUDP_MAX_RESEND)
                    {
                        GiveUp();
                        break;
                    }
                    Transmit(open.Bytes);
                }
    }

    void GiveUp()
    {
        isUsed = false;
        session.AddChunk(new(ChunkType.UdpReSendFailed));
        foreach (var open in unacknowledged.Values)
            session.TcpSend(open.Bytes);
        unacknowledged.Clear();
    }

    void Transmit(byte[] bytes)
    {
        try
        {
            socket?.Send(bytes);
            failures = 0;
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
            if (++failures == FailuresToReport)
                session.AddChunk(new(ChunkType.UdpSendFailed, e.Message));
        }
    }
}
