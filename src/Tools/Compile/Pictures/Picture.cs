using System.Globalization;
using System.Numerics;
using SkiaSharp;
using Svg.Skia;

namespace Tools.Compile.Pictures;

/// <summary>One drawn picture: its size on a screen of 1280 × 720, and more pixels than that for larger windows.</summary>
sealed class Picture(string path, Vector2 size, Vector4 border, SKBitmap bitmap) : IDisposable
{
    /// <summary>Pixels for each unit, and fewer for pictures that fill much of the screen.</summary>
    const float Sharp = 2, Plain = 1.5f;
    const float Large = 400;

    public string Path => path;
    public Vector2 Size => size;
    public Vector4 Border => border;
    public SKBitmap Bitmap => bitmap;

    /// <summary>
    /// Draws several on top of each other; the first one says how large. On its root, <c>data-border</c> gives what stays
    /// when the picture is stretched: one number, or four for left, bottom, right and top.
    /// </summary>
    public static Picture Draw(string path, IReadOnlyList<Drawing> layers, IReadOnlyDictionary<string, string> colors)
    {
        Picture? picture = null;
        foreach (var layer in layers)
        {
            using var svg = new SKSvg();
            if (svg.FromSvg(layer.With(colors)) is not { } drawn || drawn.CullRect.IsEmpty)
                throw layer.Place.Error("this can't be drawn; does it have a viewBox, width and height?");
            picture ??= Empty(path, new(drawn.CullRect.Width, drawn.CullRect.Height), BorderOf(layer));
            using var canvas = new SKCanvas(picture.Bitmap);
            canvas.Scale(picture.Bitmap.Width / drawn.CullRect.Width, picture.Bitmap.Height / drawn.CullRect.Height);
            canvas.DrawPicture(drawn);
        }
        return picture!;
    }

    public static Picture Empty(string path, Vector2 size, Vector4 border = default)
    {
        var scale = MathF.Max(size.X, size.Y) > Large ? Plain : Sharp;
        var bitmap = new SKBitmap((int)MathF.Ceiling(size.X * scale), (int)MathF.Ceiling(size.Y * scale),
            SKColorType.Rgba8888, SKAlphaType.Premul);
        bitmap.Erase(SKColors.Transparent);
        return new(path, size, border, bitmap);
    }

    static Vector4 BorderOf(Drawing drawing)
    {
        if (drawing.Root.Attribute("data-border") is not { } attribute)
            return default;
        var values = Array.ConvertAll(attribute.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries),
            text => float.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : float.NaN);
        return values switch
        {
            _ when values.Any(float.IsNaN) => throw drawing.Place.Error($"data-border takes numbers, not \"{attribute.Value}\""),
            [var all] => new(all),
            [var left, var bottom, var right, var top] => new(left, bottom, right, top),
            _ => throw drawing.Place.Error("data-border takes one number or four"),
        };
    }

    public void Dispose() => bitmap.Dispose();
}
