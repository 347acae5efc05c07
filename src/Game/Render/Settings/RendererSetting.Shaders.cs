using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Game.App;

namespace Game.Render;

// Passing looks: other shaders for a while. The shaders of before the last change are kept, and only those.
public abstract partial class RendererSetting
{
    record struct BackupShaderInfo(Renderer Renderer, Shader? Shader);

    readonly List<BackupShaderInfo> BackupShaderInfos = [];

    public void BackupShader()
    {
        BackupShaderInfos.Clear();
        foreach (var renderer in Renderers)
            if (renderer)
                BackupShaderInfos.Add(new(renderer, ShaderOf(renderer)));
    }

    /// <summary>The name of the shader that it had before the last change, or "".</summary>
    public string FindBackupShaderName(Renderer renderer)
    {
        foreach (var saved in BackupShaderInfos)
            if (saved.Renderer == renderer)
                return saved.Shader?.Name ?? "";
        return "";
    }

    public void ChangeShader(string shaderName)
    {
        BackupShader();
        if (FindShader(shaderName) is not { } shader)
            return;
        foreach (var renderer in Renderers)
            if (renderer)
                SetShader(renderer, shader);
    }

    /// <summary>Each goes over to the variant of its shader whose name ends with this.</summary>
    public void ChangeShaderEX(string shaderType)
    {
        BackupShader();
        foreach (var renderer in Renderers)
        {
            if (!renderer)
                continue;
            var name = ShaderName(renderer);
            if (name.Contains(shaderType, StringComparison.Ordinal))
                continue;
            if (Shader.Find(name + shaderType) is { } shader)
                SetShader(renderer, shader);
            else
                VezLogManager.Error("Failed to shader{0}", name + shaderType);
        }
    }

    /// <summary>Changes the shaders for good: the old ones are not kept.</summary>
    public void ChangePlayerOutlineShader(string shaderName)
    {
        if (FindShader(shaderName) is not { } shader)
            return;
        foreach (var renderer in Renderers)
            if (renderer)
                SetShader(renderer, shader);
    }

    /// <summary>Back to the shaders of before the last change.</summary>
    public void RestoreShader()
    {
        foreach (var (renderer, shader) in BackupShaderInfos)
            if (renderer)
                SetShader(renderer, shader);
        BackupShaderInfos.Clear();
    }

    /// <summary>Puts a part of an outfit in the place of the one with the same name.</summary>
    /// <param name="hasNoiseEffect">Light flows over the new one.</param>
    public void ReplaceRendererWithObjectName(GameObject? gameObj, bool hasNoiseEffect)
    {
        if (!gameObj
            || gameObj.Get<Renderer>() is not { } made
            || Renderers.Find(r => r && r.Name == gameObj.Name) is not { } old)
            return;
        if (hasNoiseEffect && VezRendererManager.IsInstance() && VezRendererManager.Instance.NoiseFlowMat is { } flow)
            made.SharedMaterials = [.. made.SharedMaterials, flow];
        for (var i = 0; i < BackupShaderInfos.Count; i++)
            if (BackupShaderInfos[i].Renderer == old)
                BackupShaderInfos[i] = BackupShaderInfos[i] with { Renderer = made };
        SetShader(made, ShaderOf(old));
        made.Transform.SetParent(old.Transform.Parent, keepWorld: false);
        made.Transform.LocalPosition = default;
        made.Transform.Rotation = Quaternion.Identity;
        made.Transform.LocalScale = Vector3.One;
        made.Enabled = RendererEnabled;
        Renderers[Renderers.IndexOf(old)] = made;
        Destroy(old.GameObject);
    }

    static Shader? ShaderOf(Renderer renderer) =>
        renderer.SharedMaterial is { } material && material ? material.Shader : null;

    static void SetShader(Renderer renderer, Shader? shader)
    {
        if (renderer.Material is { } own && own)
            own.Shader = shader;
    }

    static Shader? FindShader(string name)
    {
        var found = Shader.Find(name);
        if (found == null)
            VezLogManager.Warning("Shader Not Found {0}", name);
        return found;
    }
}
