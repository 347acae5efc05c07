using System.Numerics;
using Engine.Core;
using Engine.Graphics;

namespace Game.Render;

/// <summary>
/// For making assets: writes where the corners of a mesh are into their colours, so that a shader knows it after they
/// have moved.
/// </summary>
public sealed class MovePositionToColor : Component
{
    const float PerUnit = 0.01f;

    /// <summary>Where the mesh came from, for whoever makes it anew.</summary>
    public string m_originalPath = "";

    /// <summary>Changes the mesh itself: white at its origin, and less of red, green and blue along x, y and z.</summary>
    public static Mesh GenerateMovePositionToColor(Mesh mesh)
    {
        var vertices = mesh.Vertices.ToArray();
        foreach (ref var vertex in vertices.AsSpan())
            vertex.Color = new(new Vector4(Vector3.One - vertex.Position * PerUnit, 1));
        mesh.SetVertices(vertices);
        return mesh;
    }
}
