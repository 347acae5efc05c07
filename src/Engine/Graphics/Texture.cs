using System.Buffers;
using System.Numerics;
using Engine.Assets;
using Engine.Device;
using Raylib_cs;

namespace Engine.Graphics;

/// <summary>
/// A picture on the graphics card, mostly read from a PNG file. Made without a window, it has only its size.
/// </summary>
public unsafe class Texture : Asset
{
    static readonly Dictionary<Vector4, Texture> plain = [];

    readonly int context = Window.Context;
    (float Bias, int Anisotropy) given = (0, 1);

    /// <param name="pixels">Red, green, blue and alpha of each, from the upper left corner.</param>
    public Texture(int width, int height, ReadOnlySpan<byte> pixels) : this(width, height)
    {
        if (!Window.IsOpen)
            return;
        var made = Load(width, height, pixels, PixelFormat.UncompressedR8G8B8A8);
        if (width * height > 1)
        {
            Raylib.GenTextureMipmaps(ref made);
            Raylib.SetTextureFilter(made, TextureFilter.Trilinear);
        }
        CardId = made.Id;
    }

    private protected Texture(int width, int height)
    {
        Width = width;
        Height = height;
    }

    ~Texture() => Drop();

    /// <summary>An empty one with a single byte for each pixel, to be written piece by piece.</summary>
    internal static Texture Blank(int width, int height)
    {
        if (!Window.IsOpen)
            return new(width, height);
        var made = Load(width, height, new byte[width * height], PixelFormat.UncompressedGrayscale);
        Raylib.SetTextureFilter(made, TextureFilter.Bilinear);
        return new(width, height) { CardId = made.Id };
    }

    static Texture2D Load(int width, int height, ReadOnlySpan<byte> pixels, PixelFormat format)
    {
        fixed (byte* data = pixels)
            return Raylib.LoadTextureFromImage(
                new() { Data = data, Width = width, Height = height, Mipmaps = 1, Format = format });
    }

    /// <summary>
    /// Replaces a part of a blank one, counted from its upper left corner. Rows of the pixels lie
    /// <paramref name="stride"/> apart.
    /// </summary>
    internal void Write(int x, int y, int width, int height, ReadOnlySpan<byte> pixels, int stride)
    {
        if (Handle == 0)
            return;
        var rows = ArrayPool<byte>.Shared.Rent(width * height);
        for (var row = 0; row < height; row++)
            pixels.Slice(row * stride, width).CopyTo(rows.AsSpan(row * width));
        fixed (byte* data = rows)
            Rlgl.UpdateTexture(Handle, x, y, width, height, PixelFormat.UncompressedGrayscale, data);
        ArrayPool<byte>.Shared.Return(rows);
    }

    public int Width { get; }
    public int Height { get; }

    /// <summary>Below 0 it looks sharper from far away, above 0 softer.</summary>
    public float Blur { get; set; }

    /// <summary>0 if there is nothing to show in this window.</summary>
    internal uint Handle => context == Window.Context && !IsDestroyed ? CardId : 0;

    private protected uint CardId { get; init; }

    /// <summary>The handle, for the world: there, textures are as fine as the quality of drawing allows.</summary>
    internal uint HandleFor(Quality quality)
    {
        // Processors take seconds for a single frame with sharper ones.
        var wanted = (Bias: Blur + quality.TextureLimit, Anisotropy: Window.DrawsByProcessor ? 1 : quality.Anisotropy);
        if (given != wanted && Width > 1 && this is not RenderTexture && Handle != 0)
        {
            const int bias = 0x4000, anisotropy = 0x3000;
            given = wanted;
            Rlgl.TextureParameters(Handle, bias, (int)(wanted.Bias * 100));
            Rlgl.TextureParameters(Handle, anisotropy, wanted.Anisotropy);
        }
        return Handle;
    }

    /// <summary>Any thread unpacks the file; the main thread hands it to the graphics card.</summary>
    internal static Func<Texture> Read(AssetFile file) => Unpack(file.ReadBytes(), file.Path + ".png");

    /// <summary>Unpacks the bytes of a PNG file, which may stand in another file.</summary>
    internal static Func<Texture> Unpack(ReadOnlySpan<byte> png, string shownAs)
    {
        var image = Raylib.LoadImageFromMemory(".png", png.ToArray());
        if (image.Data == null)
            throw new InvalidDataException($"{shownAs} is no PNG picture");
        Raylib.ImageFormat(ref image, PixelFormat.UncompressedR8G8B8A8);
        var pixels = new Span<byte>(image.Data, image.Width * image.Height * 4).ToArray();
        Raylib.UnloadImage(image);
        return () => new(image.Width, image.Height, pixels);
    }

    /// <summary>Squares in a colour that no artist would choose, in place of a picture that is missing.</summary>
    internal static Texture StandIn()
    {
        const int size = 64, square = 16;
        var pixels = new byte[size * size * 4];
        for (var i = 0; i < size * size; i++)
        {
            var isPink = (i % size / square + i / size / square) % 2 == 0;
            ReadOnlySpan<byte> color = isPink ? [255, 0, 200, 255] : [40, 0, 40, 255];
            color.CopyTo(pixels.AsSpan(i * 4));
        }
        return new(size, size, pixels);
    }

    /// <summary>A texture in one colour: what shaders get for one that a material does not have.</summary>
    internal static Texture Plain(Vector4 color)
    {
        if (!plain.TryGetValue(color, out var found) || found.Handle == 0)
        {
            var bytes = color * 255;
            plain[color] = found = new(1, 1, [(byte)bytes.X, (byte)bytes.Y, (byte)bytes.Z, (byte)bytes.W]);
        }
        return found;
    }

    internal override void Dismantle()
    {
        base.Dismantle();
        GC.SuppressFinalize(this);
        Drop();
    }

    private protected virtual void Drop() => Leftovers.Add(context, Rlgl.UnloadTexture, CardId);
}
