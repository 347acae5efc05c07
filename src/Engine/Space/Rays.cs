using System.Numerics;
using Engine.Core;

namespace Engine.Space;

/// <summary>Finds what stands in a straight way, such as what the player points at.</summary>
public static class Rays
{
    /// <summary>The first volume on the way; null if there is none.</summary>
    /// <param name="layers">One bit for each layer that counts; see <see cref="Layers.Mask"/>.</param>
    public static Collider? First(Vector3 from, Vector3 to, uint layers, out Vector3 point)
    {
        var length = Vector3.Distance(from, to);
        var way = (to - from) / length;
        Collider? first = null;
        foreach (var collider in World.Current.Service<TriggerService>().All)
            if ((layers >> collider.GameObject.Layer & 1) != 0
                && collider.Hit(from, way) is >= 0 and var distance
                && distance <= length)
            {
                first = collider;
                length = distance;
            }
        point = from + way * length;
        return first;
    }
}
