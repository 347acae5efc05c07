using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Game.Model;
using Game.Render;

namespace Game.App;

/// <summary>
/// Where the renderers of all models and effects can be reached together, and the light of the world.
/// </summary>
public sealed class VezRendererManager : MonoSingleton<VezRendererManager>
{
    readonly List<RendererSetting> m_listRendererSettings = [];
    Material? m_noiseFlowMat;

    readonly ShaderPropertyHashIDs m_shaderPropertyHashIDs = new();

    /// <summary>
    /// What shaders call their values; null while there is no manager, which does not come into being by this.
    /// </summary>
    public static ShaderPropertyHashIDs? PropertyHashIDs => IsInstance() ? Instance.m_shaderPropertyHashIDs : null;

    /// <summary>The light and the air of the open world; null while the scene has none.</summary>
    public EnvironmentUpdate? Environment { get; private set; }

    /// <summary><see cref="Environment"/>, without bringing a manager into being.</summary>
    public static EnvironmentUpdate? GetEnvironment() =>
        IsInstance() && Instance.Environment ? Instance.Environment : null;

    /// <summary>What models are drawn with while they burn or appear.</summary>
    public Material? NoiseFlowMat => m_noiseFlowMat
        ? m_noiseFlowMat
        : m_noiseFlowMat = VezAssetBundleManager.ResourcesLoad<Material>("Shaders/Materials/NoiseFlowMat");

    public static void SetWorld(GameObject world)
    {
        if (IsInstance() && world.Get<EnvironmentUpdate>() is { } environment)
            Instance.Environment = environment;
    }

    public static void ClearWorld()
    {
        if (!IsInstance())
            return;
        Instance.ClearAllRendererSetting();
        Instance.Environment = null;
    }

    /// <summary>Fits light and air to a quality, after a world came or the player chose another one.</summary>
    public void RefreshEnvironment(GraphicOptionValue quality)
    {
        if (Environment)
            Environment.Refresh(quality);
    }

    public void RefreshEnvironment() => RefreshEnvironment(VezDataManager.Option.GameGraphic);

    public void AddRendererSetting(RendererSetting renderer) => m_listRendererSettings.Add(renderer);

    public void RemoveRendererSetting(RendererSetting renderer) => m_listRendererSettings.Remove(renderer);

    public void ClearAllRendererSetting() => m_listRendererSettings.Clear();

    public static bool IsWithRendererSetting(RendererSettingType a, RendererSettingType b) => (a & b) != 0;

    // ---- One change to all that are of some kinds

    public void SetFloat(PropertyId property, float value, RendererSettingType types) =>
        ForEach(types, (property, value), static (s, to) => s.SetFloat(to.property, to.value));

    public void SetVector(PropertyId property, Vector4 value, RendererSettingType types) =>
        ForEach(types, (property, value), static (s, to) => s.SetVector(to.property, to.value));

    public void SetMatrix(PropertyId property, Matrix4x4 value, RendererSettingType types) =>
        ForEach(types, (property, value), static (s, to) => s.SetMatrix(to.property, to.value));

    public void SetColor(PropertyId property, Color color, RendererSettingType types) =>
        ForEach(types, (property, color), static (s, to) => s.SetColor(to.property, to.color));

    public void SetTexture(PropertyId property, Texture? texture, RendererSettingType types) =>
        ForEach(types, (property, texture), static (s, to) => s.SetTexture(to.property, to.texture));

    public void SetTextureOffset(PropertyId texture, Vector2 offset, RendererSettingType types) =>
        ForEach(types, (texture, offset), static (s, to) => s.SetTextureOffset(to.texture, to.offset));

    public void SetTextureScale(PropertyId texture, Vector2 scale, RendererSettingType types) =>
        ForEach(types, (texture, scale), static (s, to) => s.SetTextureScale(to.texture, to.scale));

    /// <inheritdoc cref="RendererSetting.SetBoneQuality"/>
    public void SetBoneQuality(int quality) =>
        ForEach(RendererSettingType.UTIL_All, quality, static (s, to) => s.SetBoneQuality(to));

    /// <summary>Tells bodies whether they have to know how high they stand, for their shadows.</summary>
    public void SetShadow(bool value, RendererSettingType types) =>
        ForEach(types, value, static (s, to) => s.ShadowShader = to);

    /// <summary>
    /// Changes all that are of one of these kinds. The value is handed on, so that no closure is made in a frame.
    /// </summary>
    public void ForEach<T>(RendererSettingType types, T value, Action<RendererSetting, T> change)
    {
        for (var i = m_listRendererSettings.Count - 1; i >= 0; i--)
            if (IsWithRendererSetting(m_listRendererSettings[i].GetRendererSettingType(), types))
                change(m_listRendererSettings[i], value);
    }
}
