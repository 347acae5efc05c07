namespace Engine.Graphics;

public enum ShapeKind
{
    Box,
    Sphere,
    /// <summary>Standing.</summary>
    Cylinder,
    /// <summary>Standing, the tip at the top.</summary>
    Cone,
    /// <summary>Lying flat, seen from both sides.</summary>
    Plane,
    /// <summary>Lying flat, like a crown.</summary>
    Ring,
    /// <summary>An uneven ball: stones, leaves, clouds.</summary>
    Rock,
}
