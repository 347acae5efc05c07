using System.Buffers;
using System.Numerics;
using Engine.Core;

namespace Engine.Graphics;

/// <summary>Shows a mesh whose corners follow bones, which are ordinary objects anywhere in the scene.</summary>
public sealed class SkinnedMeshRenderer : Renderer
{
    /// <summary>What it shows. Others share the mesh, which has a bind pose for each bone.</summary>
    public Mesh? Mesh;

    /// <summary>The bones, in the order in which the mesh counts them.</summary>
    public Transform[] Bones = [];

    /// <summary>The bone that takes the whole body along; the first one if there is none.</summary>
    public Transform? RootBone;

    /// <summary>How many bones a corner follows at most: 1, 2 or 4.</summary>
    public int BonesEach = 4;

    int poseAt, poseFrame = -1;

    /// <summary>
    /// The upright box around the mesh, with room for limbs that reach out further than they did when it was made.
    /// </summary>
    public override Bounds Bounds
    {
        get
        {
            if (!Mesh)
                return Bounds.None;
            var room = Mesh.Bounds.Size / 4;
            var bounds = new Bounds(Mesh.Bounds.Lowest - room, Mesh.Bounds.Highest + room);
            var root = RootBone ? Math.Max(Array.IndexOf(Bones, RootBone), 0) : 0;
            return bounds.Moved(root < Bones.Length ? PoseOf(root) : Transform.ToWorld);
        }
    }

    /// <summary>Writes the mesh as it stands now, in this object's coordinates, into another one.</summary>
    public void Bake(Mesh into)
    {
        if (!Mesh)
            return;
        Matrix4x4.Invert(Transform.ToWorld, out var fromWorld);
        var pose = ArrayPool<Matrix4x4>.Shared.Rent(Bones.Length);
        for (var i = 0; i < Bones.Length; i++)
            pose[i] = PoseOf(i) * fromWorld;
        var weights = Mesh.Weights;
        var room = ArrayPool<Vertex>.Shared.Rent(Mesh.Vertices.Length); // cloth asks each frame
        var vertices = room.AsSpan(0, Mesh.Vertices.Length);
        Mesh.Vertices.CopyTo(vertices);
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
        ArrayPool<Vertex>.Shared.Return(room);
        ArrayPool<Matrix4x4>.Shared.Return(pose);
    }

    internal override Mesh? DrawnMesh => Mesh ? Mesh : null;

    internal override bool IsMirrored => Bones.Length > 0 && Bones[0] && Bones[0].ToWorld.GetDeterminant() < 0;

    /// <summary>Writes the pose, once a frame for all cameras.</summary>
    internal override void Prepare(Rows rows)
    {
        if (poseFrame == Time.Frame)
            return;
        poseFrame = Time.Frame;
        poseAt = rows.Count;
        var to = rows.Take(Bones.Length * 3);
        var bones = Bones;
        var binds = Mesh!.BindColumns;
        for (var i = 0; i < bones.Length; i++)
        {
            if (bones[i] is not { IsDestroyed: false } bone)
            {
                Rows.Write(to.Slice(i * 3, 3), Transform.ToWorld);
                continue;
            }
            ref readonly var way = ref bone.ToWorld;
            var x = binds[i * 3];
            var y = binds[i * 3 + 1];
            var z = binds[i * 3 + 2];
            to[i * 3] = x * way.M11 + y * way.M21 + z * way.M31 + new Vector4(0, 0, 0, way.M41);
            to[i * 3 + 1] = x * way.M12 + y * way.M22 + z * way.M32 + new Vector4(0, 0, 0, way.M42);
            to[i * 3 + 2] = x * way.M13 + y * way.M23 + z * way.M33 + new Vector4(0, 0, 0, way.M43);
        }
    }

    internal override int Write(Rows rows, View view) =>
        WriteBody(rows, Transform.ToWorld, Color.White, new(0, 0, BonesEach, poseAt + 1));

    /// <summary>The way from the mesh as it was made to where a bone has taken it in the world.</summary>
    Matrix4x4 PoseOf(int bone) => Bones[bone] ? Mesh!.BindPoses[bone] * Bones[bone].ToWorld : Transform.ToWorld;
}
