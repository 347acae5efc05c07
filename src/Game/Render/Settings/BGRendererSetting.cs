namespace Game.Render;

/// <summary>A part of the surroundings. It takes part once it has been refreshed.</summary>
public sealed class BGRendererSetting : GatheringRendererSetting
{
    public override RendererSettingType GetRendererSettingType() => RendererSettingType.BG_Base;
}
