using System.Numerics;
using Engine.Core;

namespace Engine.Graphics;

/// <summary>
/// Stands in for real shadows where those cost too much: a soft patch below each body with bones, all in one call. A
/// body is what has the same parent, and the ground is as high as that.
/// </summary>
public sealed class RoundShadows : Renderer
{
    const float OffGround = 0.06f, ShareOfBody = 0.5f, Everywhere = 1000;

    static readonly Material[] patch = [new("RoundShadow")];

    public Color Color = new(0.08f, 0.08f, 0.2f, 0.45f);

    readonly List<(Transform Body, Vector3 Middle, Bounds Room)> bodies = [];

    public RoundShadows()
    {
        CastsShadow = false;
        Order = -1;
    }

    /// <summary>It belongs to its camera, which always sees it.</summary>
    public override Bounds Bounds =>
        new(Transform.Position - new Vector3(Everywhere), Transform.Position + new Vector3(Everywhere));

    internal override Mesh? DrawnMesh => Shape.MeshOf(ShapeKind.Plane);

    internal override ReadOnlySpan<Material> DrawnMaterials => patch;

    internal override int Write(Rows rows, View view)
    {
        foreach (var renderer in World.Current.Service<Drawing>().Renderers)
            if (renderer is SkinnedMeshRenderer { CastsShadow: true, Bones: [var root, ..] }
                && root
                && renderer.Bounds is var room
                && view.Sees(room, renderer.GameObject.Layer))
                Add(renderer.Transform.Parent ? renderer.Transform.Parent : renderer.Transform, root.Position, room);
        foreach (var (body, middle, room) in bodies)
        {
            var size = (room.Size.X + room.Size.Y + room.Size.Z) / 2 * ShareOfBody;
            var foot = middle with { Y = body.Position.Y + OffGround };
            WriteBody(rows, Matrix4x4.CreateScale(size) * Matrix4x4.CreateTranslation(foot), Color);
        }
        var count = bodies.Count;
        bodies.Clear();
        return count;
    }

    void Add(Transform body, Vector3 middle, Bounds room)
    {
        for (var i = 0; i < bodies.Count; i++)
            if (bodies[i].Body == body)
            {
                bodies[i] = bodies[i] with { Room = bodies[i].Room.With(room) };
                return;
            }
        bodies.Add((body, middle, room));
    }
}
