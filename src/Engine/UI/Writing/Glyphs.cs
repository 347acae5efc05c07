using System.Numerics;
using Engine.Core;
using Engine.Device;
using Engine.Graphics;
using SkiaSharp;

namespace Engine.UI.Writing;

/// <summary>The picture of a glyph: where it lies on its page, and where it belongs, in pixels from the pen.</summary>
readonly record struct Glyph(Texture? Page, Vector2 SpotMin, Vector2 SpotMax, Vector2 Place, Vector2 Size);

/// <summary>
/// Draws each glyph once for each size at which it is seen, and keeps it on a page that many texts share.
/// </summary>
static class Glyphs
{
    const int Side = 1024, FewPages = 4, Gap = 1;

    /// <param name="Shift">A glyph between two pixels, in quarters.</param>
    /// <param name="Width">Of its outline, in quarters of a pixel; negative for a soft shade.</param>
    readonly record struct Key(int Font, ushort Glyph, short Size, byte Shift, short Width);

    static readonly Dictionary<Key, Glyph> known = [];
    static readonly List<Texture> pages = [];
    static int context, x, y, shelf;

    // How many pages there may be. Large letters of many kinds need more than a few, and would else be made anew in each
    // frame; so that is known from the first picture after all were forgotten.
    static int most = FewPages;
    static bool isNew;

    /// <summary>Counts how often all glyphs were forgotten; whoever shows some has to ask again.</summary>
    public static int Generation { get; private set; }

    /// <summary>Forgets everything when there was too much, as after many sizes of the window.</summary>
    public static void Tidy()
    {
        if (isNew)
            most = Math.Max(FewPages, 2 * pages.Count);
        isNew = false;
        if (context == Window.Context && pages.Count <= most)
            return;
        isNew = true;
        context = Window.Context;
        known.Clear();
        foreach (var page in pages)
            EngineObject.DestroyNow(page);
        pages.Clear();
        Generation++;
    }

    /// <param name="size">Pixels for each em.</param>
    /// <param name="shift">How far the pen stands behind the left edge of a pixel, from 0 to 1.</param>
    /// <param name="width">Pixels of the outline, 0 for the letter itself; negative for a soft shade.</param>
    public static Glyph Find(in Letter letter, float size, float shift, float width)
    {
        var key = new Key(
            letter.Font.Id,
            letter.Glyph,
            (short)MathF.Round(size * 4),
            (byte)(shift * 4),
            (short)MathF.Round(width * 4));
        if (!known.TryGetValue(key, out var glyph))
            known[key] = glyph = Draw(letter.Font, key);
        return glyph;
    }

    static Glyph Draw(Font font, Key key)
    {
        using var sized = new SKFont(font.Face, key.Size / 4f)
        {
            Embolden = font.IsThickened,
            SkewX = font.IsSlanted ? -0.2f : 0,
            Hinting = SKFontHinting.None,
            Subpixel = true,
        };
        using var path = sized.GetGlyphPath(key.Glyph);
        if (path == null || path.IsEmpty)
            return default;
        var width = key.Width / 4f;
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
        if (width > 0)
        {
            paint.Style = SKPaintStyle.StrokeAndFill;
            paint.StrokeWidth = width * 2;
            paint.StrokeJoin = SKStrokeJoin.Round;
        }
        else if (width < 0)
        {
            paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, -width / 2);
        }

        var bounds = path.TightBounds;
        var margin = MathF.Abs(width) * 1.5f + 1;
        var left = (int)MathF.Floor(bounds.Left + key.Shift / 4f - margin);
        var top = (int)MathF.Floor(bounds.Top - margin);
        var right = (int)MathF.Ceiling(bounds.Right + key.Shift / 4f + margin);
        var bottom = (int)MathF.Ceiling(bounds.Bottom + margin);
        using var bitmap = new SKBitmap(right - left, bottom - top, SKColorType.Alpha8, SKAlphaType.Premul);
        bitmap.Erase(SKColors.Transparent);
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Translate(key.Shift / 4f - left, -top);
            canvas.DrawPath(path, paint);
        }
        var (page, at) = Keep(bitmap);
        var side = new Vector2(page.Width, page.Height);
        return new(page, (at + new Vector2(0, bitmap.Height)) / side, (at + new Vector2(bitmap.Width, 0)) / side,
            new(left, -bottom), new(bitmap.Width, bitmap.Height));
    }

    /// <summary>Puts a picture on the last page, row by row, or on a new one, and answers where it lies.</summary>
    static (Texture Page, Vector2 At) Keep(SKBitmap bitmap)
    {
        var width = bitmap.Width + Gap;
        var height = bitmap.Height + Gap;
        if (x + width > Side)
        {
            x = 0;
            y += shelf;
            shelf = 0;
        }
        if (pages.Count == 0 || y + height > Side || width > Side)
        {
            var side = Math.Max(Side, Math.Max(width, height));
            pages.Add(Texture.Blank(side, side));
            x = 0;
            y = 0;
            shelf = 0;
        }
        var at = new Vector2(x, y);
        pages[^1].Write(x, y, bitmap.Width, bitmap.Height, bitmap.GetPixelSpan(), bitmap.RowBytes);
        x += width;
        shelf = Math.Max(shelf, height);
        return (pages[^1], at);
    }
}
