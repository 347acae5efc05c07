using System.Numerics;
using Engine.Graphics;

namespace Game.Render;

/// <summary>
/// Pictures of small waves that go on without a seam, to each side and in time. Red and green say how the water leans.
/// </summary>
static class Ripples
{
    const int Size = 64, Count = 48;

    // How often each wave fits across and along a picture, and how often it passes in one round.
    static readonly (int X, int Y, int Rounds)[] waves =
    [
        (1, 2, 1), (-3, 1, 1), (2, -3, 1), (4, 3, -1), (-2, 5, 2), (6, -1, 2), (-5, -6, 2), (3, 8, -3), (-9, 4, 3),
    ];

    public static List<Texture> Paint() => [.. Enumerable.Range(0, Count)
        .Select(i => new Texture(Size, Size, Paint((float)i / Count)) { Name = nameof(Ripples) })];

    static byte[] Paint(float time)
    {
        var pixels = new byte[Size * Size * 4];
        for (var i = 0; i < Size * Size; i++)
        {
            var at = new Vector2(i % Size, i / Size) / Size;
            var lean = Vector2.Zero;
            foreach (var (x, y, rounds) in waves)
                lean += Vector2.Normalize(new(x, y)) * MathF.Cos(MathF.Tau * (at.X * x + at.Y * y + time * rounds) + x * y);
            lean = (lean / waves.Length + Vector2.One) * 127.5f;
            ((ReadOnlySpan<byte>)[(byte)lean.X, (byte)lean.Y, 255, 255]).CopyTo(pixels.AsSpan(i * 4));
        }
        return pixels;
    }
}
