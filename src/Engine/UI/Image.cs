using System.Numerics;
using Engine.Animation;
using Engine.Core;
using Engine.Graphics;

namespace Engine.UI;

/// <summary>
/// Shows a sprite, or a plain colour without one. A sprite with a border keeps its corners when it is stretched.
/// </summary>
public sealed class Image : Graphic, IPictured
{
    [Content] Sprite? sprite;
    [Content] Fill fill;
    [Content] float fillAmount = 1;
    [Content] bool keepsShape;
    [Content] float overhang;

    public Sprite? Sprite { get => sprite; set => Set(ref sprite, value); }

    /// <summary>Whether only a part is shown, as in a bar or a clock.</summary>
    public Fill Fill { get => fill; set => Set(ref fill, value); }

    /// <summary>How much of it is shown, from 0 to 1.</summary>
    public float FillAmount { get => fillAmount; set => Set(ref fillAmount, Math.Clamp(value, 0, 1)); }

    /// <summary>Stays in the middle of its rectangle, as large as fits, instead of being stretched.</summary>
    public bool KeepsShape { get => keepsShape; set => Set(ref keepsShape, value); }

    /// <summary>How far the picture reaches beyond its rectangle, as with a shade round a window.</summary>
    public float Overhang { get => overhang; set => Set(ref overhang, value); }

    /// <summary>Takes the size of its sprite.</summary>
    public void SetNativeSize()
    {
        if (sprite)
            Rect.Size = sprite.Size;
    }

    protected override void Paint(Painter painter)
    {
        var min = Rect.Corner - new Vector2(overhang);
        var size = Rect.Size + new Vector2(2 * overhang);
        if (!sprite)
        {
            painter.Use(null);
            PaintPart(painter, min, min + size, default, default);
            return;
        }
        painter.Use(sprite.Texture);
        var page = new Vector2(sprite.Texture.Width, sprite.Texture.Height);
        var pixels = sprite.Pixels;
        var low = new Vector2(pixels.X, pixels.Y + pixels.W) / page;
        var high = new Vector2(pixels.X + pixels.Z, pixels.Y) / page;
        if (keepsShape)
        {
            var shown = sprite.Size * Math.Min(size.X / sprite.Size.X, size.Y / sprite.Size.Y);
            min += (size - shown) / 2;
            size = shown;
        }
        if (sprite.Border == default || fill is Fill.Clockwise or Fill.Counterclockwise)
            PaintPart(painter, min, min + size, low, high);
        else
            PaintSlices(painter, min, size, low, high);
    }

    void PaintPart(Painter painter, Vector2 min, Vector2 max, Vector2 low, Vector2 high)
    {
        if (fill is Fill.Clockwise or Fill.Counterclockwise)
        {
            PaintClock(painter, min, max, low, high);
            return;
        }
        if (Cut(ref min, ref max, out var from, out var to))
            painter.Quad(min, max, low + (high - low) * from, low + (high - low) * to);
    }

    /// <summary>
    /// Leaves of a rectangle what the fill shows; false if that is nothing. From and to are the parts of its width and
    /// height that remain.
    /// </summary>
    bool Cut(ref Vector2 min, ref Vector2 max, out Vector2 from, out Vector2 to)
    {
        from = Vector2.Zero;
        to = Vector2.One;
        switch (fill)
        {
            case Fill.FromLeft: to.X = fillAmount; break;
            case Fill.FromRight: from.X = 1 - fillAmount; break;
            case Fill.FromBottom: to.Y = fillAmount; break;
            case Fill.FromTop: from.Y = 1 - fillAmount; break;
        }
        var size = max - min;
        max = min + size * to;
        min += size * from;
        return max.X > min.X && max.Y > min.Y;
    }

    /// <summary>Nine parts, of which the corners keep their size.</summary>
    void PaintSlices(Painter painter, Vector2 min, Vector2 size, Vector2 low, Vector2 high)
    {
        var natural = sprite!.Size;
        var border = sprite.Border; // left, bottom, right, top
        // Where there is no room for both, they share what there is.
        var borders = Vector2.Max(new(border.X + border.Z, border.Y + border.W), new(0.01f));
        var fit = Vector2.Min(Vector2.One, size / borders);
        Span<float> xs = [0, border.X * fit.X, size.X - border.Z * fit.X, size.X];
        Span<float> ys = [0, border.Y * fit.Y, size.Y - border.W * fit.Y, size.Y];
        Span<float> us = [0, border.X / natural.X, 1 - border.Z / natural.X, 1];
        Span<float> vs = [0, border.Y / natural.Y, 1 - border.W / natural.Y, 1];
        var shownMin = min;
        var shownMax = min + size;
        if (!Cut(ref shownMin, ref shownMax, out _, out _))
            return;
        for (var row = 0; row < 3; row++)
            for (var column = 0; column < 3; column++)
            {
                var a = min + new Vector2(xs[column], ys[row]);
                var b = min + new Vector2(xs[column + 1], ys[row + 1]);
                var from = Vector2.Max(a, shownMin);
                var to = Vector2.Min(b, shownMax);
                if (to.X <= from.X || to.Y <= from.Y)
                    continue;
                var spotA = low + (high - low) * new Vector2(us[column], vs[row]);
                var spotB = low + (high - low) * new Vector2(us[column + 1], vs[row + 1]);
                var spots = (spotB - spotA) / (b - a); // for each unit
                painter.Quad(from, to, spotA + spots * (from - a), spotA + spots * (to - a));
            }
    }

    /// <summary>
    /// A piece of pie, made of quads from the middle to the outline. Each covers an eighth at
    /// most, so corners are kept.
    /// </summary>
    void PaintClock(Painter painter, Vector2 min, Vector2 max, Vector2 low, Vector2 high)
    {
        const float parts = 8;
        var way = fill == Fill.Clockwise ? 1 : -1;
        var middle = new Vector2(0.5f);
        for (var i = 0; i < fillAmount * parts; i++)
        {
            var a = Outline(i * way / parts);
            var b = Outline(Math.Min(i + 1, fillAmount * parts) * way / parts);
            painter.Quad(
                Place(middle), Place(a), Place(b), Place(middle),
                Spot(middle), Spot(a), Spot(b), Spot(middle));
        }

        Vector2 Place(Vector2 part) => min + (max - min) * part;
        Vector2 Spot(Vector2 part) => low + (high - low) * part;
    }

    /// <summary>A point on the outline of a square from 0 to 1, so many turns clockwise from the top.</summary>
    static Vector2 Outline(float turns)
    {
        var (sin, cos) = MathF.SinCos(turns * 2 * MathF.PI);
        var reach = 0.5f / Math.Max(Math.Abs(sin), Math.Abs(cos));
        return new(0.5f + sin * reach, 0.5f + cos * reach);
    }
}
