using System.Buffers.Binary;
using Google.Protobuf;
using OvrinProtocol;

namespace Protocol.Packets;

/// <summary>
/// One message on a link: a head of five numbers, then the body, each byte of it hidden under a constant. On a stream they
/// follow each other; a datagram holds one.
/// </summary>
/// <param name="Entity">The player's number in a match, or 0.</param>
/// <param name="Number">Tells datagrams apart, so that each is acknowledged and none is taken twice; 0 on a stream.</param>
public readonly record struct Packet(MsgID Id, ByteString Body, uint Entity = 0, uint Number = 0)
{
    /// <summary>With its head.</summary>
    public const int LongestSize = 65_536;

    const int HeadSize = 20;
    const uint AF_NETWORKPACKET_IDENTITY = 0x1234;

    public byte[] ToBytes()
    {
        var bytes = new byte[HeadSize + Body.Length];
        ReadOnlySpan<uint> head = [(uint)Id, Number, (uint)Body.Length, AF_NETWORKPACKET_IDENTITY, Entity];
        for (var i = 0; i < head.Length; i++)
            BinaryPrimitives.WriteUInt32LittleEndian(bytes.AsSpan(i * sizeof(uint)), head[i]);
        Hide(Body.Span, bytes.AsSpan(HeadSize));
        return bytes;
    }

    /// <summary>Reads the first packet, and how many bytes it takes; false while some of them have not come yet.</summary>
    /// <exception cref="InvalidDataException">No packet is that long.</exception>
    public static bool TryRead(ReadOnlySpan<byte> received, out Packet packet, out int size)
    {
        packet = default;
        size = 0;
        if (received.Length < HeadSize)
            return false;
        var length = At(received, 2);
        if (length > LongestSize - HeadSize)
            throw new InvalidDataException($"a packet of {length} bytes");
        size = HeadSize + (int)length;
        if (received.Length < size)
            return false;
        var body = new byte[length];
        Hide(received[HeadSize..size], body);
        packet = new((MsgID)At(received, 0), UnsafeByteOperations.UnsafeWrap(body), At(received, 4), At(received, 1));
        return true;
    }

    /// <summary>The envelope that everything from a server comes in.</summary>
    /// <exception cref="InvalidDataException">There is none, or it holds less than it says.</exception>
    public OvrinPVPResponse ToResponse()
    {
        try
        {
            var response = Wire.Parse<OvrinPVPResponse>(Body);
            if (response.DataSize > response.Data.Length)
                throw new InvalidDataException($"{Id} lacks its end");
            if (response.DataSize < response.Data.Length)
                response.Data = ByteString.CopyFrom(response.Data.Span[..(int)response.DataSize]);
            return response;
        }
        catch (InvalidProtocolBufferException e)
        {
            throw new InvalidDataException($"{Id} can't be read", e);
        }
    }

    static uint At(ReadOnlySpan<byte> head, int index) =>
        BinaryPrimitives.ReadUInt32LittleEndian(head[(index * sizeof(uint))..]);

    /// <summary>Shows what is hidden, too.</summary>
    static void Hide(ReadOnlySpan<byte> body, Span<byte> to)
    {
        var key = NetworkSettings.Current.LinkKey;
        for (var i = 0; i < body.Length; i++)
            to[i] = (byte)(body[i] ^ key);
    }
}
