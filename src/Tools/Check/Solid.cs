using System.Numerics;

namespace Tools.Check;

/// <summary>Tells how deep a place lies inside closed surfaces, by a raster of what they fill.</summary>
sealed class Solid
{
    const int Cells = 40;

    readonly byte[] depths = new byte[Cells * Cells * Cells];
    readonly Vector3 lowest;
    readonly float cell = 1;
    int deepest = 1;

    /// <param name="corners">Three for each triangle.</param>
    public Solid(List<Vector3> corners)
    {
        if (corners.Count == 0)
            return;
        lowest = corners.Aggregate(Vector3.Min);
        var size = corners.Aggregate(Vector3.Max) - lowest;
        cell = Math.Max(size.X, Math.Max(size.Y, size.Z)) / (Cells - 2);
        lowest -= new Vector3(cell);
        Fill(corners);
        Measure();
    }

    /// <summary>From 0, outside, to 1, as deep inside as it gets.</summary>
    public float DepthAt(Vector3 place)
    {
        var at = (place - lowest) / cell;
        return at is { X: > 0 and < Cells, Y: > 0 and < Cells, Z: > 0 and < Cells }
            ? depths[((int)at.X * Cells + (int)at.Y) * Cells + (int)at.Z] / (float)deepest
            : 0;
    }

    /// <summary>A ray forward enters a surface as often as it leaves it; between, it is inside.</summary>
    void Fill(List<Vector3> corners)
    {
        var turns = new int[depths.Length];
        for (var i = 0; i < corners.Count; i += 3)
        {
            var a = (corners[i] - lowest) / cell;
            var b = (corners[i + 1] - lowest) / cell;
            var c = (corners[i + 2] - lowest) / cell;
            var u = b - a;
            var v = c - a;
            var area = u.X * v.Y - u.Y * v.X;
            var low = Vector3.Min(a, Vector3.Min(b, c));
            var high = Vector3.Max(a, Vector3.Max(b, c));
            for (var x = (int)(low.X + 0.5f); x + 0.5f < high.X; x++)
                for (var y = (int)(low.Y + 0.5f); y + 0.5f < high.Y; y++)
                {
                    var px = x + 0.5f - a.X;
                    var py = y + 0.5f - a.Y;
                    var s = (px * v.Y - py * v.X) / area;
                    var t = (u.X * py - u.Y * px) / area;
                    if (s >= 0 && t >= 0 && s + t < 1)
                        turns[(x * Cells + y) * Cells + (int)(a.Z + s * u.Z + t * v.Z + 0.5f)] += Math.Sign(area);
                }
        }
        for (var ray = 0; ray < turns.Length; ray += Cells)
        {
            var inside = 0;
            if (turns.AsSpan(ray, Cells).ToArray().Sum() == 0) // else it met a surface that goes on elsewhere
                for (var i = ray; i < ray + Cells; i++)
                    depths[i] = (inside += turns[i]) == 0 ? (byte)0 : byte.MaxValue;
        }
    }

    /// <summary>Takes off one layer after the other.</summary>
    void Measure()
    {
        ReadOnlySpan<int> beside = [1, Cells, Cells * Cells];
        for (byte depth = 1; depth < Cells / 2; depth++)
            for (var i = 0; i < depths.Length; i++)
                if (depths[i] == byte.MaxValue)
                    foreach (var step in beside)
                        if (depths[i - step] < depth || depths[i + step] < depth)
                            depths[i] = (byte)(deepest = depth);
    }
}
