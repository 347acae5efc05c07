namespace Game.Render;

/// <summary>An effect. Where one is, something has been played already.</summary>
public sealed class FXRendererSetting : GatheringRendererSetting
{
    public override RendererSettingType GetRendererSettingType() => RendererSettingType.FX_Base;
}
