using Engine.Core;
using Engine.Graphics;

namespace Game.Render;

/// <summary>Tints chosen materials together.</summary>
public sealed class MaterialColorChange : Component
{
    /// <summary>Tinted as they are: whoever shares them changes, too.</summary>
    public Material[] m_cMaterials = [];

    /// <summary>Bodies that are tinted without those who share their materials.</summary>
    public SkinnedMeshRenderer[] m_cMeshRenderer = [];

    public void ChangeMaterialsColor(float fR, float fG, float fB)
    {
        foreach (var material in m_cMaterials)
            material.Color = new(fR, fG, fB);
        foreach (var renderer in m_cMeshRenderer)
            foreach (var material in renderer.Materials)
                material.Color = new(fR, fG, fB);
    }
}
