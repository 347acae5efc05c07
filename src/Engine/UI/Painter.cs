using System.Numerics;
using Engine.Graphics;
using Engine.UI.Painting;

namespace Engine.UI;

/// <summary>
/// What a <see cref="Graphic"/> paints on: quads in its own coordinates. Spots are places in the picture, from 0 0 at
/// its upper left corner to 1 1.
/// </summary>
public sealed class Painter
{
    // What a quad shows: its colour alone, a picture, or a shape that only has an alpha.
    internal const uint Plain = 0, Picture = 1, Shape = 2;

    UiVertex[] vertices = new UiVertex[4 * 256];
    Vector3 origin, right, up;
    Vector4 shade;
    uint gray, kind;

    /// <summary>The pictures of the batch that the quads go to.</summary>
    internal List<Texture> Pictures = [];

    /// <summary>How many quads were painted.</summary>
    internal int Count { get; private set; }

    /// <summary>Whether a picture was needed for which the batch has no place.</summary>
    internal bool IsFull { get; private set; }

    /// <summary>More batches with a single picture each are better than one with many.</summary>
    internal bool KeepsPicturesApart { get; set; }

    /// <summary>
    /// Whether a batch that had so many pictures can't take what was painted last, or had better not.
    /// </summary>
    internal bool HasOutgrown(int pictures) => IsFull || KeepsPicturesApart && Pictures.Count > Math.Max(pictures, 1);

    internal ReadOnlySpan<UiVertex> Vertices => vertices.AsSpan(0, Count * 4);

    /// <summary>Pixels of the screen for each unit of the canvas.</summary>
    public float PixelsPerUnit { get; internal set; } = 1;

    /// <summary>Where the lower left corner of the screen lies in the world.</summary>
    internal Vector2 FirstPixel { get; set; }

    /// <summary>Where the graphic's own coordinates lie in the world.</summary>
    internal (Vector3 Origin, Vector3 Right, Vector3 Up) Axes => (origin, right, up);

    internal void Begin(Graphic graphic)
    {
        ref readonly var place = ref graphic.Transform.ToWorld;
        origin = place.Translation;
        right = new(place.M11, place.M12, place.M13);
        up = new(place.M21, place.M22, place.M23);
        shade = graphic.Shade;
        gray = (uint)(Math.Clamp(graphic.Gray, 0, 1) * 255) << 16;
        Count = 0;
        IsFull = false;
        kind = gray;
    }

    /// <summary>What the next quads show; null for their colour alone.</summary>
    public void Use(Texture? picture) => Use(picture, Picture);

    internal void Use(Texture? picture, uint what)
    {
        if (picture == null)
        {
            kind = Plain | gray;
            return;
        }
        var place = Pictures.IndexOf(picture);
        if (place < 0)
        {
            place = Pictures.Count;
            if (place < UiBatch.MostPictures)
                Pictures.Add(picture);
            else
                IsFull = true;
        }
        kind = (uint)place | what << 8 | gray;
    }

    /// <summary>An upright rectangle. The spots are those of its lower left and upper right corner.</summary>
    public void Quad(Vector2 min, Vector2 max, Vector2 spotMin, Vector2 spotMax) =>
        Quad(
            min, new(max.X, min.Y), max, new(min.X, max.Y),
            spotMin, new(spotMax.X, spotMin.Y), spotMax, new(spotMin.X, spotMax.Y));

    /// <summary>A quad with any four corners, going round.</summary>
    public void Quad(
        Vector2 a, Vector2 b, Vector2 c, Vector2 d,
        Vector2 spotA, Vector2 spotB, Vector2 spotC, Vector2 spotD)
    {
        var color = Mix(Vector4.One);
        var quad = Next();
        quad[0] = new(At(a), spotA, color, kind);
        quad[1] = new(At(b), spotB, color, kind);
        quad[2] = new(At(c), spotC, color, kind);
        quad[3] = new(At(d), spotD, color, kind);
    }

    /// <summary>
    /// An upright rectangle given by its place in the world, with a colour for each of its lower and upper edge.
    /// </summary>
    internal void WorldQuad(Vector3 min, Vector3 across, Vector3 high, Vector2 spotMin, Vector2 spotMax,
        Vector4 below, Vector4 above)
    {
        var low = Mix(below);
        var top = Mix(above);
        var quad = Next();
        quad[0] = new(min, spotMin, low, kind);
        quad[1] = new(min + across, new(spotMax.X, spotMin.Y), low, kind);
        quad[2] = new(min + across + high, spotMax, top, kind);
        quad[3] = new(min + high, new(spotMin.X, spotMax.Y), top, kind);
    }

    Vector3 At(Vector2 place) => origin + right * place.X + up * place.Y;

    /// <summary>Room for the corners of a further quad.</summary>
    Span<UiVertex> Next()
    {
        if (Count * 4 == vertices.Length)
            Array.Resize(ref vertices, vertices.Length * 2);
        Count++;
        return vertices.AsSpan((Count - 1) * 4, 4);
    }

    uint Mix(Vector4 color)
    {
        color = Vector4.Clamp(color * shade, Vector4.Zero, Vector4.One) * 255 + new Vector4(0.5f);
        return (uint)color.X | (uint)color.Y << 8 | (uint)color.Z << 16 | (uint)color.W << 24;
    }
}
