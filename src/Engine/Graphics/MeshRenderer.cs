using Engine.Core;

namespace Engine.Graphics;

/// <summary>Shows a mesh at the object's place.</summary>
public sealed class MeshRenderer : Renderer
{
    public Mesh? Mesh;

    public override Bounds Bounds => Mesh ? Mesh.Bounds.Moved(Transform.ToWorld) : Bounds.None;
}
