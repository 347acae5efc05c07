using System.Numerics;
using Engine.Core;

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

    /// <summary>Above 0 the band is as wide as this blade, which goes up from the object, and does not turn to the eye.</summary>
    public float Blade;

    /// <summary>No new piece begins before the object has moved so far.</summary>
    public float Least = 0.05f;

    /// <summary>Off, it grows no longer, but still fades.</summary>
    public bool Emits = true;

    readonly List<Point> points = [];

    private protected override bool IsLocal => false;

    /// <summary>Forgets the way so far: after a jump, or when an effect is used again.</summary>
    public void Clear()
    {
        points.Clear();
        Build();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Clear();
    }

    protected override void OnLateFrame()
    {
        var gone = 0;
        while (gone < points.Count && Time.Now - points[gone].Time > Seconds)
            gone++;
        points.RemoveRange(0, gone);
        var place = Transform.Position;
        var now = new Point(place, Blade > 0 ? place + Transform.Up * Blade : place, Time.Now);
        if (Emits)
        {
            // The newest piece moves with the object until it is long enough to stay.
            if (points.Count > 1 && Vector3.Distance(points[^2].Place, place) < Least && Vector3.Distance(points[^2].Tip, now.Tip) < Least)
                points[^1] = now;
            else
                points.Add(now);
        }
        Build();
    }

    void Build()
    {
        Ribbon.Clear();
        for (var i = points.Count - 1; i > 0; i--)
            for (var step = 0; step < Steps; step++)
                Add(i, step / (float)Steps);
        if (points.Count > 1)
            Add(1, 1);
        Ribbon.Finish();
    }

    /// <summary>A place between a point and the one before it, on a smooth curve through all of them.</summary>
    void Add(int i, float part)
    {
        var (a, b, c, d) = (points[Math.Min(i + 1, points.Count - 1)], points[i], points[i - 1], points[Math.Max(i - 2, 0)]);
        var share = Math.Clamp((float)(Time.Now - double.Lerp(b.Time, c.Time, part)) / Seconds, 0, 1);
        var color = ColorAt(share);
        var place = Curve(a.Place, b.Place, c.Place, d.Place, part);
        if (Blade > 0)
        {
            // The trail of a blade narrows towards the tip, where it was fastest.
            var tip = Curve(a.Tip, b.Tip, c.Tip, d.Tip, part);
            Ribbon.AddEdges(Vector3.Lerp(place, tip, share * 0.7f), tip, share, color);
            return;
        }
        var along = c.Place - b.Place;
        if (along != default)
            Ribbon.Add(place, Vector3.Normalize(along) * float.Lerp(Width, EndWidth, share) / 2, share, color);
    }

    static Vector3 Curve(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float t) =>
        b + ((c - a) + ((2 * a - 5 * b + 4 * c - d) + (3 * (b - c) + d - a) * t) * t) * t / 2;
}
