namespace Game.Render;

/// <summary>What a model or an effect is, for changes that go to some kinds only.</summary>
[Flags]
public enum RendererSettingType
{
    BG_Base = 1,
    CRT_Base = 2,
    CRT_FX_Ghost = 4,
    CRT_FX_Dead = 8,
    FX_Base = 16,
    FX_UVAnimation = 32,

    UTIL_BG = BG_Base,
    UTIL_CRT = CRT_Base | CRT_FX_Ghost | CRT_FX_Dead,
    UTIL_FX = FX_Base | FX_UVAnimation,
    UTIL_All = 63,
}
