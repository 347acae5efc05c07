using System.Collections;
using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Game.App;

namespace Game.Render;

/// <summary>
/// The looks of a body: outlined, burning, fading, lit by a blow. It stands on the model's root and is refreshed after every
/// change of outfit. Looks take the time of the game; one that begins ends a running one of its own kind.
/// </summary>
public sealed partial class CRTRendererSetting : RendererSetting
{
    const string OwnShaders = "TavolenMOK";
    const string Burn = "TavolenMOK/Character/Burn", Ghost = "TavolenMOK/Character/Ghost";
    const string PlayerOutline = "TavolenMOK/Character/PlayerOutline";

    // Near the ground bodies are darker; the light begins a little above it.
    const float OffGround = 0.1f;

    readonly List<Color> m_backupRimColors = [];
    readonly List<Vector4> m_backupSpecRimInfos = [];
    readonly List<bool> castsShadow = [];
    float m_backupShadowHeight = float.MinValue;
    Routine? burning, fading, shining;

    /// <summary>A flash is on it.</summary>
    public bool IsShining => shining is { IsDone: false };

    public override RendererSettingType GetRendererSettingType() => RendererSettingType.CRT_Base;

    /// <summary>What joins a hidden body is hidden, too.</summary>
    public override void AddRenderers<T>(GameObject gameObj, bool includeInactive, string onlyThe)
    {
        var before = Renderers.Count;
        base.AddRenderers<T>(gameObj, includeInactive, onlyThe);
        for (var i = before; i < Renderers.Count; i++)
            Renderers[i].Enabled = RendererEnabled;
    }

    public void RefreshRenderers()
    {
        RestoreShadow();
        ClearRenderers();
        AddRenderers<SkinnedMeshRenderer>(GameObject, includeInactive: true, OwnShaders);
        AddRenderers<MeshRenderer>(GameObject, includeInactive: true, OwnShaders);
        m_backupShadowHeight = float.MinValue;
        m_backupRimColors.Clear();
        m_backupSpecRimInfos.Clear();
    }

    /// <summary>Gathers the body's renderers; to be called after it or its outfit was put together.</summary>
    public void Refresh()
    {
        RefreshRenderers();
        if (VezGameSystem.IsInstance())
            ShadowShader = GraphicOptionSetting.IsShadowShader();
    }

    /// <summary>The shader wants to know how high the body stands.</summary>
    protected override void OnFrame()
    {
        if (!ShadowShader)
            return;
        var height = Transform.Position.Y + OffGround;
        if (height == m_backupShadowHeight)
            return;
        m_backupShadowHeight = height;
        if (Ids is { } ids)
            SetVector(ids.ShadowInfoHashID, new(1, height, 1, 1));
    }

    public void SetMainColor(Color mainColor)
    {
        if (Ids is { } ids)
            SetColor(ids.MainColorHashID, mainColor);
    }

    // ---- Outlines

    /// <summary>Outlines the player's own hero, whose shape then shows through whatever stands before him.</summary>
    public bool ChangePlayerOutlineShader(Color outlineColor, float outlineMultiplier, float outlineWidth)
    {
        ChangePlayerOutlineShader(PlayerOutline);
        return SetOutline(outlineColor, outlineMultiplier, outlineWidth);
    }

    /// <summary>Until <see cref="RendererSetting.RestoreShader"/>.</summary>
    public bool ChangeOutlineShader(Color outlineColor, float outlineMultiplier, float outlineWidth)
    {
        ChangeShaderEX("Outline");
        return SetOutline(outlineColor, outlineMultiplier, outlineWidth);
    }

    bool SetOutline(Color color, float multiplier, float width)
    {
        if (Ids is { } ids)
        {
            SetColor(ids.OutlineColorHashID, color);
            SetFloat(ids.OutlineMultiplierHashID, multiplier);
            SetFloat(ids.OutlineWidthHashID, width);
        }
        m_backupShadowHeight = float.MinValue;
        return true;
    }

    // ---- Burning away, and out of the fire

    public static Shader? BurnShader => VezAssetBundleManager.ResourcesLoad<Shader>(Shader.Folder + Burn);

    /// <param name="shaderKeep">What has burnt away stays away.</param>
    public void ChangeBurnShader(bool fadeOut, float duration, bool shaderKeep)
    {
        burning?.Stop();
        if (!fadeOut)
            RestoreShader();
        else
            SetShadow(false);
        ChangeShader(Burn);
        SetBurn(fadeOut ? new(1, 0.25f, 2.5f, 0) : new(0, 0.25f, 0, 1));
        burning = StartRoutine(fadeOut ? BurnOutCoroutine(duration, shaderKeep) : BurnInCoroutine(duration));
    }

    void SetBurn(Vector4 info)
    {
        if (Ids is { } ids)
            SetVector(ids.BurnInfoHashID, info);
    }

    IEnumerator BurnOutCoroutine(float duration, bool shaderKeep)
    {
        yield return Fade(duration * 0.3f, t => SetBurn(new(1, 0.25f, 2.5f, t)));
        yield return Fade(duration * 0.7f, t => SetBurn(new(1 - t, 0.25f, 2.5f, 1)));
        EndLook(restore: !shaderKeep);
        if (!shaderKeep)
            RestoreShadow();
    }

    IEnumerator BurnInCoroutine(float duration)
    {
        yield return Fade(duration * 0.5f, t => SetBurn(new(t, 0.25f, 0, 1)));
        yield return Fade(duration * 0.5f, t => SetBurn(new(1, 0.25f, 0, 1 - t)));
        EndLook(restore: true);
        RestoreShadow();
    }

    /// <summary>Bodies throw the shadows that they were made to throw, or for a while none.</summary>
    public void SetShadow(bool bShow)
    {
        if (bShow)
        {
            RestoreShadow();
            return;
        }
        if (castsShadow.Count > 0)
            return; // they throw none already
        foreach (var renderer in Renderers)
        {
            castsShadow.Add(renderer && renderer.CastsShadow);
            if (renderer)
                renderer.CastsShadow = false;
        }
    }

    void RestoreShadow()
    {
        for (var i = 0; i < castsShadow.Count && i < Renderers.Count; i++)
            if (Renderers[i] is { } renderer && renderer)
                renderer.CastsShadow = castsShadow[i];
        castsShadow.Clear();
    }

    // ---- Fading like a ghost

    /// <param name="shaderKeep">Once faded it stays so.</param>
    public void ChangeGhostShader(bool fadeOut, float duration, bool shaderKeep)
    {
        fading?.Stop();
        if (!fadeOut)
            RestoreShader();
        ChangeShader(Ghost);
        SetGhost(fadeOut ? 1 : 0);
        fading = StartRoutine(fadeOut ? GhostOutCoroutine(duration, shaderKeep) : GhostInCoroutine(duration));
    }

    void SetGhost(float left)
    {
        if (Ids is not { } ids)
            return;
        SetFloat(ids.SaturateHashID, left);
        SetFloat(ids.OpacityHashID, left);
    }

    IEnumerator GhostOutCoroutine(float duration, bool shaderKeep)
    {
        yield return Fade(duration, t => SetGhost(1 - t));
        EndLook(restore: !shaderKeep);
    }

    IEnumerator GhostInCoroutine(float duration)
    {
        yield return Fade(duration, SetGhost);
        EndLook(restore: true);
    }

    static IEnumerator Fade(float duration, Action<float> write)
    {
        for (var t = 0f; t < 1;)
        {
            yield return Wait.EndOfFrame;
            t = duration > 0 ? Math.Min(t + Time.Delta / duration, 1) : 1;
            write(t);
        }
    }

    void EndLook(bool restore)
    {
        if (restore)
            RestoreShader();
        m_backupShadowHeight = float.MinValue;
    }

    // ---- Lit by a blow

    /// <param name="rimInfo">How sharp, and how strong.</param>
    public void SetRimLight(Color rimColor, Vector2 rimInfo, float delay)
    {
        shining?.Stop();
        shining = StartRoutine(RimLightCoroutine(rimColor, rimInfo, delay));
    }

    IEnumerator RimLightCoroutine(Color rimColor, Vector2 rimInfo, float delay)
    {
        SetBackupRimInfo();
        if (Ids is { } ids)
            foreach (var renderer in Renderers)
            {
                if (!renderer || !renderer.Enabled)
                    continue;
                var isOther = HasOtherLighting(renderer);
                foreach (var material in renderer.Materials)
                {
                    SetColor(material, ids.RimColorHashID, rimColor);
                    if (GetVector(material, ids.SpecRimInfoHashID, out var info))
                        material.Set(ids.SpecRimInfoHashID, isOther
                            ? new Vector4(info.X, info.Y, info.X, rimInfo.Y * 0.3f)
                            : new(info.X, info.Y, rimInfo.X, rimInfo.Y));
                }
            }
        yield return Wait.Seconds(delay);
        ResetBackupRimInfo();
    }

    /// <summary>Remembers the rims as they are, unless some are remembered already.</summary>
    public void SetBackupRimInfo()
    {
        if (m_backupRimColors.Count > 0 || Ids is not { } ids)
            return;
        foreach (var renderer in Renderers)
            if (renderer)
                foreach (var material in renderer.Materials)
                {
                    m_backupRimColors.Add(material.GetColor(ids.RimColorHashID));
                    m_backupSpecRimInfos.Add(material.GetVector(ids.SpecRimInfoHashID));
                }
    }

    public void ResetBackupRimInfo()
    {
        if (m_backupRimColors.Count == 0 || Ids is not { } ids)
            return;
        var at = 0;
        foreach (var renderer in Renderers)
            if (renderer)
                foreach (var material in renderer.Materials)
                {
                    if (at < m_backupRimColors.Count)
                    {
                        SetColor(material, ids.RimColorHashID, m_backupRimColors[at]);
                        SetVector(material, ids.SpecRimInfoHashID, m_backupSpecRimInfos[at]);
                    }
                    at++;
                }
        m_backupRimColors.Clear();
        m_backupSpecRimInfos.Clear();
    }
}
