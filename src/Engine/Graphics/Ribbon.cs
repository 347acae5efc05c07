using System.Numerics;
using Engine.Core;

namespace Engine.Graphics;

/// <summary>A band through points: what trails and lines are made of. It turns its flat side towards the eye, unless it is given both edges.</summary>
sealed class Ribbon
{
    Vertex[] corners = [];
    ushort[] triangles = [];
    int count;

    public Mesh Mesh { get; } = new();

    public void Clear() => count = 0;

    /// <param name="along">The way that the band runs, as long as half its width.</param>
    /// <param name="share">How much of the band lies before it, from 0 to 1.</param>
    public void Add(Vector3 place, Vector3 along, float share, Color color) => Put(place, place, along, share, color);

    /// <summary>A piece with its two edges in place.</summary>
    public void AddEdges(Vector3 edge, Vector3 other, float share, Color color) => Put(edge, other, default, share, color);

    void Put(Vector3 edge, Vector3 other, Vector3 along, float share, Color color)
    {
        if (count + 2 > Mesh.MostVertices)
            return;
        if (count + 2 > corners.Length)
            Array.Resize(ref corners, Math.Max(64, corners.Length * 2));
        corners[count++] = new(edge, along, new(share, 0), color);
        corners[count++] = new(other, along, new(share, 1), color);
    }

    public void Finish()
    {
        var pieces = Math.Max(count / 2 - 1, 0);
        if (triangles.Length < pieces * 6)
        {
            triangles = new ushort[corners.Length / 2 * 6];
            for (var i = 0; i < triangles.Length; i++)
                triangles[i] = (ushort)(i / 6 * 2 + (i % 6) switch { 0 => 0, 1 or 3 => 1, 2 or 5 => 2, _ => 3 });
        }
        Mesh.SetVertices(corners.AsSpan(0, count));
        Mesh.SetTriangles(triangles.AsSpan(0, pieces * 6));
        var bounds = Bounds.None;
        for (var i = 0; i < count; i++)
        {
            var room = new Vector3(corners[i].Normal.Length());
            bounds = bounds.With(corners[i].Position - room).With(corners[i].Position + room);
        }
        Mesh.Bounds = bounds;
    }
}
