using Engine.Core;

namespace Engine.Graphics;

/// <summary>Something that cameras see. Switched off it is hidden.</summary>
public abstract class Renderer : Component
{
    [Content] readonly MaterialList materials = new();

    /// <summary>Whether it throws a shadow.</summary>
    public bool CastsShadow = true;

    /// <summary>Whether the shadows of others fall on it.</summary>
    public bool TakesShadow = true;

    /// <summary>How it looks. Others may use the same material, so a change to it reaches them, too.</summary>
    public Material? SharedMaterial
    {
        get => materials.All is [var first, ..] ? first : null;
        set => materials.All = value ? [value] : [];
    }

    /// <summary>All of them. What has several is drawn once with each, in their order.</summary>
    public Material[] SharedMaterials
    {
        get => materials.All;
        set => materials.All = value;
    }

    /// <summary>The first material as a copy of its own, made when it is asked for first: a change reaches nobody else.</summary>
    public Material? Material => materials.All.Length > 0 ? materials.Own(0) : null;

    /// <summary>All materials, each as a copy of its own.</summary>
    public Material[] Materials
    {
        get
        {
            for (var i = 0; i < materials.All.Length; i++)
                materials.Own(i);
            return materials.All;
        }
    }

    /// <summary>The upright box around all that is drawn, in the world.</summary>
    public abstract Bounds Bounds { get; }
}
