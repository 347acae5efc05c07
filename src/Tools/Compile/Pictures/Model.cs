using System.Numerics;
using Engine.Animation;
using Engine.Core;
using Engine.Graphics;

namespace Tools.Compile.Pictures;

/// <summary>The triangles of a model in one moment of a clip, in the world.</summary>
sealed class Model : IDisposable
{
    readonly World world = new();
    readonly GameObject body;

    public Model(Piece piece, GameObject template, string clip, float second, Place place)
    {
        body = EngineObject.Instantiate(template);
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
        foreach (var renderer in body.GetAllBelow<Renderer>())
            if (renderer.Enabled)
                Add(renderer);
    }

    public List<(Vector3 Place, Vector3 Normal, Vector3 Color)> Corners { get; } = [];

    /// <summary>A bone or named point; null if there is none.</summary>
    public Vector3? Find(string name) => body.Transform.FindDescendant(name) is { } found ? found.Position : null;

    public Bounds Bounds => Corners.Aggregate(Bounds.None, (all, corner) => all.With(corner.Place));

    void Add(Renderer renderer)
    {
        var mesh = renderer.DrawnMesh;
        if (!mesh)
            return;
        var tint = renderer.SharedMaterial is { } material ? material.Color.AsVector : Vector4.One;
        if (renderer is SkinnedMeshRenderer skin)
            skin.Bake(mesh = new());
        else
            tint *= renderer switch { MeshRenderer still => still.Color.AsVector, Shape shape => shape.Color.AsVector, _ => Vector4.One };
        var way = renderer.Transform.ToWorld;
        foreach (var corner in mesh.Triangles)
        {
            var vertex = mesh.Vertices[corner];
            var color = vertex.Color.AsVector * tint;
            Corners.Add((Vector3.Transform(vertex.Position, way), Vector3.Normalize(Vector3.TransformNormal(vertex.Normal, way)), new(color.X, color.Y, color.Z)));
        }
    }

    public void Dispose() => world.Dispose();
}
