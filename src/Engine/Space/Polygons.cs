using System.Numerics;

namespace Engine.Space;

/// <summary>Plane figures whose corners go round against the clock.</summary>
public static class Polygons
{
    /// <summary>Closer than this is the same place.</summary>
    public const float Same = 0.002f;

    /// <summary>Positive when b turns left of a.</summary>
    public static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    /// <summary>Positive when the point is left of the line from a to b.</summary>
    public static float Side(Vector2 a, Vector2 b, Vector2 point) => Cross(b - a, point - a);

    /// <summary>The area of a figure; negative if its corners go round with the clock.</summary>
    public static float SignedArea(List<Vector2> corners)
    {
        var area = 0f;
        for (var i = 0; i < corners.Count; i++)
            area += Cross(corners[i], corners[(i + 1) % corners.Count]);
        return area / 2;
    }

    /// <summary>Whether the outline of a figure crosses itself.</summary>
    public static bool Crosses(List<Vector2> corners)
    {
        var count = corners.Count;
        for (var i = 0; i < count; i++)
            for (var j = i + 2; j < count; j++)
                if ((j + 1) % count != i && Cross(corners[i], corners[i + 1], corners[j], corners[(j + 1) % count]))
                    return true;
        return false;

        static bool Cross(Vector2 a, Vector2 b, Vector2 c, Vector2 d) =>
            Side(a, b, c) * Side(a, b, d) < 0 && Side(c, d, a) * Side(c, d, b) < 0;
    }

    /// <summary>The point between a and b that is nearest to another one.</summary>
    public static Vector2 NearestOnLine(Vector2 a, Vector2 b, Vector2 point)
    {
        var way = b - a;
        var length = way.LengthSquared();
        return length == 0 ? a : a + way * Math.Clamp(Vector2.Dot(point - a, way) / length, 0, 1);
    }

    /// <summary>
    /// The part of a convex figure on one side of the line from a to b; null if hardly anything is there.
    /// </summary>
    public static List<Vector2>? Cut(List<Vector2> corners, Vector2 a, Vector2 b, bool left)
    {
        var way = Vector2.Normalize(b - a) * (left ? 1 : -1);
        var part = new List<Vector2>(corners.Count + 1);
        for (var i = 0; i < corners.Count; i++)
        {
            var here = corners[i];
            var next = corners[(i + 1) % corners.Count];
            var inside = Cross(way, here - a);
            var nextInside = Cross(way, next - a);
            if (inside >= -Same)
                part.Add(here);
            if (inside < -Same && nextInside > Same || inside > Same && nextInside < -Same)
                part.Add(Vector2.Lerp(here, next, inside / (inside - nextInside)));
        }
        return part.Count > 2 && SignedArea(part) > Same ? part : null;
    }

    /// <summary>Adds what a convex figure leaves of another one, in convex pieces.</summary>
    public static void Subtract(List<Vector2> from, List<Vector2> hole, List<List<Vector2>> into)
    {
        List<Vector2>? rest = from;
        for (var i = 0; i < hole.Count && rest != null; i++)
        {
            var a = hole[i];
            var b = hole[(i + 1) % hole.Count];
            if (Cut(rest, a, b, left: false) is { } outside)
                into.Add(outside);
            rest = Cut(rest, a, b, left: true);
        }
    }

    /// <summary>Splits a figure of any form into convex ones.</summary>
    public static List<List<Vector2>> ToConvex(List<Vector2> outline)
    {
        var pieces = new List<List<Vector2>>();
        var rest = new List<Vector2>(outline);
        while (rest.Count > 3)
        {
            var ear = 0;
            while (ear < rest.Count && !IsEar(rest, ear))
                ear++;
            if (ear == rest.Count)
                break; // it crosses itself, which the content's rules report
            var triangle = Corner(rest, ear);
            if (SignedArea(triangle) > Same)
                pieces.Add(triangle);
            rest.RemoveAt(ear);
        }
        if (SignedArea(rest) > Same)
            pieces.Add(rest);
        Merge(pieces);
        return pieces;
    }

    static List<Vector2> Corner(List<Vector2> corners, int at) =>
        [corners[(at + corners.Count - 1) % corners.Count], corners[at], corners[(at + 1) % corners.Count]];

    static bool IsEar(List<Vector2> corners, int at)
    {
        if (Corner(corners, at) is not [var a, var b, var c] || Side(a, b, c) < 0)
            return false;
        foreach (var other in corners)
            if (other != a
                && other != b
                && other != c
                && Side(a, b, other) >= 0
                && Side(b, c, other) >= 0
                && Side(c, a, other) >= 0)
                return false;
        return true;
    }

    /// <summary>Joins neighbours that share a whole side, as long as they stay convex.</summary>
    public static void Merge(List<List<Vector2>> pieces)
    {
        for (var i = 0; i < pieces.Count; i++)
            for (var j = pieces.Count - 1; j > i; j--)
                if (Join(pieces[i], pieces[j]) is { } joined)
                {
                    pieces[i] = joined;
                    pieces.RemoveAt(j);
                    j = pieces.Count; // the larger piece may reach those that were passed over
                }
    }

    static List<Vector2>? Join(List<Vector2> a, List<Vector2> b)
    {
        for (var i = 0; i < a.Count; i++)
            for (var j = 0; j < b.Count; j++)
            {
                if (!Near(a[i], b[(j + 1) % b.Count]) || !Near(a[(i + 1) % a.Count], b[j]))
                    continue;
                // Round a from the end of the common side to its beginning, then on round b.
                var joined = new List<Vector2>(a.Count + b.Count - 2);
                for (var k = 1; k <= a.Count; k++)
                    joined.Add(a[(i + k) % a.Count]);
                for (var k = 2; k < b.Count; k++)
                    joined.Add(b[(j + k) % b.Count]);
                return Straighten(joined) ? joined : null;
            }
        return null;
    }

    static bool Near(Vector2 a, Vector2 b) => Vector2.DistanceSquared(a, b) < Same * Same;

    /// <summary>Drops corners on straight sides. False if the figure is not convex.</summary>
    static bool Straighten(List<Vector2> corners)
    {
        for (var i = corners.Count - 1; i >= 0; i--)
        {
            if (Corner(corners, i) is not [var a, var b, var c])
                return false;
            var bend = Cross(Vector2.Normalize(b - a), c - b);
            if (bend < -Same)
                return false;
            if (bend < Same && corners.Count > 3)
                corners.RemoveAt(i);
        }
        return true;
    }
}
