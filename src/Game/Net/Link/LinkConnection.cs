using System.Net.Sockets;
using System.Threading.Channels;
using Google.Protobuf;
using OvrinProtocol;
using Protocol;
using Protocol.Packets;

namespace Game.Net.Link;

/// <summary>One connection of a link, from the first attempt to its end, which it reports once.</summary>
sealed class LinkConnection
{
    const int PING_AUTOSTOP_TIME = 30_000, PING_BACKGROUND_INTERVAL = 3_000, UntilThereIsRoom = 10;

    static readonly TimeSpan longestFarewell = TimeSpan.FromSeconds(2);

    readonly Session session;
    readonly CancellationTokenSource stop = new();
    readonly Channel<byte[]> waiting = Channel.CreateUnbounded<byte[]>();
    volatile bool isUp, isPinging;
    uint entity;
    long lastAnswer;
    int hasEnded;

    public LinkConnection(Session session, string host, int port)
    {
        this.session = session;
        _ = Task.Run(() => Live(host, port));
    }

    public bool IsUp => isUp;

    public void Send(byte[] packet)
    {
        if (isUp)
            waiting.Writer.TryWrite(packet);
    }

    /// <summary>
    /// What was sent before still goes out, and then the server is let go. Nobody has to wait for that.
    /// </summary>
    public void Close()
    {
        Volatile.Write(ref hasEnded, 1); // whoever closes knows
        waiting.Writer.TryComplete();
        if (isUp)
            stop.CancelAfter(longestFarewell);
        else
            stop.Cancel();
        isUp = false;
    }

    async Task Live(string host, int port)
    {
        try
        {
            using var socket = await Connector.Connect(host, port, stop.Token);
            GiveUpDeadLines(socket);
            session.SessionErrorConectStringShow = isUp = true;
            Report(new(ChunkType.TcpConnected));
            _ = Write(socket);
            await foreach (var packet in PacketStream.Read(socket, stop.Token))
            {
                while (session.IsFull)
                    await Task.Delay(UntilThereIsRoom, stop.Token);
                Take(packet);
            }
            End(ChunkType.TcpClosed, "서버에서 접속을 종료했습니다.");
        }
        catch (TimeoutException e)
        {
            End(ChunkType.TimedOut, e.Message);
        }
        catch (Exception e)
        {
            End(isUp ? ChunkType.TcpClosed : ChunkType.ConnectionRefused, e.Message);
        }
    }

    /// <summary>
    /// A server may be silent, but a line on which nobody takes anything any more would hold a match for a quarter of
    /// an hour. Systems other than Linux can't be told.
    /// </summary>
    static void GiveUpDeadLines(Socket socket)
    {
        const int tcp = 6, userTimeout = 18;
        if (OperatingSystem.IsLinux())
            socket.SetRawSocketOption(tcp, userTimeout, BitConverter.GetBytes(PING_AUTOSTOP_TIME));
    }

    async Task Write(Socket socket)
    {
        try
        {
            await foreach (var bytes in waiting.Reader.ReadAllAsync(stop.Token))
                await PacketStream.Write(socket, bytes, stop.Token);
            socket.Shutdown(SocketShutdown.Send); // to hang up over something unread would take the last words back
        }
        catch (Exception e)
        {
            End(ChunkType.TcpSendError, e.Message);
        }
    }

    void Take(Packet packet)
    {
        var response = packet.ToResponse();
        if (packet.Id != MsgID.MsgTcpping)
        {
            Report(new(ChunkType.TcpReceived, "", packet.Id, response));
            return;
        }
        Volatile.Write(ref lastAnswer, Environment.TickCount64);
        if (response.ErrorCode == ErrorCode.Ok)
            session.PingTime = Environment.TickCount - (int)Wire.Parse<PingResponse>(response.Data).PingValue;
    }

    void Report(Chunk chunk)
    {
        if (Volatile.Read(ref hasEnded) == 0)
            session.AddChunk(chunk);
    }

    void End(ChunkType how, string why)
    {
        isUp = false;
        if (Interlocked.Exchange(ref hasEnded, 1) == 0)
            session.AddChunk(new(how, why));
        stop.Cancel();
    }

    /// <summary>
    /// It ends with a server that answers nothing for long; the link stays. Called again, it goes on with the new
    /// entity.
    /// </summary>
    public void StartPinging(uint entity)
    {
        this.entity = entity;
        Volatile.Write(ref lastAnswer, Environment.TickCount64);
        if (!isPinging)
            _ = Ping();
    }

    async Task Ping()
    {
        isPinging = true;
        while (Environment.TickCount64 - Volatile.Read(ref lastAnswer) <= PING_AUTOSTOP_TIME)
        {
            await Task.Delay(PING_BACKGROUND_INTERVAL, stop.Token);
            var ping = new PingRequest { Entity = entity, PingValue = Environment.TickCount };
            Send(new Packet(MsgID.MsgTcpping, ping.ToByteString()).ToBytes());
        }
        isPinging = false;
    }
}
