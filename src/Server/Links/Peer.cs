using System.Net.Sockets;
using System.Threading.Channels;
using Google.Protobuf;
using OvrinProtocol;
using Protocol;
using Protocol.Packets;

namespace Server.Links;

/// <summary>A client on a link, seen from its server. Any thread may send to it.</summary>
sealed class Peer(Socket socket)
{
    const int MostWaiting = 1000;

    readonly Channel<byte[]> waiting = Channel.CreateBounded<byte[]>(MostWaiting);

    /// <summary>How long the client may take for a message before it is hung up on.</summary>
    public TimeSpan Patience { get; init; } = TimeSpan.FromSeconds(30);

    /// <summary>
    /// Clients ping every few seconds. One that has begun to, and is
    /// not heard for so long, is hung up on: its line is dead.
    /// </summary>
    public TimeSpan LongestSilence { get; init; } = TimeSpan.FromSeconds(15);

    /// <summary>A client for which too much waits is hung up on.</summary>
    public void Send(MsgID id, IMessage? message = null, ErrorCode code = ErrorCode.Ok)
    {
        var data = message?.ToByteString() ?? ByteString.Empty;
        var response = new OvrinPVPResponse { ErrorCode = code, Data = data, DataSize = (uint)data.Length };
        if (!waiting.Writer.TryWrite(new Packet(id, response.ToByteString()).ToBytes()))
            HangUp();
    }

    /// <summary>Ends the connection once all is sent.</summary>
    public void HangUp() => waiting.Writer.TryComplete();

    /// <summary>Hands over all that the client sends but its pings, until one side hangs up.</summary>
    public async Task Listen(Action<Packet> take, CancellationToken stop)
    {
        using var over = CancellationTokenSource.CreateLinkedTokenSource(stop);
        var reading = Read(take, over.Token);
        var writing = Write(over.Token);
        try
        {
            await await Task.WhenAny(reading, writing);
        }
        finally
        {
            over.Cancel();
            await Task.WhenAll(reading, writing).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        }
    }

    async Task Read(Action<Packet> take, CancellationToken stop)
    {
        using var silence = CancellationTokenSource.CreateLinkedTokenSource(stop);
        var isPinging = false;
        await foreach (var packet in PacketStream.Read(socket, silence.Token))
        {
            isPinging |= packet.Id == MsgID.MsgTcpping;
            if (isPinging)
                silence.CancelAfter(LongestSilence);
            if (packet.Id == MsgID.MsgTcpping)
                Send(packet.Id, new PingResponse { PingValue = Wire.Parse<PingRequest>(packet.Body).PingValue });
            else
                take(packet);
        }
    }

    async Task Write(CancellationToken stop)
    {
        await foreach (var packet in waiting.Reader.ReadAllAsync(stop))
            await PacketStream.Write(socket, packet, stop).AsTask().WaitAsync(Patience, stop);
    }
}
