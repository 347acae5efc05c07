using System.Numerics;
using Engine.Animation;
using Engine.Assets.Templates;
using Engine.Core;
using Engine.Graphics;
using SharpGLTF.Schema2;
using GltfNode = SharpGLTF.Schema2.Node;
using Material = Engine.Graphics.Material;
using Node = Engine.Assets.Templates.Node;

namespace Engine.Assets.Models;

/// <summary>Makes the prototype of a model on the main thread.</summary>
sealed class ModelBuilder(
    ModelRoot model,
    Dictionary<MeshPrimitive, Surface> surfaces,
    Dictionary<GltfNode, List<Node>> parts,
    List<Clip> clips)
{
    readonly Dictionary<GltfNode, GameObject> made = [];
    readonly Dictionary<SharpGLTF.Schema2.Material, Material> materials = [];

    public GameObject Build(string name)
    {
        var tops = model.DefaultScene.VisualChildren.ToList();
        GameObject top;
        if (tops is [{ Mesh: null } only])
        {
            top = Make(only, null);
            top.Name = name;
        }
        else
        {
            top = new(new Transform(), name);
            foreach (var node in tops)
                Make(node, top.Transform);
        }
        foreach (var (node, at) in made)
            if (node.Mesh != null)
                Show(node, at);
        if (clips.Count > 0)
            top.Add<ClipPlayer>().Clips = clips;
        var builder = new TemplateBuilder(TemplateFile.Theme, new());
        foreach (var (node, at) in made)
            foreach (var part in parts[node])
                builder.Extend(at, part);
        return top;
    }

    GameObject Make(GltfNode node, Transform? parent)
    {
        var at = new GameObject(new Transform(), node.Name ?? "Object");
        var place = node.LocalTransform.GetDecomposed();
        at.Transform.LocalPosition = Mirror.Of(place.Translation);
        at.Transform.LocalRotation = Mirror.Of(place.Rotation);
        at.Transform.LocalScale = place.Scale;
        at.Tag = (string?)node.Extras?["tag"] ?? "";
        if (parent)
            at.Transform.Attach(parent);
        made[node] = at;
        foreach (var child in node.VisualChildren)
            Make(child, at.Transform);
        return at;
    }

    void Show(GltfNode node, GameObject at)
    {
        var count = 0;
        foreach (var primitive in node.Mesh.Primitives)
        {
            var host = at;
            if (++count > 1) // what has a further material gets an object of its own
            {
                host = new(new Transform(), $"{at.Name} {count}");
                host.Transform.Attach(at.Transform);
            }
            var mesh = surfaces[primitive].Mesh;
            Renderer renderer;
            if (node.Skin is { } skin)
            {
                var skinned = host.Add<SkinnedMeshRenderer>();
                skinned.Bones = new Transform[skin.JointsCount];
                var binds = new Matrix4x4[skin.JointsCount];
                for (var i = 0; i < skin.JointsCount; i++)
                {
                    var (joint, bind) = skin.GetJoint(i);
                    skinned.Bones[i] = made[joint].Transform;
                    binds[i] = Mirror.Of(bind);
                }
                mesh.BindPoses = binds;
                if (skin.Skeleton != null)
                    skinned.RootBone = made[skin.Skeleton].Transform;
                skinned.Mesh = mesh;
                renderer = skinned;
            }
            else
            {
                var still = host.Add<MeshRenderer>();
                still.Mesh = mesh;
                renderer = still;
            }
            renderer.SharedMaterial = MaterialOf(primitive);
        }
    }

    Material MaterialOf(MeshPrimitive primitive)
    {
        if (primitive.Material == null)
            return surfaces[primitive].MakeMaterial();
        if (!materials.TryGetValue(primitive.Material, out var material))
            materials[primitive.Material] = material = surfaces[primitive].MakeMaterial();
        return material;
    }
}
