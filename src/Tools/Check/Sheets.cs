using System.Numerics;

namespace Tools.Check;

/// <summary>What of a surface is thin, such as the brim of a hat. Nothing gets deep into it, but things go through it.</summary>
sealed class Sheets
{
    /// <summary>How thick it is at most, and how near to its surface counts as in it.</summary>
    const float Thickest = 0.1f, Near = 0.05f;

    readonly HashSet<Vector3> cells = [];

    /// <param name="corners">Three for each triangle.</param>
    public Sheets(List<Vector3> corners)
    {
        for (var i = 0; i < corners.Count; i += 3)
            if (HasOtherSide(corners, i))
                foreach (var place in Pierced.Scatter(corners.GetRange(i, 3)))
                    cells.Add(CellOf(place));
    }

    public bool IsIn(Vector3 place) => cells.Contains(CellOf(place));

    static Vector3 CellOf(Vector3 place) => Vector3.Round(place / Near);

    /// <summary>Whether one comes out again soon behind the middle of a triangle.</summary>
    static bool HasOtherSide(List<Vector3> corners, int triangle)
    {
        var a = corners[triangle];
        var b = corners[triangle + 1];
        var c = corners[triangle + 2];
        var way = -Vector3.Normalize(Vector3.Cross(b - a, c - a));
        var from = (a + b + c) / 3;
        for (var i = 0; i < corners.Count; i += 3)
        {
            var u = corners[i + 1] - corners[i];
            var v = corners[i + 2] - corners[i];
            var normal = Vector3.Cross(u, v);
            var steep = Vector3.Dot(normal, way);
            if (i == triangle || steep <= 0.5f * normal.Length()) // it leaves there
                continue;
            var away = Vector3.Dot(corners[i] - from, normal) / steep;
            if (away is <= 0 or > Thickest)
                continue;
            var at = from + way * away - corners[i];
            var s = Vector3.Dot(Vector3.Cross(at, v), normal) / normal.LengthSquared();
            var t = Vector3.Dot(Vector3.Cross(u, at), normal) / normal.LengthSquared();
            if (s >= 0 && t >= 0 && s + t <= 1)
                return true;
        }
        return false;
    }
}
