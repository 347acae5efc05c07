using Engine.Graphics;

namespace Game.Render;

/// <summary>Soft, uneven patches that go on without a seam: the shadows of clouds, and where snow lies first.</summary>
static class Patches
{
    const int Size = 128;

    static Texture? texture;

    public static Texture Texture => texture ??= new(Size, Size, Paint()) { Name = nameof(Patches) };

    static byte[] Paint()
    {
        var pixels = new byte[Size * Size * 4];
        for (var y = 0; y < Size; y++)
            for (var x = 0; x < Size; x++)
            {
                var value = Height(x, y, 4) * 0.6f + Height(x, y, 8) * 0.28f + Height(x, y, 16) * 0.12f;
                pixels.AsSpan((y * Size + x) * 4, 4).Fill((byte)(255 * Smooth(Math.Clamp((value - 0.4f) * 4, 0, 1))));
            }
        return pixels;
    }

    /// <summary>Between the corners of a net with so many meshes, whose ends meet.</summary>
    static float Height(int x, int y, int meshes)
    {
        var atX = (float)x * meshes / Size;
        var atY = (float)y * meshes / Size;
        var left = (int)atX;
        var low = (int)atY;
        var partX = atX - left;
        var partY = atY - low;
        return PerlinNoiseMath.Interpolate(Along(low), Along(low + 1), partY) / 2 + 0.5f;

        float Along(int row) => PerlinNoiseMath.Interpolate(Corner(left, row), Corner(left + 1, row), partX);

        float Corner(int column, int row) => PerlinNoiseMath.Default.Noise3D(column % meshes, row % meshes, meshes);
    }

    static float Smooth(float part) => part * part * (3 - 2 * part);
}
