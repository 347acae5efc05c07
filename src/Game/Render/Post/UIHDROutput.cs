using System.Numerics;
using Engine.Core;
using Engine.Graphics;

namespace Game.Render;

/// <summary>The finished picture of a camera that looks at somebody for a screen.</summary>
public class UIHDROutput : Component
{
    public RenderTexture? Picture { get; set; }

    /// <summary>The screen shows it in that size, in pixels.</summary>
    public void Refresh(Vector2 size)
    {
        var (width, height) = (Math.Max(1, (int)size.X), Math.Max(1, (int)size.Y));
        if (!Picture || Picture.Width != width || Picture.Height != height)
        {
            if (Picture)
                Destroy(Picture);
            Picture = new(width, height);
        }
        if (Get<Camera>() is { } camera)
            camera.Target = Picture;
    }

    protected override void OnDestroy()
    {
        if (Picture)
            Destroy(Picture);
    }
}
