using System.Numerics;
using SkiaSharp;

namespace Tools.Compile.Pictures;

/// <summary>
/// Paints a model without a graphics card: two tones, a rim of light and the dark outline that all icons have. So a face
/// on the screen is always that of the one who walks below it.
/// </summary>
static class Portrait
{
    /// <summary>Dots for each pixel of the picture, across and down.</summary>
    const int Fine = 2;
    const float Outline = 2.2f;

    /// <summary>Parts of the picture that are painted side by side.</summary>
    const int Bands = 32;

    // Kept from one picture to the next.
    static float[] depth = [];
    static Vector3[] colors = [], normals = [];

    static readonly Vector3 ink = new(14 / 255f, 20 / 255f, 38 / 255f);
    static readonly Vector3 sun = Vector3.Normalize(new(-0.55f, 0.75f, 0.7f));
    static readonly Vector3 shadow = new(0.56f, 0.54f, 0.78f);

    /// <summary>
    /// Looks at a point from the front, turned by some degrees and leaning to the right by others; height is how much of the
    /// world is seen. Who stands before a drawing may look over its upper edge, and ends with it below.
    /// </summary>
    public static void Paint(SKBitmap onto, Model model, Vector3 at, float turn, float lean, float height, bool isFramed)
    {
        var w = onto.Width * Fine;
        var h = onto.Height * Fine;
        if (depth.Length < w * h)
        {
            depth = new float[w * h];
            colors = new Vector3[w * h];
            normals = new Vector3[w * h];
        }
        Array.Fill(depth, float.MaxValue, 0, w * h);

        var way = Matrix4x4.CreateTranslation(-at)
            * Matrix4x4.CreateRotationY(turn * MathF.PI / 180)
            * Matrix4x4.CreateRotationZ(lean * MathF.PI / 180);
        // Far enough away that a face isn't bent, near enough that what reaches out is larger.
        var distance = height * 4;
        var corners = new (Vector3 Seen, Vector3 Normal, Vector3 Color)[model.Corners.Count];
        for (var i = 0; i < corners.Length; i++)
        {
            var (place, normal, color) = model.Corners[i];
            var local = Vector3.Transform(place, way);
            var scale = h / height * distance / (distance - local.Z);
            // Seen from the front, what is at the model's right stands at the left.
            corners[i] = (new(w / 2f - local.X * scale, h / 2f - local.Y * scale, distance - local.Z),
                Vector3.TransformNormal(normal, way), color);
        }
        Parallel.For(0, Bands, band =>
        {
            for (var i = 0; i < corners.Length; i += 3)
                Fill(corners.AsSpan(i, 3), w, h * band / Bands, h * (band + 1) / Bands);
        });
        Parallel.For(0, w * h, i =>
            colors[i] = depth[i] == float.MaxValue ? default : Light(colors[i], Vector3.Normalize(normals[i])));
        using var picture = Finish(w, h);
        if (isFramed)
            CutBelow(picture, onto);
        using var canvas = new SKCanvas(onto);
        canvas.DrawBitmap(picture, 0, 0, new SKSamplingOptions());
    }

    static void Fill(ReadOnlySpan<(Vector3 Seen, Vector3 Normal, Vector3 Color)> corners, int w, int from, int to)
    {
        var a = corners[0].Seen;
        var b = corners[1].Seen;
        var c = corners[2].Seen;
        var area = (b.X - a.X) * (c.Y - a.Y) - (c.X - a.X) * (b.Y - a.Y);
        if (area == 0 || a.Z <= 0 || b.Z <= 0 || c.Z <= 0)
            return;
        var left = Math.Max(0, (int)MathF.Min(a.X, MathF.Min(b.X, c.X)));
        var right = Math.Min(w - 1, (int)MathF.Max(a.X, MathF.Max(b.X, c.X)));
        var top = Math.Max(from, (int)MathF.Min(a.Y, MathF.Min(b.Y, c.Y)));
        var bottom = Math.Min(to - 1, (int)MathF.Max(a.Y, MathF.Max(b.Y, c.Y)));
        for (var y = top; y <= bottom; y++)
            for (var x = left; x <= right; x++)
            {
                var px = x + 0.5f;
                var py = y + 0.5f;
                var v = ((px - a.X) * (c.Y - a.Y) - (c.X - a.X) * (py - a.Y)) / area;
                var u = ((b.X - a.X) * (py - a.Y) - (px - a.X) * (b.Y - a.Y)) / area;
                var t = 1 - u - v;
                if (u < 0 || v < 0 || t < 0)
                    continue;
                var z = a.Z * t + b.Z * v + c.Z * u;
                var i = y * w + x;
                if (z >= depth[i])
                    continue;
                depth[i] = z;
                normals[i] = corners[0].Normal * t + corners[1].Normal * v + corners[2].Normal * u;
                colors[i] = corners[0].Color * t + corners[1].Color * v + corners[2].Color * u;
            }
    }

    static Vector3 Light(Vector3 color, Vector3 normal)
    {
        var facing = new Vector3(-normal.X, normal.Y, normal.Z); // as the picture shows it
        var lit = Smooth(-0.05f, 0.25f, Vector3.Dot(facing, sun));
        var rim = MathF.Pow(1 - Math.Clamp(facing.Z, 0, 1), 3) * (0.25f + 0.75f * Smooth(-0.3f, 0.7f, facing.Y + facing.X * 0.5f));
        return Vector3.Min(color * Vector3.Lerp(shadow, new(1.08f), lit) + new Vector3(0.5f) * rim, Vector3.One);
    }

    /// <summary>Leaves of the lower half only what lies on the drawing.</summary>
    static void CutBelow(SKBitmap picture, SKBitmap drawing)
    {
        var pixels = picture.GetPixelSpan();
        var behind = drawing.GetPixelSpan();
        for (var i = pixels.Length / 2 / 4 * 4; i < pixels.Length; i += 4)
            for (var j = 0; j < 4; j++)
                pixels[i + j] = (byte)(pixels[i + j] * behind[i + 3] / 255);
    }

    static float Smooth(float from, float to, float value)
    {
        var t = Math.Clamp((value - from) / (to - from), 0, 1);
        return t * t * (3 - 2 * t);
    }

    /// <summary>Draws the outline where the model ends, and makes pixels of the dots.</summary>
    static SKBitmap Finish(int w, int h)
    {
        var reach = (int)MathF.Ceiling(Outline * Fine);
        var inked = new bool[w * h];
        for (var y = 0; y < h; y++)
            for (var x = 0; x < w; x++)
                if (depth[y * w + x] < float.MaxValue && IsEdge(x, y))
                    for (var dy = -reach; dy <= reach; dy++)
                        for (var dx = -reach; dx <= reach; dx++)
                            if (dx * dx + dy * dy <= reach * reach
                                && x + dx >= 0
                                && x + dx < w
                                && y + dy >= 0
                                && y + dy < h)
                                inked[(y + dy) * w + x + dx] = true;

        var picture = new SKBitmap(w / Fine, h / Fine, SKColorType.Rgba8888, SKAlphaType.Premul);
        var pixels = picture.GetPixelSpan();
        for (var y = 0; y < h / Fine; y++)
            for (var x = 0; x < w / Fine; x++)
            {
                var sum = Vector3.Zero;
                var alpha = 0f;
                for (var j = 0; j < Fine * Fine; j++)
                {
                    var i = (y * Fine + j / Fine) * w + x * Fine + j % Fine;
                    if (depth[i] == float.MaxValue && !inked[i])
                        continue;
                    sum += depth[i] == float.MaxValue ? ink : colors[i];
                    alpha++;
                }
                var to = pixels.Slice((y * picture.Width + x) * 4, 4);
                sum *= 255f / (Fine * Fine);
                to[0] = (byte)sum.X;
                to[1] = (byte)sum.Y;
                to[2] = (byte)sum.Z;
                to[3] = (byte)(alpha * 255 / (Fine * Fine));
            }
        return picture;

        bool IsEdge(int x, int y) =>
            x > 0 && depth[y * w + x - 1] == float.MaxValue
            || x < w - 1 && depth[y * w + x + 1] == float.MaxValue
            || y > 0 && depth[(y - 1) * w + x] == float.MaxValue
            || y < h - 1 && depth[(y + 1) * w + x] == float.MaxValue;
    }
}
