using System.Numerics;

namespace Engine.Core;

/// <summary>Rotations from angles in degrees and back.</summary>
public static class Angles
{
    const float ToRadians = MathF.PI / 180;

    /// <summary>A rotation from pitch (x), yaw (y) and roll (z). Roll is applied first, yaw last.</summary>
    public static Quaternion Rotation(Vector3 angles) =>
        Quaternion.CreateFromYawPitchRoll(angles.Y * ToRadians, angles.X * ToRadians, angles.Z * ToRadians);

    public static Quaternion Yaw(float degrees) => Quaternion.CreateFromAxisAngle(Vector3.UnitY, degrees * ToRadians);

    /// <summary>Pitch, yaw and roll of a rotation: pitch from -90 to 90, the others from -180 to 180.</summary>
    public static Vector3 Of(Quaternion q)
    {
        var sinPitch = Math.Clamp(2 * (q.W * q.X - q.Y * q.Z), -1, 1);
        if (MathF.Abs(sinPitch) > 0.99999f)
        {
            // Straight up or down, yaw and roll turn about the same axis; all of it counts as yaw.
            var yaw = MathF.IEEERemainder(2 * MathF.Atan2(q.Y, q.W), 2 * MathF.PI);
            return new Vector3(MathF.CopySign(MathF.PI / 2, sinPitch), yaw, 0) / ToRadians;
        }
        return new Vector3(
            MathF.Asin(sinPitch),
            MathF.Atan2(2 * (q.W * q.Y + q.X * q.Z), 1 - 2 * (q.X * q.X + q.Y * q.Y)),
            MathF.Atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z))) / ToRadians;
    }

    /// <summary>The rotation whose forward axis has this direction, without roll.</summary>
    public static Quaternion Towards(Vector3 way) => Rotation(new(
        -MathF.Atan2(way.Y, MathF.Sqrt(way.X * way.X + way.Z * way.Z)) / ToRadians,
        MathF.Atan2(way.X, way.Z) / ToRadians,
        0));
}
