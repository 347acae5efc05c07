using System.Numerics;
using Raylib_cs;

namespace Engine.Graphics;

/// <summary>
/// Places for several textures in one, with no gap between them. Where they don't fit, all of them shrink.
/// </summary>
public sealed unsafe class Atlas
{
    /// <summary>The side of the white square that stands for a texture that is not there.</summary>
    const int Blank = 4;

    readonly (int X, int Y, int Width, int Height)[] places;
    int width, height;

    /// <param name="most">Pixels of a side.</param>
    public Atlas(IReadOnlyList<Texture?> textures, int most)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan((long)most * Math.Abs(most), textures.Count, nameof(most));
        places = new (int, int, int, int)[textures.Count];
        var sizes = textures.Select(t => t ? (t.Width, t.Height) : (Width: Blank, Height: Blank)).ToArray();
        while (!Arrange(sizes, most))
            sizes = Array.ConvertAll(sizes, s => (Math.Max(s.Width / 2, 1), Math.Max(s.Height / 2, 1)));
    }

    /// <summary>Places them in rows from below, the highest first. False if they don't fit.</summary>
    bool Arrange((int Width, int Height)[] sizes, int most)
    {
        width = 0;
        height = 0;
        var x = 0;
        var y = 0;
        foreach (var i in Enumerable.Range(0, sizes.Length).OrderByDescending(i => sizes[i].Height))
        {
            if (x + sizes[i].Width > most)
            {
                x = 0;
                y = height;
            }
            places[i] = (x, y, sizes[i].Width, sizes[i].Height);
            x += sizes[i].Width;
            width = Math.Max(width, x);
            height = Math.Max(height, y + sizes[i].Height);
        }
        return width <= most && height <= most;
    }

    /// <summary>
    /// Where a point of one of the textures lies in the whole; both from 0 to 1, from the lower left corner.
    /// </summary>
    public Vector2 Find(int texture, Vector2 point)
    {
        var place = places[texture];
        var pixel = new Vector2(place.X, place.Y) + point * new Vector2(place.Width, place.Height);
        return pixel / new Vector2(width, height);
    }

    /// <summary>
    /// Puts textures into the places: those that they were made for, or others that lie on the same things.
    /// </summary>
    public Texture Paint(IReadOnlyList<Texture?> textures)
    {
        var pixels = new byte[width * height * 4];
        Array.Fill(pixels, byte.MaxValue);
        for (var i = 0; i < places.Length; i++)
        {
            if (textures[i] is not { Handle: > 0 } texture)
                continue;
            var place = places[i];
            var image = Raylib.LoadImageFromTexture(new()
            {
                Id = texture.Handle,
                Width = texture.Width,
                Height = texture.Height,
                Mipmaps = 1,
                Format = PixelFormat.UncompressedR8G8B8A8,
            });
            Raylib.ImageResize(ref image, place.Width, place.Height);
            var top = height - place.Y - place.Height;
            var length = place.Width * 4;
            for (var row = 0; row < place.Height; row++)
            {
                var from = new Span<byte>((byte*)image.Data + row * length, length);
                from.CopyTo(pixels.AsSpan(((top + row) * width + place.X) * 4));
            }
            Raylib.UnloadImage(image);
        }
        return new(width, height, pixels);
    }
}
