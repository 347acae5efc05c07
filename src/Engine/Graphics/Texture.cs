using System.Collections.Concurrent;
using Engine.Assets;
using Engine.Core;
using Engine.Device;
using Raylib_cs;

namespace Engine.Graphics;

/// <summary>A picture on the graphics card, read from a PNG file. Read without a window, it has only its size.</summary>
public sealed unsafe class Texture : Asset
{
    // What nobody uses any more. Finalizers run on a thread of their own, which must not touch OpenGL.
    static readonly ConcurrentQueue<(int Context, Texture2D Texture)> dropped = [];

    readonly int context = Window.Context;
    readonly Texture2D texture;

    Texture(int width, int height, byte[] pixels)
    {
        (Width, Height) = (width, height);
        if (!Window.IsOpen)
            return;
        fixed (byte* data = pixels)
            texture = Raylib.LoadTextureFromImage(new() { Data = data, Width = width, Height = height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 });
        Raylib.GenTextureMipmaps(ref texture);
        Raylib.SetTextureFilter(texture, TextureFilter.Trilinear);
    }

    Texture(int width, int height)
    {
        (Width, Height) = (width, height);
        if (!Window.IsOpen)
            return;
        fixed (byte* nothing = new byte[width * height])
            texture = Raylib.LoadTextureFromImage(new() { Data = nothing, Width = width, Height = height, Mipmaps = 1, Format = PixelFormat.UncompressedGrayscale });
        Raylib.SetTextureFilter(texture, TextureFilter.Bilinear);
    }

    ~Texture() => Drop();

    /// <summary>An empty one with a single byte for each pixel, to be written piece by piece.</summary>
    internal static Texture Blank(int width, int height) => new(width, height);

    /// <summary>Replaces a part of a blank one, counted from its upper left corner. Rows of the pixels lie <paramref name="stride"/> apart.</summary>
    internal void Write(int x, int y, int width, int height, ReadOnlySpan<byte> pixels, int stride)
    {
        if (Handle == 0)
            return;
        var rows = new byte[width * height];
        for (var row = 0; row < height; row++)
            pixels.Slice(row * stride, width).CopyTo(rows.AsSpan(row * width));
        fixed (byte* data = rows)
            Rlgl.UpdateTexture(Handle, x, y, width, height, PixelFormat.UncompressedGrayscale, data);
    }

    public int Width { get; }
    public int Height { get; }

    /// <summary>0 if there is nothing to show in this window.</summary>
    internal uint Handle => context == Window.Context ? texture.Id : 0;

    /// <summary>Any thread unpacks the file; the main thread hands it to the graphics card.</summary>
    internal static Func<Texture> Read(AssetFile file) => Unpack(file.ReadBytes(), file.Path + ".png");

    /// <summary>The same for the bytes of a PNG file that stand in another file.</summary>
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

    /// <summary>Takes off the graphics card what was dropped since the last time.</summary>
    internal static void FreeDropped()
    {
        while (dropped.TryDequeue(out var gone))
            if (gone.Context == Window.Context)
                Raylib.UnloadTexture(gone.Texture);
    }

    internal override void Dismantle()
    {
        base.Dismantle();
        GC.SuppressFinalize(this);
        Drop();
    }

    void Drop()
    {
        if (texture.Id != 0)
            dropped.Enqueue((context, texture));
    }
}
