/*
 * Turns a piece into a WAV file in memory: a header of 44 bytes, then 16-bit samples, left and
 * right in turn.
 */
namespace Synth;

/// <summary>Pieces as files that every program can play.</summary>
public static class WaveFile
{
    public static byte[] Write(Piece piece)
    {
        using var file = new MemoryStream(44 + piece.Length * 4);
        using var writer = new BinaryWriter(file);
        writer.Write("RIFF"u8);
        // This size leaves out "RIFF" and itself, four bytes each: 44 - 8 = 36.
        writer.Write(36 + piece.Length * 4);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)2);
        writer.Write(Piece.Rate);
        writer.Write(Piece.Rate * 4);
        writer.Write((short)4);
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write(piece.Length * 4);
        for (var i = 0; i < piece.Length; i++)
        {
            writer.Write(Sample(piece.Left[i]));
            writer.Write(Sample(piece.Right[i]));
        }
        return file.ToArray();
    }

    /// <summary>
    /// Clamped before the cast, since a short can't hold more: 1.2 would give 39320 and becomes
    /// 32767.
    /// </summary>
    static short Sample(float value) =>
        (short)Math.Clamp(MathF.Round(value * short.MaxValue), short.MinValue, short.MaxValue);
}
