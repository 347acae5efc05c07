using System.Numerics;
using Engine.Core;
using Engine.Graphics;

namespace Game.Render;

/// <summary>
/// Makes one renderer of the parts of an outfit, so that it is drawn with one call: one mesh, the bones of all in their
/// order, one material whose textures hold those of all. The parts stay as they are, and may stand in any pose.
/// </summary>
public static class SkinnedMeshCombiner
{
    static readonly PropertyId main = "_MainTex", normal = "_BumpMap", maskOne = "_Mask1Tex", maskTwo = "_Mask2Tex";

    /// <summary>What was made for a renderer, and goes with it.</summary>
    sealed class Belongings : Component
    {
        internal readonly List<EngineObject> All = [];

        public void Free()
        {
            All.ForEach(DestroyNow);
            All.Clear();
        }

        protected override void OnDestroy() => Free();
    }

    /// <summary>
    /// Joins parts under the material of the first, with a main texture no larger than its own. A single part is
    /// answered itself.
    /// </summary>
    public static SkinnedMeshRenderer? CombineEX(SkinnedMeshRenderer?[]? skinnedMeshRenderers, GameObject parent)
    {
        if (skinnedMeshRenderers is [var only])
            return only;
        if (Whole(skinnedMeshRenderers) is not [var first, ..] parts)
            return null;
        var most = parts.Select(p => TextureOf(p, main)).FirstOrDefault(t => t) is { } texture ? texture.Width : 0;
        return Join(parts, parent, first.SharedMaterial!, [main], most, inverseNormals: false);
    }

    /// <summary>
    /// Joins the parts that are shown, with their textures. A kind of texture that one of them lacks is left out for all.
    /// </summary>
    /// <param name="defaultRendererName">The last part with this in its name, in small letters, gives the material;
    /// otherwise the first.</param>
    /// <param name="inverseNormals">Inside out.</param>
    public static SkinnedMeshRenderer? Combine(SkinnedMeshRenderer?[]? renderers, GameObject parent, string defaultRendererName,
        bool hasMainMaps, bool hasNormalMaps, bool hasMaskOneMaps, bool hasMaskTwoMaps, bool inverseNormals, int maxAtlasSize)
    {
        if (Whole(renderers).FindAll(r => r.Enabled && r.GameObject.ActiveSelf) is not [var first, ..] parts)
            return null;
        var named = defaultRendererName == ""
            ? null
            : parts.FindLast(p => p.Name.ToLowerInvariant().Contains(defaultRendererName, StringComparison.Ordinal));
        // Without the main textures' places, the corners go on pointing at whole textures.
        var kinds = new List<PropertyId>();
        if (hasMainMaps)
        {
            kinds.Add(main);
            AddIf(hasNormalMaps, normal);
            AddIf(hasMaskOneMaps, maskOne);
            AddIf(hasMaskTwoMaps, maskTwo);
        }
        return Join(parts, parent, (named ? named : first).SharedMaterial!, kinds, maxAtlasSize, inverseNormals);

        void AddIf(bool isWanted, PropertyId kind)
        {
            if (isWanted && parts.TrueForAll(p => TextureOf(p, kind)))
                kinds.Add(kind);
        }
    }

    /// <summary>Destroys a renderer with what was made for it; meshes and textures that others share are left.</summary>
    public static void Release(SkinnedMeshRenderer? renderer)
    {
        if (!renderer)
            return;
        if (renderer.TryGet<Belongings>(out var made))
            made.Free();
        EngineObject.Destroy(renderer.GameObject);
    }

    static List<SkinnedMeshRenderer> Whole(SkinnedMeshRenderer?[]? renderers) =>
        [.. (renderers ?? []).OfType<SkinnedMeshRenderer>().Where(r => r && r.Mesh && r.SharedMaterial)];

    static Texture? TextureOf(Renderer part, PropertyId kind) => part.SharedMaterial!.GetTexture(kind);

    static SkinnedMeshRenderer Join(List<SkinnedMeshRenderer> parts, GameObject parent, Material look,
        List<PropertyId> kinds, int maxAtlasSize, bool inverseNormals)
    {
        // Most bodies have their colours in their corners, and no textures at all.
        var atlas = kinds.Count > 0 && parts.Exists(p => TextureOf(p, main))
            ? new Atlas(parts.ConvertAll(p => TextureOf(p, main)), maxAtlasSize)
            : null;
        var mesh = JoinMeshes(parts, atlas, inverseNormals);
        var material = new Material(look);
        var body = new GameObject(nameof(SkinnedMeshRenderer), parent.Transform) { Layer = parent.Layer };
        var made = body.Add<SkinnedMeshRenderer>();
        made.Mesh = mesh;
        made.SharedMaterial = material;
        made.Bones = [.. parts.SelectMany(p => p.Bones)];
        made.RootBone = parts[0].RootBone;
        var belongings = made.GameObject.Add<Belongings>().All;
        belongings.AddRange(mesh, material);
        if (atlas != null)
            foreach (var kind in kinds)
            {
                var texture = atlas.Paint(parts.ConvertAll(p => TextureOf(p, kind)));
                material.Set(kind, texture);
                belongings.Add(texture);
            }
        return made;
    }

    static Mesh JoinMeshes(List<SkinnedMeshRenderer> parts, Atlas? atlas, bool inverseNormals)
    {
        var vertices = new List<Vertex>();
        var triangles = new List<ushort>();
        var weights = new List<BoneWeights>();
        var poses = new List<Matrix4x4>();
        foreach (var (k, part) in parts.Index())
        {
            var own = part.Mesh!;
            foreach (var corner in own.Triangles)
                triangles.Add((ushort)(vertices.Count + corner));
            foreach (var vertex in own.Vertices)
                vertices.Add(vertex with
                {
                    Normal = inverseNormals ? -vertex.Normal : vertex.Normal,
                    Picture = atlas?.Find(k, Vector2.Max(new(vertex.Picture.X % 1, vertex.Picture.Y % 1), default)) ?? vertex.Picture,
                });
            foreach (var weight in own.Weights)
                weights.Add(weight with { Bones = weight.Bones + new Vector4(poses.Count) });
            poses.AddRange(own.BindPoses);
        }
        for (var i = 0; inverseNormals && i < triangles.Count; i += 3)
            (triangles[i], triangles[i + 1]) = (triangles[i + 1], triangles[i]);
        var mesh = new Mesh([.. vertices], [.. triangles]) { Name = $"{parts[0].Name}_MeshCombine", BindPoses = [.. poses] };
        mesh.SetWeights([.. weights]);
        return mesh;
    }
}
