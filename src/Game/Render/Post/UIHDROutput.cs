using Engine.Core;
using Engine.Graphics;

namespace Game.Render;

/// <summary>The finished picture of a camera that looks at somebody for a screen.</summary>
public class UIHDROutput : Component
{
    public RenderTexture? Picture { get; set; }
}
