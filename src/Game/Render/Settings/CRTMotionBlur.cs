using System.Numerics;
using Engine.Core;
using Engine.Graphics;

namespace Game.Render;

/// <summary>
/// A part of a body as it stood a moment ago: it follows, grows and fades, and takes along what was made for it.
/// </summary>
public sealed class CRTMotionBlur : Component
{
    const string Ghost = "TavolenMOK/Character/Ghost";
    const float Growth = 0.1f;

    MeshRenderer? m_meshRenderer;
    Mesh? baked;
    GameObject? m_goOwner;
    float m_currentTime, m_duration = 1.5f;

    public void SetBlurInfo(Renderer part, float duration)
    {
        m_goOwner = part.GameObject;
        m_duration = duration;
        if (part is SkinnedMeshRenderer skin)
            skin.Bake(baked = new());
        if (baked || part is MeshRenderer { Mesh: { } mesh } && mesh)
            Show(baked ? baked : ((MeshRenderer)part).Mesh, part.SharedMaterial);
    }

    void Show(Mesh? mesh, Material? look)
    {
        if (!look)
            return;
        var faded = new Material(look) { Shader = Shader.Find(Ghost) };
        var ids = VezIds;
        if (ids != null)
        {
            faded.Set(ids.SaturateHashID, 1);
            faded.Set(ids.OpacityHashID, 1);
            faded.Set(ids.RimColorHashID, GlobalCRTRendererSettingValue.INGAME_MOTIONBLUR_RIM_COLOR);
            var rim = GlobalCRTRendererSettingValue.INGAME_MOTIONBLUR_SPEC_RIM_INFO;
            var old = faded.GetVector(ids.SpecRimInfoHashID);
            faded.Set(ids.SpecRimInfoHashID, new Vector4(old.X, old.Y, rim.Z, rim.W));
            faded.Set(ids.MainColorHashID, Color.White);
        }
        m_meshRenderer = GameObject.GetOrAdd<MeshRenderer>();
        m_meshRenderer.Mesh = mesh;
        m_meshRenderer.SharedMaterial = faded;
        m_meshRenderer.CastsShadow = false;
    }

    static ShaderPropertyHashIDs? VezIds => App.VezRendererManager.PropertyHashIDs;

    protected override void OnFrame()
    {
        if (!m_meshRenderer || m_meshRenderer.SharedMaterial is not { } faded)
            return;
        m_currentTime += Time.Delta;
        if (m_currentTime >= m_duration)
            Destroy(GameObject);
        var part = m_currentTime / m_duration;
        Transform.LocalScale += new Vector3(part * Growth);
        if (m_goOwner)
            Transform.Position = m_goOwner.Transform.Position;
        if (VezIds is not { } ids)
            return;
        faded.Set(ids.SaturateHashID, part);
        faded.Set(ids.OpacityHashID, 1 - part);
    }

    protected override void OnDestroy()
    {
        if (m_meshRenderer)
            DestroyNow(m_meshRenderer.SharedMaterial);
        DestroyNow(baked);
    }
}
