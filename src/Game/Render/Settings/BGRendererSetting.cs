namespace Game.Render;

/// <summary>The renderers of a part of the surroundings. Changes reach them once this has been refreshed.</summary>
public sealed class BGRendererSetting : GatheringRendererSetting
{
    public override RendererSettingType GetRendererSettingType() => RendererSettingType.BG_Base;
}
