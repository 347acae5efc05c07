using System.Numerics;

namespace Rules.Model;

/// <summary>Points and lines on a plane.</summary>
public static class Vector2Ex
{
    public static Vector3 To3D(this Vector2 v, float z) => new(v, z);

    /// <summary>Further away from a point by a distance. On the point itself there is no way, and it stays.</summary>
    public static Vector2 AwayFromPoint(this Vector2 v, Vector2 point, float distance) =>
        v == point ? v : v + Vector2.Normalize(v - point) * distance;

    /// <summary>Whether the upright boxes round two lines touch.</summary>
    public static bool IsCrossBoundBox(Vector2 p1, Vector2 p2, Vector2 p3, Vector2 p4)
    {
        var first = (Low: Vector2.Min(p1, p2), High: Vector2.Max(p1, p2));
        var second = (Low: Vector2.Min(p3, p4), High: Vector2.Max(p3, p4));
        return first.High.X >= second.Low.X
            && second.High.X >= first.Low.X
            && first.High.Y >= second.Low.Y
            && second.High.Y >= first.Low.Y;
    }

    /// <summary>Whether two lines cross or touch.</summary>
    public static bool IsIntersect(Vector2 p1, Vector2 p2, Vector2 p3, Vector2 p4)
    {
        return IsCrossBoundBox(p1, p2, p3, p4)
            && Side(p1, p2, p3) * Side(p1, p2, p4) <= 0
            && Side(p3, p4, p1) * Side(p3, p4, p2) <= 0;

        static float Side(Vector2 from, Vector2 to, Vector2 point) =>
            (to.Y - from.Y) * (point.X - from.X) - (to.X - from.X) * (point.Y - from.Y);
    }
}
