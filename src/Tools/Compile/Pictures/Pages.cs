using System.Text;
using Engine.Graphics;
using SkiaSharp;

namespace Tools.Compile.Pictures;

/// <summary>Packs the pictures of a folder into as few textures as they need.</summary>
static class Pages
{
    const int Side = 2048;

    /// <summary>Kept free round each picture, so that smaller copies of the page don't mix neighbours.</summary>
    const int Gap = 8;

    /// <summary>
    /// From this height on a picture has a page of its own: nobody who shows it should have to load others as large.
    /// </summary>
    const int Large = 540;

    public static void Write(Piece piece, string folder, List<Picture> pictures)
    {
        var pages = new List<Shelves>();
        foreach (var picture in pictures.OrderByDescending(p => p.Bitmap.Height)
            .ThenBy(p => p.Path, StringComparer.Ordinal))
        {
            var width = picture.Bitmap.Width + Gap;
            var height = picture.Bitmap.Height + Gap;
            var page = height > Large
                ? null
                : pages.Find(p => p.Pictures[0].Picture.Bitmap.Height + Gap <= Large && p.Fits(width, height));
            if (page == null)
                pages.Add(page = new(Math.Max(Side, width + Gap)));
            var (x, y) = page.Add(width, height);
            page.Pictures.Add((picture, x, y));
        }
        for (var i = 0; i < pages.Count; i++)
        {
            var name = Path.Combine(folder, $"Page{i}");
            piece.Write(name + ".png", Paint(pages[i].UsedWidth, pages[i].UsedHeight, pages[i].Pictures));
            foreach (var (picture, x, y) in pages[i].Pictures)
                piece.Write(picture.Path + Sprite.Ending, Encoding.UTF8.GetBytes(
                    Sprite.Write(name, new(x, y, picture.Bitmap.Width, picture.Bitmap.Height), picture.Size, picture.Border)));
        }
    }

    /// <summary>A texture of its own, which it fills.</summary>
    public static void WriteAlone(Piece piece, Picture picture) =>
        piece.Write(picture.Path + ".png", Paint(picture.Bitmap.Width, picture.Bitmap.Height, [(picture, 0, 0)]));

    static byte[] Paint(int width, int height, List<(Picture Picture, int X, int Y)> pictures)
    {
        using var whole = new SKBitmap(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        var pixels = whole.GetPixelSpan();
        pixels.Clear();
        foreach (var (picture, left, top) in pictures)
        {
            var bitmap = picture.Bitmap;
            var source = bitmap.GetPixelSpan();
            for (var y = 0; y < bitmap.Height; y++)
                for (var x = 0; x < bitmap.Width; x++)
                    Unmultiply(source.Slice((y * bitmap.Width + x) * 4, 4),
                        pixels.Slice(((top + y) * whole.Width + left + x) * 4, 4));
        }
        Bleed(pixels, whole.Width, whole.Height);
        return whole.Encode(SKEncodedImageFormat.Png, 100).ToArray();
    }

    static void Unmultiply(Span<byte> from, Span<byte> to)
    {
        var alpha = from[3];
        if (alpha == 0)
            return;
        for (var i = 0; i < 3; i++)
            to[i] = (byte)Math.Min(255, (from[i] * 255 + alpha / 2) / alpha);
        to[3] = alpha;
    }

    /// <summary>
    /// Colours what is transparent like its neighbours: a card that blends pixels would otherwise give each outline a dark
    /// seam.
    /// </summary>
    static void Bleed(Span<byte> pixels, int width, int height)
    {
        var known = new bool[width * height];
        var edge = new List<int>();
        for (var i = 0; i < known.Length; i++)
            known[i] = pixels[i * 4 + 3] > 0;
        for (var i = 0; i < known.Length; i++)
            if (known[i])
                for (var side = 0; side < 4; side++)
                    if (Next(i, side) is var next and >= 0 && !known[next])
                    {
                        edge.Add(i);
                        break;
                    }
        for (var step = 0; step < Gap && edge.Count > 0; step++)
        {
            var grown = new List<int>();
            foreach (var i in edge)
                for (var side = 0; side < 4; side++)
                    if (Next(i, side) is var next and >= 0 && !known[next])
                    {
                        known[next] = true;
                        pixels.Slice(i * 4, 3).CopyTo(pixels.Slice(next * 4, 3));
                        grown.Add(next);
                    }
            edge = grown;
        }

        int Next(int i, int side) => side switch
        {
            0 => i % width > 0 ? i - 1 : -1,
            1 => i % width < width - 1 ? i + 1 : -1,
            2 => i - width,
            _ => i + width < known.Length ? i + width : -1,
        };
    }

    /// <summary>A page that is filled row by row.</summary>
    sealed class Shelves(int width)
    {
        int x = Gap, y = Gap, shelf;

        public List<(Picture Picture, int X, int Y)> Pictures { get; } = [];
        public int UsedWidth { get; private set; }
        public int UsedHeight { get; private set; }

        public bool Fits(int w, int h) =>
            Pictures.Count == 0 || x + w <= width && y + h <= Side || y + shelf + h <= Side;

        public (int X, int Y) Add(int w, int h)
        {
            if (x + w > width)
            {
                x = Gap;
                y = y + shelf;
                shelf = 0;
            }
            var at = (x, y);
            x += w;
            shelf = Math.Max(shelf, h);
            UsedWidth = Math.Max(UsedWidth, x);
            UsedHeight = Math.Max(UsedHeight, y + shelf);
            return at;
        }
    }
}
