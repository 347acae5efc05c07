using System.Net.Sockets;
using System.Runtime.CompilerServices;

namespace Protocol.Packets;

/// <summary>Cuts what comes through a socket into packets.</summary>
public static class PacketStream
{
    /// <summary>All packets until the other side hangs up.</summary>
    /// <exception cref="SocketException"/>
    /// <exception cref="InvalidDataException">What comes are no packets.</exception>
    public static async IAsyncEnumerable<Packet> Read(Socket socket, [EnumeratorCancellation] CancellationToken stop)
    {
        var buffer = new byte[Packet.LongestSize];
        var held = 0;
        while (await socket.ReceiveAsync(buffer.AsMemory(held), stop) is > 0 and var count)
        {
            held += count;
            var taken = 0;
            while (Packet.TryRead(buffer.AsSpan(taken, held - taken), out var packet, out var size))
            {
                taken += size;
                yield return packet;
            }
            buffer.AsSpan(taken, held - taken).CopyTo(buffer);
            held -= taken;
        }
    }

    public static async ValueTask Write(Socket socket, ReadOnlyMemory<byte> bytes, CancellationToken stop)
    {
        while (!bytes.IsEmpty)
            bytes = bytes[await socket.SendAsync(bytes, stop)..];
    }
}
