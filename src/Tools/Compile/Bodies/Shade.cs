using System.Collections;
using System.Numerics;

namespace Tools.Compile.Bodies;

/// <summary>Tells how open a point of a body is to the sky around it, by rays through a raster of the body.</summary>
sealed class Shade
{
    const int Cells = 72;
    const int Rays = 40;
    const int Steps = 11;
    const float Strength = 0.62f;

    static readonly Vector3[] ways = [.. Enumerable.Range(0, Rays).Select(i =>
    {
        // Evenly over a ball: equal steps in height, the golden angle round.
        var y = 1 - 2 * (i + 0.5f) / Rays;
        var (sin, cos) = MathF.SinCos(i * 2.3999632f);
        var side = MathF.Sqrt(1 - y * y);
        return new Vector3(cos * side, y, sin * side);
    })];

    readonly BitArray full = new(Cells * Cells * Cells);
    readonly Vector3 lowest;
    readonly float cell;

    public Shade(List<Vector3> places, List<(int A, int B, int C)> faces)
    {
        if (places.Count == 0)
            return;
        lowest = places.Aggregate(Vector3.Min);
        var size = places.Aggregate(Vector3.Max) - lowest;
        cell = Math.Max(size.X, Math.Max(size.Y, size.Z)) / (Cells - 2);
        lowest -= new Vector3(cell);
        foreach (var (a, b, c) in faces)
        {
            var p = places[a];
            var u = places[b] - places[a];
            var v = places[c] - places[a];
            var count = (int)MathF.Ceiling(Math.Max(Math.Max(u.Length(), v.Length()), (u - v).Length()) / cell * 1.5f) + 1;
            for (var i = 0; i <= count; i++)
                for (var j = 0; j <= count - i; j++)
                    if (IndexOf(p + u * i / count + v * j / count) is >= 0 and var index)
                        full[index] = true;
        }
    }

    /// <summary>From 0, buried, to 1, out in the open.</summary>
    public float LightAt(Vector3 place, Vector3 normal)
    {
        float open = 0, all = 0;
        foreach (var way in ways)
        {
            var share = Vector3.Dot(way, normal);
            if (share < 0.1f)
                continue;
            all += share;
            open += share * Reach(place + normal * cell * 1.6f, way * cell);
        }
        return 1 - Strength * (1 - open / all);
    }

    /// <summary>How far a ray gets: what is near takes more light than what is far.</summary>
    float Reach(Vector3 from, Vector3 step)
    {
        for (var i = 0; i < Steps; i++)
            if (IndexOf(from += step) is >= 0 and var index && full[index])
                return i / (float)Steps;
        return 1;
    }

    int IndexOf(Vector3 place)
    {
        var at = (place - lowest) / cell;
        var x = (int)at.X;
        var y = (int)at.Y;
        var z = (int)at.Z;
        return x is >= 0 and < Cells && y is >= 0 and < Cells && z is >= 0 and < Cells
            ? (x * Cells + y) * Cells + z
            : -1;
    }
}
