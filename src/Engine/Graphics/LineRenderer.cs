using System.Numerics;
using Engine.Core;
using Engine.Graphics.Particles;

namespace Engine.Graphics;

/// <summary>A line through points.</summary>
public sealed class LineRenderer : RibbonRenderer
{
    /// <summary>The cosine of the angle from which a bend is a corner.</summary>
    const float Sharp = 0.8f;

    /// <summary>Whether the points move with the object. Otherwise they are places in the world.</summary>
    public bool Follows = true;

    /// <summary>Whether its end is joined to its beginning.</summary>
    public bool IsClosed;

    /// <summary>Where it goes; <see cref="SetPoints"/> changes them.</summary>
    public Vector3[] Points = [];

    public LineRenderer() => Colors = [Color.White];

    public override Bounds Bounds
    {
        get
        {
            var bounds = Bounds.None;
            var room = new Vector3(Math.Max(Width, EndWidth) / 2);
            foreach (var point in Points)
                bounds = bounds.With(point - room).With(point + room);
            return Follows ? bounds.Moved(Transform.ToWorld) : bounds;
        }
    }

    public void SetPoints(ReadOnlySpan<Vector3> points)
    {
        if (Points.Length != points.Length)
            Points = new Vector3[points.Length];
        points.CopyTo(Points);
    }

    internal override Mesh? DrawnMesh => Points.Length > 1 ? ParticleRows.Quad : null;

    private protected override void Lay(Rows rows)
    {
        var toWorld = Follows ? Transform.ToWorld : Matrix4x4.Identity;
        var last = IsClosed ? Points.Length : Points.Length - 1;
        for (var i = 0; i <= last; i++)
        {
            var comes = At(i) - At(i - 1);
            var goes = At(i + 1) - At(i);
            var isCorner = Vector3.Dot(comes, goes) < Sharp * comes.Length() * goes.Length();
            if (isCorner) // each side keeps its width up to it
                Put(i, comes);
            Put(i, isCorner ? goes : comes + goes);
        }

        void Put(int index, Vector3 along)
        {
            var way = Vector3.TransformNormal(along, toWorld);
            Add(rows, Vector3.Transform(At(index), toWorld), way, index / (float)last, way.Length() / along.Length());
        }
    }

    Vector3 At(int index) =>
        IsClosed ? Points[(index + Points.Length) % Points.Length] : Points[Math.Clamp(index, 0, Points.Length - 1)];
}
