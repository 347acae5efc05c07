using System.Numerics;

namespace Rules.Fight;

/// <summary>Ways on the ground.</summary>
public static class Ways
{
    const float Shortest = 1e-5f;

    /// <summary>Of length 1; what has no length stays so.</summary>
    public static Vector3 Unit(this Vector3 way) => way.Length() is > Shortest and var length ? way / length : default;

    /// <summary>Along the ground, of length 1 or none.</summary>
    public static Vector3 Flat(this Vector3 way) => (way with { Y = 0 }).Unit();

    /// <summary>So many degrees to the right.</summary>
    public static Vector3 Turned(this Vector3 way, float degrees)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees));
        return new(way.X * cos + way.Z * sin, way.Y, way.Z * cos - way.X * sin);
    }

    /// <summary>Degrees from 0 to 180.</summary>
    public static float AngleTo(this Vector3 way, Vector3 other) =>
        float.RadiansToDegrees(MathF.Acos(Math.Clamp(Vector3.Dot(way.Unit(), other.Unit()), -1, 1)));

    /// <summary>Above 0 if the other way leads to the right of this one, below 0 if to the left.</summary>
    public static float SideOf(this Vector3 way, Vector3 other) => way.Z * other.X - way.X * other.Z;
}
