using System.Numerics;

namespace Engine.UI.Writing;

/// <summary>
/// Puts glyphs on the canvas: on whole pixels where a text stands upright, so that it is as sharp as can be.
/// </summary>
readonly struct Pen
{
    /// <summary>Pixels for each em from which one picture of a letter is enough.</summary>
    const float Large = 26;

    readonly Painter painter;
    readonly float scale;
    readonly bool isUpright;

    public Pen(Painter painter)
    {
        this.painter = painter;
        var (_, right, up) = painter.Axes;
        var stretch = up.Length();
        isUpright = right is { Y: 0, Z: 0 }
            && up is { X: 0, Z: 0 }
            && Math.Abs(right.X - 1) < 1e-3f
            && Math.Abs(up.Y - 1) < 1e-3f;
        scale = painter.PixelsPerUnit;
        // While something grows or shrinks for a moment, its letters are those of the usual size.
        if (stretch is <= 0.6f or >= 1.5f)
            scale *= MathF.Pow(2, MathF.Round(MathF.Log2(Math.Clamp(stretch, 0.05f, 8))));
    }

    /// <param name="place">Where the letter begins on its line.</param>
    public void Paint(in Letter letter, float size, Vector2 place, float width, Vector4 below, Vector4 above)
    {
        var (origin, right, up) = painter.Axes;
        var at = origin + right * place.X + up * place.Y;
        var pixel = Vector2.Zero;
        var shift = 0f;
        if (isUpright)
        {
            pixel = (new Vector2(at.X, at.Y) - painter.FirstPixel) * painter.PixelsPerUnit;
            pixel.Y = MathF.Round(pixel.Y);
            // Small letters stand between pixels, or their distances would be uneven.
            pixel.X = size * scale < Large ? MathF.Round(pixel.X * 4) / 4 : MathF.Round(pixel.X);
            shift = pixel.X - MathF.Floor(pixel.X);
            pixel.X -= shift;
        }
        var glyph = Glyphs.Find(letter, size * scale, shift, width * scale);
        if (glyph.Page == null)
            return;
        painter.Use(glyph.Page, Painter.Shape);
        var low = below;
        var high = above;
        if (below != above)
        {
            // From the foot of the capitals to their head.
            var cap = size * scale * 0.71f;
            low = Vector4.Lerp(below, above, Math.Clamp(glyph.Place.Y / cap, 0, 1));
            high = Vector4.Lerp(below, above, Math.Clamp((glyph.Place.Y + glyph.Size.Y) / cap, 0, 1));
        }
        if (isUpright)
        {
            var corner = painter.FirstPixel + (pixel + glyph.Place) / painter.PixelsPerUnit;
            var extent = glyph.Size / painter.PixelsPerUnit;
            painter.WorldQuad(new(corner, at.Z), new(extent.X, 0, 0), new(0, extent.Y, 0),
                glyph.SpotMin, glyph.SpotMax, low, high);
            return;
        }
        at += (right * glyph.Place.X + up * glyph.Place.Y) / scale;
        painter.WorldQuad(at, right * glyph.Size.X / scale, up * glyph.Size.Y / scale,
            glyph.SpotMin, glyph.SpotMax, low, high);
    }
}
