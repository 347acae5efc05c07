using Engine.Graphics;

namespace Game.Render;

/// <summary>A lasting look that can work on what another setting of the same body has gathered.</summary>
public abstract class BorrowingRendererSetting : RendererSetting
{
    public void RefreshRenderers()
    {
        ClearRenderers();
        AddRenderers<SkinnedMeshRenderer>(GameObject, includeInactive: false, "");
        AddRenderers<MeshRenderer>(GameObject, includeInactive: false, "");
    }

    public void Refresh(RendererSetting? res)
    {
        if (res && res.GetRendererCount() > 0)
            ReplaceRenderers(res);
        if (GetRendererCount() == 0)
            RefreshRenderers();
    }
}
