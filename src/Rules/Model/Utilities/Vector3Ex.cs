using System.Numerics;

namespace Rules.Model;

/// <summary>Points in the world. Angles are in radians.</summary>
public static class Vector3Ex
{
    public static Vector2 To2D(this Vector3 v) => new(v.X, v.Y);

    public static Vector3 SetZ(this Vector3 v, float z) => v with { Z = z };

    public static Vector3 RotateX(this Vector3 v, float angle)
    {
        var (sin, cos) = MathF.SinCos(angle);
        return new(v.X, v.Z * sin + v.Y * cos, v.Z * cos - v.Y * sin);
    }

    public static Vector3 RotateY(this Vector3 v, float angle)
    {
        var (sin, cos) = MathF.SinCos(angle);
        return new(v.Z * sin + v.X * cos, v.Y, v.Z * cos - v.X * sin);
    }

    public static Vector3 RotateZ(this Vector3 v, float angle)
    {
        var (sin, cos) = MathF.SinCos(angle);
        return new(v.Y * sin + v.X * cos, v.Y * cos - v.X * sin, v.Z);
    }

    /// <summary>Whether a point lies in a box, its sides included.</summary>
    public static bool IsInside(this Vector3 v, Vector3 min, Vector3 max) =>
        v.X >= min.X && v.X <= max.X && v.Y >= min.Y && v.Y <= max.Y && v.Z >= min.Z && v.Z <= max.Z;

    /// <summary>Further away from a point by a distance. On the point itself there is no way, and it stays.</summary>
    public static Vector3 AwayFromPoint(this Vector3 v, Vector3 point, float distance) =>
        v == point ? v : v + Vector3.Normalize(v - point) * distance;
}
