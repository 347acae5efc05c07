using System.Numerics;
using Engine.Core;
using Engine.Graphics;

namespace Game.Stage;

/// <summary>Gathers flat faces of one colour each, and makes a mesh of them.</summary>
sealed class Facets
{
    static readonly Material plain = new("Shape");

    readonly List<Vertex> vertices = [];
    readonly List<ushort> triangles = [];

    /// <summary>A convex face that is seen from that side.</summary>
    public void Add(Color color, Vector3 side, params ReadOnlySpan<Vector3> corners)
    {
        var normal = Vector3.Zero;
        for (var i = 2; i < corners.Length; i++)
            normal += Vector3.Cross(corners[i] - corners[0], corners[i - 1] - corners[0]);
        if (normal.LengthSquared() < 1e-8f || vertices.Count + corners.Length > Mesh.MostVertices)
            return;
        var isTurned = Vector3.Dot(normal, side) < 0;
        normal = Vector3.Normalize(isTurned ? -normal : normal);
        var first = vertices.Count;
        for (var i = 0; i < corners.Length; i++)
            vertices.Add(new(corners[isTurned ? ^(i + 1) : i], normal, default, color));
        for (var i = 2; i < corners.Length; i++)
            triangles.AddRange((ushort)first, (ushort)(first + i - 1), (ushort)(first + i));
    }

    /// <summary>A face that is seen from above.</summary>
    public void Add(Color color, Outline outline, float height) =>
        Add(color, Vector3.UnitY, Array.ConvertAll(outline.Corners, corner => Lift(corner, height)));

    /// <summary>A triangle that is seen from above, with a colour at each corner.</summary>
    public void Add(Vertex a, Vertex b, Vertex c)
    {
        triangles.AddRange((ushort)vertices.Count, (ushort)(vertices.Count + 1), (ushort)(vertices.Count + 2));
        vertices.AddRange(a, b, c);
    }

    /// <summary>The top and the sides of a block.</summary>
    public void AddBlock(Color top, Color sides, Outline outline, float from, float to)
    {
        Add(top, outline, to);
        for (var i = 0; i < outline.Corners.Length; i++)
        {
            var a = outline[i];
            var b = outline[i + 1];
            Add(sides, Lift(-Outline.Left(b - a), 0), Lift(a, from), Lift(b, from), Lift(b, to), Lift(a, to));
        }
    }

    public static Vector3 Lift(Vector2 place, float height) => new(place.X, height, place.Y);

    /// <summary>Shows what it has gathered, and is empty again.</summary>
    public void Show(Transform parent, string name, bool castsShadow, Material? material = null)
    {
        if (vertices.Count == 0)
            return;
        var shown = new GameObject(name, parent).Add<MeshRenderer>();
        shown.Mesh = new([.. vertices], [.. triangles]);
        shown.SharedMaterial = material ?? plain;
        shown.CastsShadow = castsShadow;
        vertices.Clear();
        triangles.Clear();
    }
}
