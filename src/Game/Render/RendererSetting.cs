using Engine.Core;
using Game.App;

namespace Game.Render;

/// <summary>The renderers of one model or effect, changed together.</summary>
public abstract class RendererSetting : Component
{
    public abstract RendererSettingType GetRendererSettingType();

    protected override void OnEnable() => VezRendererManager.Instance.AddRendererSetting(this);

    protected override void OnDisable()
    {
        if (VezRendererManager.IsInstance())
            VezRendererManager.Instance.RemoveRendererSetting(this);
    }
}
