namespace Game.Render;

/// <summary>The renderers of an effect. Each effect gets it when it is first played.</summary>
public sealed class FXRendererSetting : GatheringRendererSetting
{
    public override RendererSettingType GetRendererSettingType() => RendererSettingType.FX_Base;
}
