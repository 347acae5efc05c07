using Engine.Core;
using Engine.Device;
using Engine.Graphics;
using Game.App;
using Game.Model;

namespace Game.Render;

/// <summary>
/// What the levels of quality make of a world, beside its <see cref="EnvironmentUpdate"/>; and what they make of drawing as a
/// whole.
/// </summary>
public sealed class GraphicOptionSetting : Component
{
    const string ShadowQuad = "ShadowQuad";

    public GraphicOptionInfo HighGraphicOption = new();
    public GraphicOptionInfo LowGraphicOption = new();

    public GraphicOptionInfo GetGraphicOptionInfo(GraphicOptionValue eValue) =>
        eValue == GraphicOptionValue.Low ? LowGraphicOption : HighGraphicOption;

    /// <summary>Lights the world as it is meant to be at that level.</summary>
    public void Refresh(GraphicOptionValue eValue)
    {
        var info = GetGraphicOptionInfo(eValue);
        if (!info.IsInitialized || GetCurrentDirectionalLight() is not { } light)
            return;
        light.Color = info.directionalLightColor;
        light.Strength = info.directionalLightIntensity;
        light.Ambient = info.ambientColor;
        light.Shadows = eValue switch
        {
            GraphicOptionValue.Low => ShadowKind.None,
            GraphicOptionValue.High => ShadowKind.Hard,
            _ => ShadowKind.Soft,
        };
        if (Get<EnvironmentUpdate>() is { } environment)
        {
            SetFog(environment.BackgoundInfo, info.fogColor, info.fogHeight, info.fogDensity, info.fogStart, info.fogEnd);
            environment.BackgoundInfo.NoiseColor = info.noiseColor;
            environment.BackgoundInfo.NoiseFactor = info.noiseFactor;
            environment.CharacterInfo.AmbientUpperIntensity = info.ambientUpperIntensity;
            environment.CharacterInfo.AmbientLowerIntensity = info.ambientLowerIntensity;
            environment.CharacterInfo.SpecularColor = info.specularColor;
        }
        if (VezRendererManager.IsInstance())
            VezRendererManager.Instance.SetShadow(true, RendererSettingType.CRT_Base);
        if (Camera.Main is not { } camera)
            return;
        if (camera.Transform.Find(ShadowQuad) is { } cheapShadows)
            cheapShadows.GameObject.SetActive(eValue == GraphicOptionValue.Low);
        if (camera.Get<HDROutput>() is { } output)
        {
            output.Iterations = info.hdrIterations;
            output.Refresh(eValue);
        }
    }

    static void SetFog(BackgroundEnvironmentInfo air, Color color, float height, float density, float start, float end)
    {
        air.FogColor = color;
        air.FogHeight = height;
        air.FogDensity = density;
        air.FogStart = start;
        air.FogEnd = end;
    }

    /// <summary>Lights a world in one of its three moods, by chance.</summary>
    public void SetZarnLightColor(GraphicOptionInfo info, Light directionalLight)
    {
        if (!TryGet<EnvironmentUpdate>(out var environment))
            return;
        var air = environment.BackgoundInfo;
        switch (Random.Shared.Next(3))
        {
            case 0:
                directionalLight.Color = info.directionalLightColor;
                SetFog(air, info.fogColor, info.fogHeight, info.fogDensity, info.fogStart, info.fogEnd);
                break;
            case 1:
                directionalLight.Color = info.directionalLightColor_Sub1;
                SetFog(air, info.fogColor_sub1, info.fogHeight_sub1, info.fogDensity_sub1, info.fogStart_sub1, info.fogEnd_sub1);
                break;
            default:
                directionalLight.Color = info.directionalLightColor_Sub2;
                SetFog(air, info.fogColor_sub2, info.fogHeight_sub2, info.fogDensity_sub2, info.fogStart_sub2, info.fogEnd_sub2);
                break;
        }
    }

    public static Light? GetCurrentDirectionalLight() => World.Current.Service<Drawing>().Lights.Find(LightsTheWorld);

    /// <summary>It belongs to something, and reaches those who live there.</summary>
    internal static bool LightsTheWorld(Light light) =>
        (light.LayerMask >> (int)RenderLayer.Lit & 1) != 0 && light.Transform.Parent;

    /// <summary>Bodies always know how high they stand.</summary>
    public static bool IsShadowShader() => true;

    // ---- Drawing as a whole

    static float? sceneShadowDistance;

    /// <summary>
    /// The level for a player who has not chosen yet: the best with a graphics card, the lowest without.
    /// </summary>
    public static GraphicOptionValue AutoChooseQualityLevel()
    {
        var chosen = Window.IsOpen && Window.DrawsByProcessor ? GraphicOptionValue.Low : GraphicOptionValue.Ultra;
        VezLogManager.Debug("AutoChooseGraphicQualityLevel {0}x{1}, processor count {2}, system memory size {3} = {4} level",
            Screen.Size.X, Screen.Size.Y, Environment.ProcessorCount, ThisDevice.Memory, chosen);
        return chosen;
    }

    /// <summary>What drawing may cost. The distance that a scene wants for its shadows stays.</summary>
    public static void UpdateQualitySettings(GraphicOptionValue eValue)
    {
        var quality = World.Current.Service<Drawing>().Quality;
        quality.Select((int)eValue);
        quality.ShadowDistance = sceneShadowDistance ?? quality.ShadowDistance;
    }

    /// <summary>Large scenes want shadows from further away.</summary>
    /// <param name="bReSet">Back to what the quality says.</param>
    public static void SetShadowDistance(float fDistance, bool bReSet)
    {
        sceneShadowDistance = bReSet ? null : fDistance;
        UpdateQualitySettings((GraphicOptionValue)World.Current.Service<Drawing>().Quality.Preset);
    }
}
