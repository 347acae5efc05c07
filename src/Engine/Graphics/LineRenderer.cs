using System.Numerics;

namespace Engine.Graphics;

/// <summary>A line through points.</summary>
public sealed class LineRenderer : RibbonRenderer
{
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
            var along = At(i + 1) - At(i - 1);
            var share = i / (float)last;
            if (along != default)
                Ribbon.Add(At(i), Vector3.Normalize(along) * float.Lerp(Width, EndWidth, share) / 2, share, ColorAt(share));
        }
        Ribbon.Finish();
    }

    Vector3 At(int index) => IsClosed ? Points[(index + Points.Length) % Points.Length] : Points[Math.Clamp(index, 0, Points.Length - 1)];
}
