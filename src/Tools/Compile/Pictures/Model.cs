using System.Numerics;
using Engine.Animation;
using Engine.Core;
using Engine.Graphics;
using SkiaSharp;
using Tools.View;

namespace Tools.Compile.Pictures;

/// <summary>The triangles of a model in one moment of a clip, in the world.</summary>
sealed class Model(Piece piece, GameObject template, Place place) : IDisposable
{
    readonly World world = new();
    GameObject body = null!;
    SKBitmap? dyes;

    /// <summary>Models of clothes that it puts on.</summary>
    public string[] Wears { get; init; } = [];

    /// <summary>The colours of what can be dyed; "" for plain white.</summary>
    public string Dye { get; init; } = "";

    /// <summary>Names of parts and bones; without any, all of it is seen.</summary>
    public string[] Only { get; init; } = [];

    public List<(Vector3 Place, Vector3 Normal, Vector3 Color)> Corners { get; } = [];

    /// <summary>A bone or named point; null if there is none.</summary>
    public Vector3? Find(string name) => body.Transform.FindDescendant(name) is { } found ? found.Position : null;

    public Bounds Bounds => Corners.Aggregate(Bounds.None, (all, corner) => all.With(corner.Place));

    /// <param name="clip">"" for the one that it has.</param>
    public void Pose(string clip, float second)
    {
        body = EngineObject.Instantiate(template);
        foreach (var clothes in Wears)
            ModelStage.Dress(body, clothes);
        if (clip != "" && body.GetBelow<ClipPlayer>(inactive: true) is { DefaultClip: { } usual } player)
        {
            // All clips of a model stand beside the one that it has, and are called after it.
            var path = usual.Path[..(usual.Path.LastIndexOf('_') + 1)] + clip;
            var moves = piece.LoadClip(path) ?? throw place.Error($"there is no clip {path}");
            player.AddClip(moves);
            player.Play(moves.Name);
            player.Current!.Time = second;
            player.Sample();
        }
        if (Dye != "")
            dyes = SKBitmap.Decode(piece.ReadMade($"Player/Texture/{Dye}.png"));
        foreach (var renderer in body.GetAllBelow<Renderer>())
            if (renderer.Enabled)
                Add(renderer);
    }

    void Add(Renderer renderer)
    {
        var mesh = renderer.DrawnMesh;
        if (!mesh)
            return;
        var tint = renderer.SharedMaterial is { } material ? material.Color.AsVector : Vector4.One;
        var isSeen = Only.Length == 0
            || Array.Exists(Only, part => renderer.Name.Contains(part, StringComparison.Ordinal));
        bool[] bones = [];
        if (renderer is SkinnedMeshRenderer skin)
        {
            bones = Array.ConvertAll(skin.Bones, bone => isSeen || Only.Contains(bone.Name));
            mesh = new();
            skin.Bake(mesh);
        }
        else if (isSeen)
        {
            tint *= renderer switch
            {
                MeshRenderer still => still.Color.AsVector,
                Shape shape => shape.Color.AsVector,
                _ => Vector4.One,
            };
        }
        else
        {
            return;
        }
        var weights = renderer.DrawnMesh!.Weights;
        var way = renderer.Transform.ToWorld;
        for (var i = 0; i < mesh.Triangles.Length; i++)
        {
            if (bones.Length > 0 && !bones[(int)weights[mesh.Triangles[i - i % 3]].Bones.X])
                continue;
            var vertex = mesh.Vertices[mesh.Triangles[i]];
            var color = vertex.Color.AsVector * tint;
            if (dyes?.GetPixel((int)(vertex.Picture.X * dyes.Width), 0) is { } dye)
                color *= new Vector4(dye.Red, dye.Green, dye.Blue, 255) / 255;
            Corners.Add((Vector3.Transform(vertex.Position, way),
                Vector3.Normalize(Vector3.TransformNormal(vertex.Normal, way)), new(color.X, color.Y, color.Z)));
        }
    }

    public void Dispose()
    {
        dyes?.Dispose();
        world.Dispose();
    }
}
