using System.Numerics;

namespace Engine.Core;

/// <summary>An upright box. One that holds nothing yet is <see cref="None"/>.</summary>
public readonly record struct Bounds(Vector3 Lowest, Vector3 Highest)
{
    public static readonly Bounds None = new(new(float.MaxValue), new(float.MinValue));

    public Vector3 Center => (Lowest + Highest) / 2;

    public Vector3 Size => Highest - Lowest;

    public bool IsEmpty => Lowest.X > Highest.X;

    public Bounds With(Vector3 point) => new(Vector3.Min(Lowest, point), Vector3.Max(Highest, point));

    public Bounds With(Bounds other) => new(Vector3.Min(Lowest, other.Lowest), Vector3.Max(Highest, other.Highest));

    /// <summary>The upright box around this one when it is moved by a matrix.</summary>
    public Bounds Moved(in Matrix4x4 by)
    {
        if (IsEmpty)
            return this;
        var half = Size / 2;
        var reach = Vector3.Abs(new(by.M11, by.M12, by.M13)) * half.X
            + Vector3.Abs(new(by.M21, by.M22, by.M23)) * half.Y
            + Vector3.Abs(new(by.M31, by.M32, by.M33)) * half.Z;
        var center = Vector3.Transform(Center, by);
        return new(center - reach, center + reach);
    }
}
