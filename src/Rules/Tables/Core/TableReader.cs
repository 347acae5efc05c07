/*
 * Walks through a byte array with little-endian reads that each begin where the last one ended.
 * All reads get their bytes from Take, which alone moves Position; texts and enum names first go
 * through ReadText for their length. Nothing marks the type of a value, so the caller must ask for
 * the types in the order they were written.
 */
using System.Buffers.Binary;
using System.Text;

namespace Rules.Tables;

/// <summary>Reads the columns of a table file, one after the other. Past the end it throws.</summary>
public sealed class TableReader(byte[] bytes)
{
    public int Position { get; private set; }

    public int Length => bytes.Length;

    public bool IsAtEnd => Position >= bytes.Length;

    public byte ReadByte() => Take(1)[0];

    /// <summary>One byte; anything but 0 is true.</summary>
    public bool ReadBoolean() => ReadByte() != 0;

    public short ReadInt16() => BinaryPrimitives.ReadInt16LittleEndian(Take(2));

    public ushort ReadUInt16() => BinaryPrimitives.ReadUInt16LittleEndian(Take(2));

    public int ReadInt32() => BinaryPrimitives.ReadInt32LittleEndian(Take(4));

    public uint ReadUInt32() => BinaryPrimitives.ReadUInt32LittleEndian(Take(4));

    public long ReadInt64() => BinaryPrimitives.ReadInt64LittleEndian(Take(8));

    public ulong ReadUInt64() => BinaryPrimitives.ReadUInt64LittleEndian(Take(8));

    public float ReadSingle() => BinaryPrimitives.ReadSingleLittleEndian(Take(4));

    public double ReadDouble() => BinaryPrimitives.ReadDoubleLittleEndian(Take(8));

    /// <summary>Its length in bytes, seven bits at a time, then UTF-8.</summary>
    public string ReadString() => Encoding.UTF8.GetString(ReadText());

    /// <summary>The member that the text names.</summary>
    public T ReadEnum<T>() where T : struct, Enum => EnumNames<T>.Find(ReadText());

    /// <summary>
    /// Low bits come first, and a byte from 0x80 up says that another follows: 0xAC 0x02 is 44 + (2
    /// &lt;&lt; 7) = 300 bytes.
    /// </summary>
    ReadOnlySpan<byte> ReadText()
    {
        var length = 0u;
        for (var shift = 0; ; shift += 7)
        {
            var part = ReadByte();
            // The fifth byte has room for only four bits of a uint. This also refuses a fifth byte
            // that asks for a sixth, so the loop ends.
            if (shift == 28 && part > 0b1111)
                throw new InvalidDataException("the length of a text has more than 32 bits");
            length |= (uint)(part & 0x7F) << shift;
            if (part < 0x80)
                break;
        }
        // A larger length would turn negative in the cast and get past the check in Take.
        return length <= int.MaxValue ? Take((int)length) : throw PastEnd();
    }

    /// <summary>
    /// The span looks into the array itself and copies nothing.
    /// </summary>
    ReadOnlySpan<byte> Take(int count)
    {
        // Subtracting can't overflow, as Position + count could. Position stays put on failure.
        if (count > bytes.Length - Position)
            throw PastEnd();
        var taken = new ReadOnlySpan<byte>(bytes, Position, count);
        Position += count;
        return taken;
    }

    static EndOfStreamException PastEnd() => new("the file ends inside a row");
}
