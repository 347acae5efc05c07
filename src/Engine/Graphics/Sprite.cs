using System.Globalization;
using System.Numerics;
using Engine.Assets;

namespace Engine.Graphics;

/// <summary>
/// A picture of the UI, or a part of a larger one: the compiler packs those of a folder into common pages, so that a
/// whole screen is drawn with few textures. A PNG file is a sprite by itself.
/// </summary>
public sealed class Sprite(Texture texture, Vector4 pixels, Vector2 size, Vector4 border = default) : Asset
{
    public const string Ending = ".sprite";

    public Texture Texture => texture;

    /// <summary>
    /// Its part of the texture: left, top, width and height in pixels, counted from the upper left corner.
    /// </summary>
    public Vector4 Pixels => pixels;

    /// <summary>Natural width and height on a screen of 1280 × 720.</summary>
    public Vector2 Size => size;

    /// <summary>How much at the left, bottom, right and top keeps its size when the middle is stretched.</summary>
    public Vector4 Border => border;

    /// <summary>What the compiler writes for one sprite: its page, then its values.</summary>
    public static string Write(string page, Vector4 pixels, Vector2 size, Vector4 border) =>
        page + string.Concat(Array.ConvertAll(
            [pixels.X, pixels.Y, pixels.Z, pixels.W, size.X, size.Y, border.X, border.Y, border.Z, border.W],
            value => '|' + value.ToString(CultureInfo.InvariantCulture)));

    internal static AssetWork Read(AssetFile file)
    {
        var parts = file.ReadText().Split('|');
        var v = Array.ConvertAll(parts[1..], text => float.Parse(text, CultureInfo.InvariantCulture));
        return new(() => Content.Load<Texture>(parts[0]) is { } page
            ? new Sprite(page, new(v[0], v[1], v[2], v[3]), new(v[4], v[5]), new(v[6], v[7], v[8], v[9]))
            : throw new InvalidDataException($"the picture {file.Path} has lost its page {parts[0]}"))
        {
            Needs = () => [(typeof(Texture), parts[0])],
        };
    }

    internal static AssetWork ReadPicture(AssetFile file) => new(() => Whole(Content.Load<Texture>(file.Path)!))
    {
        Needs = () => [(typeof(Texture), file.Path)],
    };

    /// <summary>A sprite that shows all of a texture.</summary>
    public static Sprite Whole(Texture texture) =>
        new(texture, new(0, 0, texture.Width, texture.Height), new(texture.Width, texture.Height));
}
