using System.Numerics;
using Engine.Animation;
using Engine.Assets.Templates;
using SharpGLTF.Schema2;
using SharpGLTF.Validation;
using GltfNode = SharpGLTF.Schema2.Node;
using Node = Engine.Assets.Templates.Node;

namespace Engine.Assets.Models;

/// <summary>
/// Reads .glb models as object trees: bones and named points are ordinary objects. An object of the file may bring
/// components in its "with", which names their classes and values as object trees do.
/// </summary>
static class ModelFile
{
    const float FramesPerSecond = 30;

    static readonly ReadSettings trusting = new() { Validation = ValidationMode.Skip };

    public static AssetWork Read(AssetFile file)
    {
        var model = ModelRoot.ParseGLB(file.ReadBytes(), trusting);
        var surfaces = model.LogicalMeshes.SelectMany(m => m.Primitives)
            .ToDictionary(p => p, p => new Surface(p, file.Path));
        var clips = model.LogicalAnimations.Select(a => ReadClip(model, a)).ToList();
        var parts = model.LogicalNodes.ToDictionary(n => n, n => Parts(n, file.Path));
        return new(() => new ModelBuilder(model, surfaces, parts, clips).Build(Path.GetFileName(file.Path)))
        {
            Needs = () =>
            {
                var needs = new HashSet<(Type, string)>();
                foreach (var part in parts.Values.SelectMany(p => p))
                    TemplateFile.Needs(part, needs);
                return needs;
            },
        };
    }

    /// <summary>The first animation of a file, for clips that come one by one.</summary>
    public static Func<Clip> ReadClip(AssetFile file)
    {
        var model = ModelRoot.ParseGLB(file.ReadBytes(), trusting);
        if (model.LogicalAnimations is not [var first, ..])
            throw new InvalidDataException($"{file.Path}.glb holds no animation");
        var clip = ReadClip(model, first);
        return () => clip;
    }

    /// <summary>A clip repeats if its name says that it is an idle, a run or a walk.</summary>
    static Clip ReadClip(ModelRoot model, SharpGLTF.Schema2.Animation animation)
    {
        var tracks = new List<Track>();
        var count = Math.Max(2, (int)MathF.Ceiling(animation.Duration * FramesPerSecond) + 1);
        foreach (var node in model.LogicalNodes)
        {
            var curves = node.GetCurveSamplers(animation);
            if (curves.Rotation != null)
                Add(TrackKind.Rotation, t => Mirror.Of(t.Rotation).AsVector4());
            if (curves.Translation != null)
                Add(TrackKind.Position, t => new(Mirror.Of(t.Translation), 0));
            if (curves.Scale != null)
                Add(TrackKind.Scale, t => new(t.Scale, 0));

            void Add(TrackKind kind, Func<SharpGLTF.Transforms.AffineTransform, Vector4> value)
            {
                var samples = new Vector4[count];
                for (var i = 0; i < count; i++)
                {
                    var time = animation.Duration * i / (count - 1);
                    samples[i] = value(node.GetLocalTransform(animation, time).GetDecomposed());
                    if (kind == TrackKind.Rotation && i > 0 && Vector4.Dot(samples[i], samples[i - 1]) < 0)
                        samples[i] = -samples[i];
                }
                tracks.Add(new(node.Name, kind, samples));
            }
        }
        return new(animation.Name, Math.Max(animation.Duration, 1 / FramesPerSecond), IsLoop(animation.Name), tracks);
    }

    static bool IsLoop(string name) =>
        name.EndsWith("IDL", StringComparison.Ordinal)
            || name.Contains("idle", StringComparison.OrdinalIgnoreCase)
            || name.Contains("run", StringComparison.OrdinalIgnoreCase)
            || name.Contains("walk", StringComparison.OrdinalIgnoreCase);

    static List<Node> Parts(GltfNode node, string path)
    {
        var parts = new List<Node>();
        if (node.Extras?["with"]?.AsObject() is not { } with)
            return parts;
        var place = new Place(path + ".glb", 1);
        foreach (var (name, values) in with)
        {
            var part = new Node("With", place) { Settings = [new("is", name, place)] };
            foreach (var (field, value) in values!.AsObject())
                part.Settings.Add(new(field, (string)value!, place));
            parts.Add(part);
        }
        return parts;
    }
}
