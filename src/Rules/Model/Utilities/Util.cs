using System.Buffers.Binary;

namespace Rules.Model;

/// <summary>
/// Values out of bytes and names. Numbers lie with their lowest byte first; reading one moves the offset behind it.
/// </summary>
public static class Util
{
    public static bool ReadBool(byte boolValue) => boolValue != 0;

    public static byte WriteBool(bool boolValue) => boolValue ? (byte)1 : (byte)0;

    public static bool ToBoolean(byte[] rawData, ref int offset) => rawData[offset++] != 0;

    public static ushort ToInt16(byte[] rawData, ref int offset) =>
        BinaryPrimitives.ReadUInt16LittleEndian(Take(rawData, ref offset, sizeof(ushort)));

    public static int ToInt32(byte[] rawData, ref int offset) =>
        BinaryPrimitives.ReadInt32LittleEndian(Take(rawData, ref offset, sizeof(int)));

    public static long ToInt64(byte[] rawData, ref int offset) =>
        BinaryPrimitives.ReadInt64LittleEndian(Take(rawData, ref offset, sizeof(long)));

    public static float ToSingle(byte[] rawData, ref int offset) =>
        BinaryPrimitives.ReadSingleLittleEndian(Take(rawData, ref offset, sizeof(float)));

    public static bool ByteArraysEqual(byte[]? b1, byte[]? b2) =>
        b1 == b2 || b1 != null && b2 != null && b1.AsSpan().SequenceEqual(b2);

    /// <summary>Each byte crossed with that of the key; null if the key is shorter than the value.</summary>
    public static byte[]? xor(byte[]? newValue, byte[]? newKey)
    {
        if (newValue == null || newKey == null || newKey.Length < newValue.Length)
            return null;
        var crossed = new byte[newValue.Length];
        for (var i = 0; i < crossed.Length; i++)
            crossed[i] = (byte)(newValue[i] ^ newKey[i]);
        return crossed;
    }

    /// <summary>A value by its name in a table, or by its number.</summary>
    public static T StringToEnum<T>(string stringEnum, T defaultValue) where T : struct, Enum
    {
        if (Enum.TryParse<T>(stringEnum, out var value))
            return value;
        VezLogManager.Error($"Util.StringToEnum<{typeof(T).FullName}>( {stringEnum} )");
        return defaultValue;
    }

    static ReadOnlySpan<byte> Take(byte[] data, ref int offset, int length)
    {
        offset += length;
        return data.AsSpan(offset - length, length);
    }
}
