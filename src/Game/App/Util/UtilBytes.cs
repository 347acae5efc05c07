/*
 * Packs two halves into one number by shifting, and takes them out again by narrowing casts, which
 * drop the upper bits.
 */
namespace Game.App;

/// <summary>Numbers made of two halves.</summary>
public static class UtilBytes
{
    /// <summary>
    /// Without the ushort cast a negative low half would overwrite the high one: (-1, 1) gives
    /// 0x1FFFF, not -1.
    /// </summary>
    public static int MakeLong(short lowPart, short highPart) => highPart << 16 | (ushort)lowPart;
    public static short LoWord(int dword) => (short)dword;
    public static short HiWord(int dword) => (short)(dword >> 16);

    public static short MakeWord(byte lowPart, byte highPart) => (short)(highPart << 8 | lowPart);
    public static byte LoByte(short word) => (byte)word;
    public static byte HiByte(short word) => (byte)(word >> 8);
}
