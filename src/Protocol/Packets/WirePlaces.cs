/*
 * Converts positions and rotations from System.Numerics into the messages that carry them, and
 * positions back, refusing points too far out.
 */
using System.Numerics;
using OvrinCommon;

namespace Protocol.Packets;

/// <summary>Points and turns as they travel.</summary>
public static class WirePlaces
{
    const float EndOfTheWorld = 10_000;

    public static Position ToWire(this Vector3 point) => new() { X = point.X, Y = point.Y, Z = point.Z };

    public static Rotation ToWire(this Quaternion turn) => new() { X = turn.X, Y = turn.Y, Z = turn.Z, W = turn.W };

    /// <summary>Null if it is missing, or nowhere.</summary>
    public static Vector3? ToVector(this Position? point)
    {
        if (point == null)
            return null;
        var place = new Vector3(point.X, point.Y, point.Z);
        // A NaN or infinite coordinate makes this comparison false, so it gives null as well.
        return place.Length() < EndOfTheWorld ? place : null;
    }
}
