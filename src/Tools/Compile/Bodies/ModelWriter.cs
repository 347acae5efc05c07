/*
 * Builds a glTF scene in memory with SharpGLTF and hands it out as GLB bytes. The constructor
 * makes the scene, its top node and the one material that all meshes share; callers then hang
 * nodes, a skeleton and meshes below it, and call Finish at the end. AddSkeleton has to run before
 * AddSkinned or NodeOf, because both look up the nodes that it stores in bones. Lengths come in
 * unscaled: they are multiplied by size and passed through Mirror on their way into the model.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text.Json.Nodes;
using Engine.Assets.Models;
using Engine.Graphics;
using SharpGLTF.Memory;
using SharpGLTF.Schema2;
using SharpGLTF.Transforms;
using Mesh = Engine.Graphics.Mesh;

namespace Tools.Compile.Bodies;

/// <summary>Writes a body or a part of one as a .glb file that the engine, and any other program, can read.</summary>
sealed class ModelWriter
{
    readonly ModelRoot model = ModelRoot.CreateModel();
    readonly Dictionary<Bone, Node> bones = [];
    readonly SharpGLTF.Schema2.Material material;
    readonly float size;

    public ModelWriter(string name, float size)
    {
        this.size = size;
        material = model.CreateMaterial("Body");
        Top = model.UseScene(0).CreateNode(name);
    }

    public Node Top { get; }

    public Node Add(Node parent, string name, Vector3 place = default, Quaternion? turn = null)
    {
        var node = parent.CreateNode(name);
        node.LocalTransform = new AffineTransform(Vector3.One, Mirror.Of(turn ?? Quaternion.Identity), Mirror.Of(place * size));
        return node;
    }

    /// <summary>Gives an object a component, as With does in object trees.</summary>
    public static void With(Node node, string component, params ReadOnlySpan<(string Name, string Value)> values)
    {
        var fields = new JsonObject();
        foreach (var (name, value) in values)
            fields[name] = value;
        // A JSON node can have only one parent, so the change is made on a detached copy and
        // assigned back. What With and Tag wrote earlier stays: {"tag":"x"} gains a "with" beside
        // it. Naming the same component again replaces its fields.
        var extras = node.Extras?.DeepClone().AsObject() ?? [];
        if (extras["with"] is not JsonObject with)
            extras["with"] = with = [];
        with[component] = fields;
        node.Extras = extras;
    }

    public static void Tag(Node node, string tag)
    {
        var extras = node.Extras?.DeepClone().AsObject() ?? [];
        extras["tag"] = tag;
        node.Extras = extras;
    }

    public void AddSkeleton(Node parent, Skeleton skeleton)
    {
        // Parents must come before their children in Bones, or the lookup of the parent's node
        // throws. Places count from the model's origin, so a child at height 1.5 under a parent at
        // 1 gets 0.5.
        foreach (var bone in skeleton.Bones)
            bones[bone] = bone.Parent == null ? Add(parent, bone.Name, bone.Place)
                : Add(bones[bone.Parent], bone.Name, bone.Place - bone.Parent.Place, bone.Turn);
    }

    public Node NodeOf(Bone bone) => bones[bone];

    /// <summary>Adds an object with a mesh that follows the bones.</summary>
    public void AddSkinned(Node parent, string name, Mesh mesh, Skeleton skeleton)
    {
        var node = parent.CreateNode(name);
        node.Mesh = Write(mesh, name, isSkinned: true);
        var skin = model.CreateSkin(name);
        // JOINTS_0 holds positions in this list, so the mesh's bone numbers must follow the order
        // of skeleton.Bones.
        skin.BindJoints([.. skeleton.Bones.Select(b => (bones[b], Invert(b)))]);
        skin.Skeleton = bones[skeleton.TryFind("Pelvis") ?? skeleton.Bones[0]];
        node.Skin = skin;

        Matrix4x4 Invert(Bone bone)
        {
            // Turn first, then move, scaled like the vertices. For an unturned bone at height 1
            // and size 2, the inverse brings a vertex at height 2 back to 0.
            var frame = Matrix4x4.CreateFromQuaternion(bone.Turn) * Matrix4x4.CreateTranslation(bone.Place * size);
            Matrix4x4.Invert(frame, out var inverse);
            return Mirror.Of(inverse);
        }
    }

    public void AddStill(Node parent, string name, Mesh mesh) =>
        parent.CreateNode(name).Mesh = Write(mesh, name, isSkinned: false);

    public byte[] Finish()
    {
        // View makes a separate buffer for each array, but a GLB carries a single binary chunk.
        model.MergeBuffers();
        return model.WriteGLB().ToArray();
    }

    SharpGLTF.Schema2.Mesh Write(Mesh mesh, string name, bool isSkinned)
    {
        var vertices = mesh.Vertices.ToArray();
        var made = model.CreateMesh(name);
        var surface = made.CreatePrimitive();
        Set("POSITION", Array.ConvertAll(vertices, v => Mirror.Of(v.Position * size)), DimensionType.VEC3, EncodingType.FLOAT);
        Set("NORMAL", Array.ConvertAll(vertices, v => Mirror.Of(v.Normal)), DimensionType.VEC3, EncodingType.FLOAT);
        Set("COLOR_0", Array.ConvertAll(vertices, v => Bytes(v.Color)), DimensionType.VEC4, EncodingType.UNSIGNED_BYTE, true);
        // Left out when all vertices share that one place.
        if (Array.Exists(vertices, v => v.Picture != DyeCompiler.PlaceOf(0)))
            Set("TEXCOORD_0", Array.ConvertAll(vertices, v => v.Picture), DimensionType.VEC2, EncodingType.FLOAT);
        if (isSkinned)
        {
            var weights = mesh.Weights.ToArray();
            Set("JOINTS_0", Array.ConvertAll(weights, w => ((ushort)w.Bones.X, (ushort)w.Bones.Y, (ushort)w.Bones.Z, (ushort)w.Bones.W)),
                DimensionType.VEC4, EncodingType.UNSIGNED_SHORT);
            Set("WEIGHTS_0", Array.ConvertAll(weights, w => w.Weights), DimensionType.VEC4, EncodingType.FLOAT);
        }
        var corners = mesh.Triangles.ToArray();
        // Reverses the winding, (0, 1, 2) to (0, 2, 1), to go with the mirrored positions. It
        // works on a copy, whose length must be a multiple of three.
        for (var i = 0; i < corners.Length; i += 3)
            (corners[i + 1], corners[i + 2]) = (corners[i + 2], corners[i + 1]);
        var indices = model.CreateAccessor();
        indices.SetIndexData(View(corners, BufferMode.ELEMENT_ARRAY_BUFFER), 0, corners.Length, IndexEncodingType.UNSIGNED_SHORT);
        surface.SetIndexAccessor(indices);
        surface.Material = material;
        return made;

        // The layout of T must match dimensions and encoding exactly, since View copies raw
        // memory: a uint serves as four bytes, for example.
        void Set<T>(string attribute, T[] items, DimensionType dimensions, EncodingType encoding, bool isPart = false) where T : unmanaged
        {
            var accessor = model.CreateAccessor();
            accessor.SetVertexData(View(items, BufferMode.ARRAY_BUFFER), 0, items.Length,
                new AttributeFormat(dimensions, encoding, isPart));
            surface.SetVertexAccessor(attribute, accessor);
        }
    }

    BufferView View<T>(T[] items, BufferMode mode) where T : unmanaged =>
        model.UseBufferView(MemoryMarshal.AsBytes(items.AsSpan()).ToArray(), 0, null, 0, mode);

    static uint Bytes(Color color)
    {
        // Red takes the lowest byte, so little-endian memory reads R, G, B, A. (1, 0.5, 0, 1)
        // gives 0xFF0080FF.
        return Part(color.R) | Part(color.G) << 8 | Part(color.B) << 16 | Part(color.A) << 24;

        static uint Part(float value) => (uint)MathF.Round(Math.Clamp(value, 0, 1) * 255);
    }
}
