using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;
using Google.Protobuf;
using OvrinProtocol;
using Protocol.Packets;

namespace Game.Net.Link;

/// <summary>
/// One of the two links that stay open. All that happens on it waits as <see cref="Chunk"/>s for the main thread, in
/// its order; the link itself touches nothing of the game.
/// </summary>
public sealed class Session(E_SessionType type)
{
    /// <summary>
    /// So many reports may wait. A server that says more has to wait, too, and its datagrams are lost.
    /// </summary>
    internal const int MostChunks = 1000;

    readonly ConcurrentQueue<Chunk> chunks = [];
    LinkConnection? connection;
    Datagrams? datagrams;

    /// <summary>The link to the server of arena matches and world bosses.</summary>
    public static Session PVPGame { get; } = new(E_SessionType.GameServer);

    /// <summary>The link to the chat server.</summary>
    public static Session Chatting { get; } = new(E_SessionType.ChattingServer);

    public E_SessionType SessionType => type;

    public bool TCPConnected => connection is { IsUp: true };

    /// <summary>Set with each connection; who tells the player that it broke clears it, and so tells it once.</summary>
    public bool SessionErrorConectStringShow { get; set; } = true;

    /// <summary>Milliseconds that the last answer to a ping took; -1 before the first.</summary>
    public int PingTime { get; internal set; } = -1;

    /// <summary>Begins to connect; a connection that there was is closed.</summary>
    public void TCPConnect(string ip, int port)
    {
        TcpClose();
        connection = new(this, ip, port);
    }

    /// <summary>Sends a message through the stream. Without a connection, nothing happens.</summary>
    public void TcpSend(MsgID id, IMessage message, uint entity = 0) =>
        connection?.Send(new Packet(id, message.ToByteString(), entity).ToBytes());

    internal void TcpSend(byte[] packet) => connection?.Send(packet);

    /// <summary>Hangs up. What the link has still to report of the connection stays.</summary>
    public void TcpClose()
    {
        connection?.Close();
        connection = null;
    }

    /// <summary>Keeps the link alive from the login on. It ends by itself when the server answers no more.</summary>
    public void StartBackgroundPing(uint entity)
    {
        PingTime = -1;
        connection?.StartPinging(entity);
    }

    // ---- Datagrams, on the play link

    /// <summary>
    /// Opens the side channel; messages still go through the stream until <see cref="StartReliableUdp"/>.
    /// </summary>
    public void UdpConnect(string ip, int port)
    {
        UDPClose();
        datagrams = new(this, ip, port);
    }

    /// <summary>Sends through the side channel while it is in use, and otherwise through the stream.</summary>
    public void UdpSend(MsgID id, IMessage message, uint entity = 0)
    {
        var packet = new Packet(id, message.ToByteString(), entity);
        if (datagrams is { IsUsed: true })
            datagrams.Send(packet);
        else
            connection?.Send(packet.ToBytes());
    }

    /// <inheritdoc cref="Datagrams.Start"/>
    public void StartReliableUdp() => datagrams?.Start();

    /// <inheritdoc cref="Datagrams.Clear"/>
    public void ClearReliableUDP() => datagrams?.Clear();

    public void UDPClose()
    {
        datagrams?.Close();
        datagrams = null;
    }

    // ---- Reports

    internal bool IsFull => chunks.Count >= MostChunks;

    internal void AddChunk(Chunk chunk) => chunks.Enqueue(chunk);

    public bool GetChunk([MaybeNullWhen(false)] out Chunk chunk) => chunks.TryDequeue(out chunk);
}
