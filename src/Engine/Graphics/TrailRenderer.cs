using System.Numerics;
using Engine.Core;
using Engine.Graphics.Particles;

namespace Engine.Graphics;

/// <summary>The way that its object has taken, as a band that fades behind it.</summary>
[Order(1000)] // when everything has moved
public sealed class TrailRenderer : RibbonRenderer
{
    /// <summary>Bends between two frames are rounded in so many steps.</summary>
    const int Steps = 4;

    record struct Point(Vector3 Place, Vector3 Tip, double Time);

    /// <summary>How long a piece stays.</summary>
    public float Seconds = 0.4f;

    /// <summary>
    /// The length of a blade that goes up from the object. Above 0, the band is as wide, and does not turn to the eye.
    /// </summary>
    public float Blade;

    /// <summary>No new piece begins before the object has moved so far.</summary>
    public float Least = 0.05f;

    /// <summary>Whether it grows. If not, it still fades.</summary>
    public bool Emits = true;

    // The oldest comes first.
    Point[] points = [];
    int count;

    public override Bounds Bounds
    {
        get
        {
            if (count < 2)
                return Bounds.None;
            var bounds = Bounds.None;
            foreach (var point in points.AsSpan(0, count))
                bounds = bounds.With(point.Place).With(point.Tip);
            var room = new Vector3(Blade > 0 ? 0 : Math.Max(Width, EndWidth) / 2);
            return bounds.Size == default ? Bounds.None : new(bounds.Lowest - room, bounds.Highest + room);
        }
    }

    /// <summary>Forgets the way so far: after a jump, or when an effect is used again.</summary>
    public void Clear() => count = 0;

    protected override void OnDisable()
    {
        base.OnDisable();
        Clear();
        Spare<Point>.Free(ref points);
    }

    protected override void OnLateFrame()
    {
        var gone = 0;
        while (gone < count && Time.Now - points[gone].Time > Seconds)
            gone++;
        count -= gone;
        points.AsSpan(gone, count).CopyTo(points);
        if (!Emits)
            return;
        var place = Transform.Position;
        var now = new Point(place, Blade > 0 ? place + Transform.Up * Blade : place, Time.Now);
        // The newest piece moves with the object until it is long enough to stay.
        if (count > 1
            && Vector3.Distance(points[count - 2].Place, place) < Least
            && Vector3.Distance(points[count - 2].Tip, now.Tip) < Least)
            count--;
        if (count == points.Length)
            Spare<Point>.Grow(ref points);
        points[count++] = now;
    }

    internal override Mesh? DrawnMesh => count > 1 ? ParticleRows.Quad : null;

    private protected override void Lay(Rows rows)
    {
        for (var i = count - 1; i > 0; i--)
            for (var step = 0; step < Steps; step++)
                Add(rows, i, step / (float)Steps);
        Add(rows, 1, 1);
    }

    /// <summary>Adds a place between a point and the one before it, on a smooth curve through all of them.</summary>
    void Add(Rows rows, int i, float part)
    {
        var a = points[Math.Min(i + 1, count - 1)];
        var b = points[i];
        var c = points[i - 1];
        var d = points[Math.Max(i - 2, 0)];
        var share = Math.Clamp((float)(Time.Now - double.Lerp(b.Time, c.Time, part)) / Seconds, 0, 1);
        var place = Curve(a.Place, b.Place, c.Place, d.Place, part);
        if (Blade <= 0)
        {
            Add(rows, place, c.Place - b.Place, share);
            return;
        }
        // The trail of a blade narrows towards the tip, where it was fastest.
        var tip = Curve(a.Tip, b.Tip, c.Tip, d.Tip, part);
        AddEdges(rows, Vector3.Lerp(place, tip, share * 0.7f), tip, share);
    }

    static Vector3 Curve(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float t) =>
        b + ((c - a) + ((2 * a - 5 * b + 4 * c - d) + (3 * (b - c) + d - a) * t) * t) * t / 2;
}
