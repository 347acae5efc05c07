using System.Numerics;

namespace Tools.Compile.Bodies;

/// <summary>A flat shape by its corners: what blades, plates and wings are cut from.</summary>
static class Outline
{
    /// <summary>Rounds the corners by points between them.</summary>
    public static List<Vector2> Smooth(List<Vector2> corners, int between)
    {
        var made = new List<Vector2>();
        for (var i = 0; i < corners.Count; i++)
        {
            var a = At(i - 1);
            var b = At(i);
            var c = At(i + 1);
            var d = At(i + 2);
            for (var k = 0; k < between; k++)
            {
                var t = k / (float)between;
                made.Add(0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - 3 * c + d - a) * t * t * t));
            }
        }
        return made;

        Vector2 At(int i) => corners[(i + corners.Count) % corners.Count];
    }

    /// <summary>The same shape, smaller by a margin on all sides.</summary>
    public static List<Vector2> Shrink(List<Vector2> corners, float margin)
    {
        var inwards = Area(corners) > 0 ? 1 : -1;
        return [.. corners.Select((at, i) =>
        {
            var before = Vector2.Normalize(at - corners[(i + corners.Count - 1) % corners.Count]);
            var after = Vector2.Normalize(corners[(i + 1) % corners.Count] - at);
            var side = new Vector2(-before.Y - after.Y, before.X + after.X) * inwards;
            // A sharp point gives way further than a side, but not without end.
            var length = Math.Max(side.LengthSquared(), 0.6f);
            return at + side * 2 / length * margin;
        })];
    }

    public static float Area(IReadOnlyList<Vector2> corners)
    {
        var area = 0f;
        for (var i = 0; i < corners.Count; i++)
        {
            var a = corners[i];
            var b = corners[(i + 1) % corners.Count];
            area += (a.X * b.Y - a.Y * b.X) / 2;
        }
        return area;
    }

    /// <summary>Triangles that fill the shape, by cutting off one corner after another.</summary>
    public static List<(int, int, int)> Fill(IReadOnlyList<Vector2> corners)
    {
        var left = Enumerable.Range(0, corners.Count).ToList();
        if (Area(corners) < 0)
            left.Reverse();
        var made = new List<(int, int, int)>();
        while (left.Count > 3)
        {
            var cut = left.FindIndex(i => IsEar(left.IndexOf(i)));
            cut = Math.Max(cut, 0); // a shape that crosses itself is filled as well as can be
            made.Add((left[(cut + left.Count - 1) % left.Count], left[cut], left[(cut + 1) % left.Count]));
            left.RemoveAt(cut);
        }
        made.Add((left[0], left[1], left[2]));
        return made;

        bool IsEar(int at)
        {
            var a = corners[left[(at + left.Count - 1) % left.Count]];
            var b = corners[left[at]];
            var c = corners[left[(at + 1) % left.Count]];
            return Side(a, b, c) > 1e-9f && !left.Exists(i => corners[i] is var p && p != a && p != b && p != c &&
                Side(a, b, p) >= 0 && Side(b, c, p) >= 0 && Side(c, a, p) >= 0);
        }

        static float Side(Vector2 a, Vector2 b, Vector2 p) => (b.X - a.X) * (p.Y - a.Y) - (b.Y - a.Y) * (p.X - a.X);
    }
}
