using System.Numerics;

namespace Engine.Graphics;

/// <summary>A line through points.</summary>
public sealed class LineRenderer : RibbonRenderer
{
    /// <summary>The cosine of the angle from which a bend is a corner.</summary>
    const float Sharp = 0.8f;

    /// <summary>The points move with the object. Otherwise they are places in the world.</summary>
    public bool Follows = true;

    /// <summary>Its end is joined to its beginning.</summary>
    public bool IsClosed;

    /// <summary>Where it goes; <see cref="SetPoints"/> changes them.</summary>
    public Vector3[] Points = [];

    public LineRenderer() => Colors = [Color.White];

    private protected override bool IsLocal => Follows;

    protected override void OnEnable()
    {
        base.OnEnable();
        Build();
    }

    public void SetPoints(ReadOnlySpan<Vector3> points)
    {
        if (Points.Length != points.Length)
            Points = new Vector3[points.Length];
        points.CopyTo(Points);
        Build();
    }

    void Build()
    {
        Ribbon.Clear();
        var last = IsClosed ? Points.Length : Points.Length - 1;
        for (var i = 0; i <= last && Points.Length > 1; i++)
        {
            var (comes, goes) = (At(i) - At(i - 1), At(i + 1) - At(i));
            var isCorner = Vector3.Dot(comes, goes) < Sharp * comes.Length() * goes.Length();
            if (isCorner) // each side keeps its width up to it
                Add(i, comes, i / (float)last);
            Add(i, isCorner ? goes : comes + goes, i / (float)last);
        }
        Ribbon.Finish();
    }

    void Add(int index, Vector3 along, float share)
    {
        if (along != default)
            Ribbon.Add(At(index), Vector3.Normalize(along) * float.Lerp(Width, EndWidth, share) / 2, share, ColorAt(share));
    }

    Vector3 At(int index) => IsClosed ? Points[(index + Points.Length) % Points.Length] : Points[Math.Clamp(index, 0, Points.Length - 1)];
}
