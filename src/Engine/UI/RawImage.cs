using Engine.Core;
using Engine.Graphics;

namespace Engine.UI;

/// <summary>Shows a whole texture, such as the picture of a camera.</summary>
public sealed class RawImage : Graphic
{
    [Content] Texture? texture;

    public Texture? Texture { get => texture; set => Set(ref texture, value); }

    protected override void Paint(Painter painter)
    {
        painter.Use(texture);
        // What the card has drawn itself begins at the lower edge.
        var foot = texture is RenderTexture ? 0 : 1;
        painter.Quad(Rect.Corner, Rect.Corner + Rect.Size, new(0, foot), new(1, 1 - foot));
    }
}
