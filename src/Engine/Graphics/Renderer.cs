using System.Numerics;
using Engine.Core;
using Engine.UI.Painting;

namespace Engine.Graphics;

/// <summary>Something that cameras see. Switched off it is hidden.</summary>
public abstract class Renderer : Component
{
    [Content] readonly MaterialList materials = new();

    /// <summary>Whether it throws a shadow.</summary>
    public bool CastsShadow = true;

    /// <summary>Whether the shadows of others fall on it.</summary>
    public bool TakesShadow = true;

    /// <summary>Above 0 it is drawn later than others of its kind, below 0 earlier.</summary>
    public int Order;

    /// <summary>
    /// Where it is drawn among the canvases if it is on the layer "UI": by this one of <see cref="UI.SortingLayers"/>
    /// and by its order. Without one, over the canvas that it stands on.
    /// </summary>
    public string SortingLayer = "";

    /// <summary>How it looks. Others may use the same material, so a change to it reaches them, too.</summary>
    public Material? SharedMaterial
    {
        get => materials.All is [var first, ..] ? first : null;
        set => materials.All = value ? [value] : [];
    }

    /// <summary>All its materials. What has several is drawn once with each, in their order.</summary>
    public Material[] SharedMaterials
    {
        get => materials.All;
        set => materials.All = value;
    }

    /// <summary>
    /// The first material as a copy of its own, made when it is asked for first: a change reaches nobody else.
    /// </summary>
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

    /// <summary>Its place among those that are switched on.</summary>
    internal int Place = -1;

    /// <summary>How many had been switched on before it.</summary>
    internal int Turn;

    protected override void OnEnable()
    {
        World.Current.Service<Drawing>().Add(this);
        if (GameObject.Layer == Layers.UI)
            World.Current.Service<Canvases>().MarkOrder();
    }

    protected override void OnDisable() => World.Current.Service<Drawing>().Remove(this);

    // ---- For drawing. What is drawn with one call has the same mesh and material; the rest stands in rows.

    /// <summary>What is drawn; none if there is nothing to see.</summary>
    internal abstract Mesh? DrawnMesh { get; }

    internal virtual ReadOnlySpan<Material> DrawnMaterials => materials.All;

    /// <summary>Whether it reads no texture, so that it can be drawn with whatever has its shader and mesh.</summary>
    internal virtual bool IsPlain => false;

    internal virtual bool IsMirrored => Transform.ToWorld.GetDeterminant() < 0;

    /// <summary>
    /// Writes what several rows refer to. Called before <see cref="Write"/>, more than once in a frame.
    /// </summary>
    internal virtual void Prepare(Rows rows) { }

    /// <summary>Writes the rows that the shader reads, and answers how often the mesh is drawn.</summary>
    internal abstract int Write(Rows rows, View view);

    /// <summary>What the shaders of bodies read: place, colour, and what else they may want to know.</summary>
    private protected static int WriteBody(Rows rows, in Matrix4x4 place, Color color, Vector4 more = default)
    {
        var to = rows.Take(5);
        Rows.Write(to, place);
        to[3] = color.AsVector;
        to[4] = more;
        return 1;
    }
}
