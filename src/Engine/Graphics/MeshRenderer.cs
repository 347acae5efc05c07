using Engine.Core;

namespace Engine.Graphics;

/// <summary>Shows a mesh at the object's place.</summary>
public sealed class MeshRenderer : Renderer
{
    public Mesh? Mesh;

    /// <summary>Laid over the mesh's own colours.</summary>
    public Color Color = Color.White;

    public override Bounds Bounds => Mesh ? Mesh.Bounds.Moved(Transform.ToWorld) : Bounds.None;

    internal override Mesh? DrawnMesh => Mesh ? Mesh : null;

    internal override int Write(Rows rows, View view) => WriteBody(rows, Transform.ToWorld, Color);
}
