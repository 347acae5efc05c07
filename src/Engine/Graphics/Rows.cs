using System.Numerics;
using Engine.Device;
using Raylib_cs;

namespace Engine.Graphics;

/// <summary>
/// What differs between the things of a frame: places, colours, poses, particles. All of it lies in one texture, from
/// which shaders read rows of four numbers, so that things that look alike are drawn together.
/// </summary>
sealed unsafe class Rows
{
    const int Width = 1024; // known to the shaders

    Vector4[] rows = new Vector4[64 * Width];
    uint texture;
    int height, uploaded, context;

    public int Count { get; private set; }

    public uint Texture => texture;

    public ref Vector4 this[Index at] => ref rows[at.GetOffset(Count)];

    public void Clear() => Count = uploaded = 0;

    /// <summary>Room for so many more rows.</summary>
    public Span<Vector4> Take(int count)
    {
        if (Count + count > rows.Length)
            Array.Resize(ref rows, Math.Max(rows.Length * 2, (Count + count + Width - 1) / Width * Width));
        Count += count;
        return rows.AsSpan(Count - count, count);
    }

    /// <summary>Writes a way to the world as it is multiplied with a point: three rows.</summary>
    public static void Write(Span<Vector4> to, in Matrix4x4 way)
    {
        var turned = Matrix4x4.Transpose(way);
        to[2] = turned.Z; // first, so that the others need no check of their own
        to[1] = turned.Y;
        to[0] = turned.X;
    }

    /// <summary>Puts two whole numbers below 4096 into one.</summary>
    public static float Pack(float a, float b) => MathF.Round(a) * 4096 + MathF.Round(b);

    /// <summary>Hands over what was added since the last time.</summary>
    public void Upload()
    {
        if (Count == uploaded)
            return;
        if (context != Window.Context || height * Width < rows.Length)
        {
            if (context == Window.Context && texture != 0)
                Rlgl.UnloadTexture(texture);
            context = Window.Context;
            height = rows.Length / Width;
            uploaded = 0;
            texture = Rlgl.LoadTexture(null, Width, height, PixelFormat.UncompressedR32G32B32A32, 1);
        }
        var first = uploaded / Width;
        var end = (Count + Width - 1) / Width;
        const PixelFormat format = PixelFormat.UncompressedR32G32B32A32;
        fixed (Vector4* data = rows)
            Rlgl.UpdateTexture(texture, 0, first, Width, end - first, format, data + first * Width);
        uploaded = Count;
    }
}
