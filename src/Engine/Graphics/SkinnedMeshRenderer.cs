using System.Numerics;
using Engine.Core;

namespace Engine.Graphics;

/// <summary>Shows a mesh whose corners follow bones, which are ordinary objects anywhere in the scene.</summary>
public sealed class SkinnedMeshRenderer : Renderer
{
    /// <summary>Shared with others; it has a bind pose for each bone.</summary>
    public Mesh? Mesh;

    /// <summary>The bones, in the order in which the mesh counts them.</summary>
    public Transform[] Bones = [];

    /// <summary>The bone that takes the whole body along; the first one if there is none.</summary>
    public Transform? RootBone;

    /// <summary>How many bones a corner follows at most: 1, 2 or 4.</summary>
    public int BonesEach = 4;

    /// <summary>With room for limbs that reach out further than they did when the mesh was made.</summary>
    public override Bounds Bounds
    {
        get
        {
            if (!Mesh)
                return Bounds.None;
            var room = Mesh.Bounds.Size / 4;
            var bounds = new Bounds(Mesh.Bounds.Lowest - room, Mesh.Bounds.Highest + room);
            var root = RootBone ? Math.Max(Array.IndexOf(Bones, RootBone), 0) : 0;
            return bounds.Moved(root < Bones.Length && Bones[root] ? Mesh.BindPoses[root] * Bones[root].ToWorld : Transform.ToWorld);
        }
    }

    /// <summary>Writes the mesh as it stands now, in this object's coordinates, into another one.</summary>
    public void Bake(Mesh into)
    {
        if (!Mesh)
            return;
        Span<Matrix4x4> pose = new Matrix4x4[Bones.Length];
        WritePose(pose);
        Matrix4x4.Invert(Transform.ToWorld, out var fromWorld);
        foreach (ref var bone in pose)
            bone *= fromWorld;
        var weights = Mesh.Weights;
        var vertices = Mesh.Vertices.ToArray();
        for (var i = 0; i < vertices.Length; i++)
        {
            var (bones, shares) = weights[i];
            Matrix4x4 way = default;
            for (var j = 0; j < 4; j++)
                if (shares[j] > 0)
                    way += pose[(int)bones[j]] * shares[j];
            vertices[i].Position = Vector3.Transform(vertices[i].Position, way);
            vertices[i].Normal = Vector3.Normalize(Vector3.TransformNormal(vertices[i].Normal, way));
        }
        into.SetVertices(vertices);
        into.SetTriangles(Mesh.Triangles);
        into.MeasureBounds();
    }

    /// <summary>For each bone, the way from the mesh as it was made to where the bone has taken it in the world.</summary>
    internal void WritePose(Span<Matrix4x4> into)
    {
        var binds = Mesh!.BindPoses;
        for (var i = 0; i < Bones.Length; i++)
            into[i] = Bones[i] ? binds[i] * Bones[i].ToWorld : Transform.ToWorld;
    }
}
