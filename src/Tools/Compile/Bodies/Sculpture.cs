using System.Numerics;
using Engine.Graphics;

namespace Tools.Compile.Bodies;

/// <summary>
/// Closed surfaces that stand in and on each other. In the end they become one mesh: smooth where they bend softly, with
/// edges where they don't, and darker where they keep the light from each other.
/// </summary>
sealed class Sculpture(bool isSimple = false)
{
    /// <summary>Edges that bend by less are smooth. A simple model has sharper ones where the fine one is round.</summary>
    readonly float smoothUpTo = isSimple ? 0.2f : 0.62f; // the cosine

    /// <summary>What is in the shade of other parts takes this on.</summary>
    static readonly Vector3 shade = new(0.42f, 0.36f, 0.55f);

    public readonly record struct Point(Vector3 Place, Color Color, BoneWeights Weights, int Dye);

    readonly List<Point> points = [];
    readonly List<(int A, int B, int C)> faces = [];

    public bool IsEmpty => faces.Count == 0;

    /// <summary>
    /// Adds a closed surface. Its triangles are turned so that they are seen from outside; seen from there their corners go
    /// round against the clock.
    /// </summary>
    public void Add(IReadOnlyList<Point> surface, IReadOnlyList<(int A, int B, int C)> triangles)
    {
        var volume = 0f;
        foreach (var (a, b, c) in triangles)
            volume += Vector3.Dot(surface[a].Place, Vector3.Cross(surface[b].Place, surface[c].Place));
        var first = points.Count;
        points.AddRange(surface);
        foreach (var (a, b, c) in triangles)
            // The axes are left-handed, so what goes round against the clock has its corners' product inside.
            faces.Add(volume < 0 ? (first + a, first + b, first + c) : (first + a, first + c, first + b));
    }

    /// <summary>A row of rings with as many points each, closed at both ends.</summary>
    public void AddRings(IReadOnlyList<Point[]> rings, Point start, Point end)
    {
        var surface = new List<Point>();
        var triangles = new List<(int, int, int)>();
        var around = rings[0].Length;
        foreach (var ring in rings)
            surface.AddRange(ring);
        for (var r = 0; r + 1 < rings.Count; r++)
            for (var i = 0; i < around; i++)
            {
                var a = r * around + i;
                var b = r * around + (i + 1) % around;
                triangles.Add((a, b, b + around));
                triangles.Add((a, b + around, a + around));
            }
        surface.AddRange([start, end]);
        var last = (rings.Count - 1) * around;
        for (var i = 0; i < around; i++)
        {
            triangles.Add((surface.Count - 2, (i + 1) % around, i));
            triangles.Add((surface.Count - 1, last + i, last + (i + 1) % around));
        }
        Add(surface, triangles);
    }

    /// <summary>Rings whose last one is joined to the first.</summary>
    public void AddLoop(IReadOnlyList<Point[]> rings)
    {
        var triangles = new List<(int, int, int)>();
        var around = rings[0].Length;
        for (var r = 0; r < rings.Count; r++)
            for (var i = 0; i < around; i++)
            {
                var a = r * around + i;
                var b = r * around + (i + 1) % around;
                var c = (r + 1) % rings.Count * around + i;
                var d = (r + 1) % rings.Count * around + (i + 1) % around;
                triangles.Add((a, b, d));
                triangles.Add((a, d, c));
            }
        Add([.. rings.SelectMany(r => r)], triangles);
    }

    public Mesh Finish()
    {
        var normals = faces.ConvertAll(f => Vector3.Cross(points[f.C].Place - points[f.A].Place,
            points[f.B].Place - points[f.A].Place));
        var around = new List<int>[points.Count];
        for (var f = 0; f < faces.Count; f++)
            foreach (var corner in new[] { faces[f].A, faces[f].B, faces[f].C })
                (around[corner] ??= []).Add(f);

        var grid = new Shade(points.ConvertAll(p => p.Place), faces);
        var vertices = new List<Vertex>();
        var weights = new List<BoneWeights>();
        var known = new Dictionary<(int, Vector3), ushort>();
        var triangles = new List<ushort>();
        for (var f = 0; f < faces.Count; f++)
        {
            if (normals[f].LengthSquared() < 1e-14f)
                continue;
            foreach (var corner in new[] { faces[f].A, faces[f].B, faces[f].C })
                triangles.Add(VertexAt(corner, f));
        }
        var mesh = new Mesh(vertices.ToArray(), triangles.ToArray());
        mesh.SetWeights(weights.ToArray());
        return mesh;

        ushort VertexAt(int corner, int face)
        {
            var own = Vector3.Normalize(normals[face]);
            var normal = Vector3.Zero;
            foreach (var other in around[corner])
                if (normals[other].LengthSquared() > 1e-14f
                    && Vector3.Dot(own, Vector3.Normalize(normals[other])) > smoothUpTo)
                    normal += normals[other];
            normal = Vector3.Normalize(normal);
            var key = (corner, new Vector3(MathF.Round(normal.X * 50), MathF.Round(normal.Y * 50), MathF.Round(normal.Z * 50)));
            if (known.TryGetValue(key, out var vertex))
                return vertex;
            if (vertices.Count == Mesh.MostVertices)
                throw new InvalidOperationException($"a part of a body has more than {Mesh.MostVertices} corners");
            var (place, color, bones, dye) = points[corner];
            // What shines keeps its colour.
            var light = float.Lerp(1, grid.LightAt(place, normal), color.A);
            var tint = Vector3.Lerp(shade, Vector3.One, light);
            vertices.Add(new(place, normal, DyeCompiler.PlaceOf(dye),
                new(color.R * tint.X, color.G * tint.Y, color.B * tint.Z, color.A)));
            weights.Add(bones);
            return known[key] = (ushort)(vertices.Count - 1);
        }
    }
}
