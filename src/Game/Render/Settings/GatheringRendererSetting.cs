using Engine.Graphics;

namespace Game.Render;

/// <summary>Works on everything that is drawn on and below its object.</summary>
public abstract class GatheringRendererSetting : RendererSetting
{
    /// <summary>Gathers the renderers anew; to be called after something has come or gone.</summary>
    public void Refresh() => RefreshRenderers();

    public void RefreshRenderers()
    {
        ClearRenderers();
        AddRenderers<Renderer>(GameObject, includeInactive: true, "");
    }
}
