namespace Engine.Graphics;

public enum ShapeKind
{
    Box,
    Sphere,
    /// <summary>A standing cylinder.</summary>
    Cylinder,
    /// <summary>A standing cone, the tip at the top.</summary>
    Cone,
    /// <summary>A square that lies flat, seen from both sides.</summary>
    Plane,
    /// <summary>A ring that lies flat, like a crown.</summary>
    Ring,
    /// <summary>An uneven ball: stones, leaves, clouds.</summary>
    Rock,
}
