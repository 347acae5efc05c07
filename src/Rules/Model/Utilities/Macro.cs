namespace Rules.Model;

/// <summary>Two small numbers in one: the first is the lower half.</summary>
public static class Macro
{
    public static int MAKELONG(short a, short b) => b << 16 | a & 0xffff;

    public static short LOWORD(int a) => (short)a;

    public static short HIWORD(int a) => (short)(a >> 16);

    public static short MAKEWORD(byte a, byte b) => (short)(b << 8 | a);

    public static byte LOBYTE(short a) => (byte)a;

    public static byte HIBYTE(short a) => (byte)(a >> 8);
}
