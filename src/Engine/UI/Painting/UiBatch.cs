using Engine.Graphics;

namespace Engine.UI.Painting;

/// <summary>
/// One step of drawing a canvas: quads that go to the card at once, or another canvas that has its place between them.
/// </summary>
sealed class UiBatch
{
    /// <summary>How many pictures the shader can choose from.</summary>
    public const int MostPictures = 8;

    /// <summary>How many quads the card can count from where it begins.</summary>
    public const int MostQuads = 65536 / 4;

    public readonly List<Texture> Pictures = new(MostPictures);

    public int First, Count;

    /// <summary>The quad from which the card counts.</summary>
    public int Base;

    public RectMask? Mask;

    public Canvas? Inner;

    public void Clear()
    {
        Pictures.Clear();
        Inner = null;
        Mask = null;
        Count = 0;
    }
}
