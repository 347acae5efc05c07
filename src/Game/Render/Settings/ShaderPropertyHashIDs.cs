using Engine.Graphics;

namespace Game.Render;

/// <summary>The shader values that the game's code reads and writes, looked up by name only once.</summary>
public sealed class ShaderPropertyHashIDs
{
    // Textures
    public readonly PropertyId MainTexHashID = "_MainTex", WaterBumpTexHashID = "_WaterBumpMap", ScreenTexHashID = "_ScreenMap", NoiseTexHashID = "_NoiseMap",
        CloudShadowTexHashID = "_CloudShadowMap", FlamedTexHashID = "_FlamedMap", RampTexHashID = "_RampMap", GGXLookUpTexHashID = "_GGXLookUpTex",
        BlurTexHashID = "_BlurTex", FocusTexHashID = "_FocusTex", LookUpTexHashID = "_LookUpTex", MaskTexHashID = "_MaskTex", Mask2TexHashID = "_Mask2Tex";

    // Colours
    public readonly PropertyId MainColorHashID = "_Color", HightLightColorHashID = "_HightLightingColor", MaskOneColorHashID = "_MaskOneColor",
        MaskTwoColorHashID = "_MaskTwoColor", RimColorHashID = "_RimColor", CloudColorHashID = "_CloudColor", OutlineColorHashID = "_OutlineColor",
        HorizontalColorHashID = "_HorizontalColor", ZenithColorHashID = "_ZenithColor", FogColorHashID = "_FogColor", NoiseColorHashID = "_NoiseColor",
        SpecColorHashID = "_SpecColor", ShadowColorHashID = "_ShadowColor";

    // Several numbers at once
    public readonly PropertyId SpecRimInfoHashID = "_SpecRimInfo", BurnInfoHashID = "_BurnInfo", SquashInfoHashID = "_SquashInfo", FogInfoHashID = "_FogInfo",
        LightmapInfoHashID = "_LightMapInfo", CloudInfoHashID = "_CloudInfo", AmbientInfoHashID = "_AmbientInfo", FXAAInfoHashID = "_FXAAInfo",
        BlurInfoHashID = "_BlurInfo", ColorCorrectionInfoHashID = "_ColorCorrectionInfo", TimeOffsetHashID = "_TimeOffset",
        AnimationInfoHashID = "_AnimationInfo", ShadowInfoHashID = "_ShadowInfo", RampRotVecInfoHashID = "_RampLightVecInfo", CoeffsHashID = "_Coeffs";

    // Single numbers
    public readonly PropertyId OutlineMultiplierHashID = "_OutlineMultiplier", OutlineWidthHashID = "_OutlineWidth", OpacityHashID = "_Opacity",
        SaturateHashID = "_Saturate", GlowIntensityHashID = "_GlowIntensity", ExposureHashID = "_Exposure", RotationHashID = "_Rotation",
        HeightHashID = "_Height", OutputRatioHashID = "_OutputRatio", InvGlowThresholdHashID = "_InvGlowThreshold", BloomIntensityHashID = "_BloomIntensity",
        GlowThresholdHashID = "_GlowThreshold", GlowPreIntensityHashID = "_GlowPreIntensity", OutputIntensityHashID = "_OutputIntensity";
}
