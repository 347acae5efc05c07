namespace Game.Render;

/// <summary>A number from -1 up to 1 for each corner of a net, always the same for the same corner.</summary>
public sealed class PerlinNoiseMath(int prime0, int prime1, int prime2)
{
    const int Row = 57, Layer = 149;

    public static readonly PerlinNoiseMath Default = new(19379, 819233, 1266122899);

    public float Noise1D(int x, int offset = 0)
    {
        var mixed = x + offset ^ x + offset << 13;
        return (mixed * (mixed * mixed * prime0 + prime1) + prime2 & int.MaxValue) / (float)(1 << 30) - 1;
    }

    public float Noise2D(int x, int y, int offset = 0) => Noise1D(x + Row * y, offset);

    public float Noise3D(int x, int y, int z, int offset = 0) => Noise1D(x + Row * y + Layer * z, offset);

    /// <summary>Such a number for any place between the corners, too; 65,536 is from one to the next.</summary>
    public float SoftNoise1D(int x) => Interpolate(Noise1D(x >> 16), Noise1D((x >> 16) + 1), (x & 0xFFFF) / 65536f);

    /// <summary>Goes from one value to another, slowly at both ends.</summary>
    public static float Interpolate(float a, float b, float t) => float.Lerp(a, b, (1 - MathF.Cos(t * MathF.PI)) / 2);
}
