using System.Numerics;
using Engine.Assets;
using Engine.Core;

namespace Engine.Graphics;

/// <summary>
/// Triangles, usable without a window. Seen from outside, their corners go round against the clock. The graphics card
/// gets them when they are drawn first, and again after a change.
/// </summary>
public sealed class Mesh : Asset
{
    public const int MostVertices = ushort.MaxValue + 1;

    Vertex[] vertices = [];
    ushort[] triangles = [];
    BoneWeights[] weights = [];
    int vertexCount, triangleCount;

    public Mesh() { }

    public Mesh(ReadOnlySpan<Vertex> vertices, ReadOnlySpan<ushort> triangles)
    {
        SetVertices(vertices);
        SetTriangles(triangles);
        MeasureBounds();
    }

    public ReadOnlySpan<Vertex> Vertices => vertices.AsSpan(0, vertexCount);

    /// <summary>The corners of each triangle: three places in the list of vertices.</summary>
    public ReadOnlySpan<ushort> Triangles => triangles.AsSpan(0, triangleCount);

    /// <summary>The bones that each vertex of a skinned mesh follows; empty for other meshes.</summary>
    public ReadOnlySpan<BoneWeights> Weights => weights;

    /// <summary>For each bone, the way from the mesh to it at the moment at which they were joined.</summary>
    public Matrix4x4[] BindPoses
    {
        get;
        set
        {
            field = value;
            BindColumns = new Vector4[value.Length * 3];
            for (var i = 0; i < value.Length; i++)
                Rows.Write(BindColumns.AsSpan(i * 3, 3), value[i]);
        }
    } = [];

    /// <summary>
    /// The bind poses as the graphics card wants them, three columns for each bone: so a pose costs one product less.
    /// </summary>
    internal Vector4[] BindColumns { get; private set; } = [];

    /// <summary>What decides whether a camera sees the mesh. Not worked out anew when vertices change.</summary>
    public Bounds Bounds { get; set; } = Bounds.None;

    /// <summary>Counts the changes to this mesh.</summary>
    internal int Version { get; private set; }

    MeshBuffer? buffer;

    /// <summary>Tells the graphics card to draw it so many times; the shader tells them apart.</summary>
    internal void Draw(int instances)
    {
        if (triangleCount == 0)
            return;
        if (buffer is not { IsValid: true })
            buffer = new();
        buffer.Draw(this, instances);
    }

    /// <summary>Replaces the vertices. No memory is taken unless there are more than ever before.</summary>
    public void SetVertices(ReadOnlySpan<Vertex> all)
    {
        if (all.Length > MostVertices)
            throw new ArgumentException($"a mesh holds {MostVertices} vertices at most, not {all.Length}");
        Fill(ref vertices, ref vertexCount, all);
    }

    public void SetTriangles(ReadOnlySpan<ushort> corners) => Fill(ref triangles, ref triangleCount, corners);

    /// <summary>Makes the mesh a skinned one.</summary>
    public void SetWeights(ReadOnlySpan<BoneWeights> all)
    {
        weights = all.ToArray();
        Version++;
    }

    public void MeasureBounds()
    {
        var bounds = Bounds.None;
        foreach (ref readonly var vertex in Vertices)
            bounds = bounds.With(vertex.Position);
        Bounds = bounds;
    }

    void Fill<T>(ref T[] items, ref int count, ReadOnlySpan<T> with)
    {
        if (items.Length < with.Length)
            items = new T[with.Length];
        with.CopyTo(items);
        count = with.Length;
        Version++;
    }
}
