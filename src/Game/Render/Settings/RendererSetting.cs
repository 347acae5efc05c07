using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Game.App;

namespace Game.Render;

/// <summary>
/// The renderers of one model, effect or piece of scenery, changed together. Each has materials of its own from then on, so
/// others who share them keep theirs. What the values are, the first material says.
/// </summary>
public abstract partial class RendererSetting : MaterialPropertySetting
{
    const string OtherLighting = "PBREX";

    /// <summary>Destroyed ones stay in it until it is gathered anew.</summary>
    protected List<Renderer> Renderers = [];

    /// <summary>The materials know how high their object stands.</summary>
    public bool ShadowShader { get; set; }

    /// <summary>Whether they were last switched on or off.</summary>
    public bool RendererEnabled { get; private set; } = true;

    public abstract RendererSettingType GetRendererSettingType();

    protected override void OnEnable()
    {
        if (VezRendererManager.IsInstance())
            VezRendererManager.Instance.AddRendererSetting(this);
    }

    protected override void OnDisable()
    {
        if (VezRendererManager.IsInstance())
            VezRendererManager.Instance.RemoveRendererSetting(this);
    }

    protected static ShaderPropertyHashIDs? Ids => VezRendererManager.PropertyHashIDs;

    // ---- Which ones

    /// <summary>Adds the renderers on and below an object.</summary>
    /// <param name="onlyThe">A part of the name that their shader must have.</param>
    public virtual void AddRenderers<T>(GameObject gameObj, bool includeInactive, string onlyThe) where T : Renderer
    {
        if (!gameObj)
            return;
        foreach (var renderer in gameObj.GetAllBelow<T>(includeInactive))
            if (onlyThe == "" || ShaderName(renderer).Contains(onlyThe, StringComparison.Ordinal))
                Renderers.Add(renderer);
    }

    public void ClearRenderers() => Renderers.Clear();

    /// <summary>Works on the same renderers as another setting from now on, whatever happens to its list.</summary>
    public void ReplaceRenderers(RendererSetting? res)
    {
        if (res)
            Renderers = res.Renderers;
        else
            Renderers.Clear();
    }

    public int GetRendererCount() => Renderers.Count;

    public List<Renderer> FindRenderers(string name) => Renderers.FindAll(r => r && r.Name == name);

    public List<Renderer> FindRenderersWithShaderName(string shaderName) =>
        Renderers.FindAll(r => r && Array.Exists(r.SharedMaterials, m => m.Shader?.Name == shaderName));

    public bool IsShader(string shaderName) => Renderers.Exists(r => r && ShaderName(r) == shaderName);

    /// <summary>Around all of them and the middle of the world.</summary>
    public Bounds GetBoundBox()
    {
        var box = new Bounds(default, default);
        foreach (var renderer in Renderers)
            if (renderer)
                box = box.With(renderer.Bounds);
        return box;
    }

    protected static string ShaderName(Renderer renderer) => ShaderOf(renderer) is { } shader ? shader.Name : "";

    // ---- How they are drawn

    public void SetEnabledRenderers(bool value)
    {
        if (Renderers.Count == 0)
            return;
        foreach (var renderer in Renderers)
            if (renderer)
                renderer.Enabled = value;
        RendererEnabled = value;
    }

    public void SetShadowReceive(bool bEnable)
    {
        foreach (var renderer in Renderers)
            if (renderer && renderer is SkinnedMeshRenderer)
                renderer.TakesShadow = bEnable;
    }

    /// <param name="quality">How many bones a corner follows: 1, 2 or 4.</param>
    public void SetBoneQuality(int quality)
    {
        foreach (var renderer in Renderers)
            if (renderer && renderer is SkinnedMeshRenderer skin)
                skin.BonesEach = quality;
    }

    /// <summary>Below 0 the textures of the body look sharper from far away; for all who share them, too.</summary>
    public void SetUseMipMap(float fMipMapBias)
    {
        foreach (var renderer in Renderers)
            if (renderer && renderer is SkinnedMeshRenderer)
                foreach (var material in renderer.SharedMaterials)
                    if (material.Texture)
                        material.Texture.Blur = fMipMapBias;
    }

    public void SetFloat(PropertyId property, float value) => SetVector(property, new(value, 0, 0, 0));

    public void SetColor(PropertyId property, Color value) => SetVector(property, value.AsVector);

    public void SetVector(PropertyId property, Vector4 value)
    {
        for (var i = 0; i < Renderers.Count; i++)
            if (Renderers[i] is { } renderer && renderer)
                SetVector(renderer.Material, property, value);
    }

    public void SetMatrix(PropertyId property, in Matrix4x4 value)
    {
        foreach (var renderer in Renderers)
            if (renderer)
                SetMatrix(renderer.Material, property, value);
    }

    public void SetTexture(PropertyId property, Texture? value)
    {
        foreach (var renderer in Renderers)
            if (renderer)
                SetTexture(renderer.Material, property, value);
    }

    public void SetTextureOffset(PropertyId texture, Vector2 value)
    {
        foreach (var renderer in Renderers)
            if (renderer)
                SetTextureOffset(renderer.Material, texture, value);
    }

    public void SetTextureScale(PropertyId texture, Vector2 value)
    {
        foreach (var renderer in Renderers)
            if (renderer)
                SetTextureScale(renderer.Material, texture, value);
    }

    /// <summary>The rim of light, whose gleam stays as it is.</summary>
    public void SetSpecRimLightInfo(PropertyId property, float rimPower, float rimIntensity)
    {
        foreach (var renderer in Renderers)
            if (renderer && GetVector(renderer.Material, property, out var value))
                renderer.Material!.Set(property, HasOtherLighting(renderer)
                    ? value with { W = rimIntensity * 0.2f }
                    : value with { Z = rimPower, W = rimIntensity });
    }

    public void SetMaskColorInfo(PropertyId maskOneProperty, Color maskOneColor,
        PropertyId maskTwoProperty, Color maskTwoColor, PropertyId accProperty, Color accMaskColor)
    {
        foreach (var renderer in Renderers)
            if (!renderer)
                continue;
            else if (HasOtherLighting(renderer))
                SetColor(renderer.Material, accProperty, accMaskColor);
            else
            {
                SetColor(renderer.Material, maskOneProperty, maskOneColor);
                SetColor(renderer.Material, maskTwoProperty, maskTwoColor);
            }
    }

    /// <summary>Whether its own shader, not the one of a passing look, takes its light in the other way.</summary>
    protected bool HasOtherLighting(Renderer renderer)
    {
        var own = FindBackupShaderName(renderer);
        if (own == "")
            own = ShaderName(renderer);
        return own.Contains(OtherLighting, StringComparison.Ordinal);
    }
}
