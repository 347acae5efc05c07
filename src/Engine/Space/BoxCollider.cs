using System.Numerics;
using Engine.Core;

namespace Engine.Space;

public sealed class BoxCollider : Collider
{
    public Vector3 Size = Vector3.One;

    public override Bounds Bounds => new Bounds(Center - Size / 2, Center + Size / 2).Moved(Transform.ToWorld);

    /// <summary>From its middle to its sides, along its own axes.</summary>
    Vector3 Half => Vector3.Abs(Size * Transform.Scale) / 2;

    internal override bool Touches(Collider other, Vector3 shift) =>
        other is BoxCollider box
            ? !IsApart(box, shift) && !box.IsApart(this, -shift)
            : ((RoundCollider)other).Touches(this, -shift);

    /// <summary>Whether one of its own sides has all of the other box before it.</summary>
    bool IsApart(BoxCollider other, Vector3 shift)
    {
        var turn = Quaternion.Conjugate(Transform.Rotation);
        var half = Half;
        var way = Vector3.Transform(other.Place + shift - Place, turn);
        var theirTurn = turn * other.Transform.Rotation;
        var theirs = other.Half;
        var reach = Vector3.Abs(Vector3.Transform(Vector3.UnitX, theirTurn)) * theirs.X
            + Vector3.Abs(Vector3.Transform(Vector3.UnitY, theirTurn)) * theirs.Y
            + Vector3.Abs(Vector3.Transform(Vector3.UnitZ, theirTurn)) * theirs.Z;
        var gap = Vector3.Abs(way) - half - reach;
        return gap.X > 0 || gap.Y > 0 || gap.Z > 0;
    }

    /// <summary>Whether any point of a line is within reach of the box.</summary>
    internal bool IsWithin(float reach, Vector3 low, Vector3 high)
    {
        var place = Place;
        var turn = Quaternion.Conjugate(Transform.Rotation);
        var half = Half;
        low = Vector3.Transform(low - place, turn);
        high = Vector3.Transform(high - place, turn);
        // The distance from a box first falls and then rises along a line.
        for (var i = 0; Distance((low + high) / 2) > reach; i++)
        {
            if (i == 12 || low == high)
                return false;
            var third = Vector3.Lerp(low, high, 1 / 3f);
            var twoThirds = Vector3.Lerp(low, high, 2 / 3f);
            if (Distance(third) <= Distance(twoThirds))
                high = twoThirds;
            else
                low = third;
        }
        return true;

        float Distance(Vector3 point) => Vector3.Distance(point, Vector3.ClampNative(point, -half, half));
    }

    internal override float Hit(Vector3 from, Vector3 way)
    {
        var turn = Quaternion.Conjugate(Transform.Rotation);
        from = Vector3.Transform(from - Place, turn);
        way = Vector3.Transform(way, turn);
        var half = Half;
        var enter = 0f;
        var leave = float.MaxValue;
        for (var axis = 0; axis < 3; axis++)
        {
            if (way[axis] == 0)
            {
                if (Math.Abs(from[axis]) > half[axis])
                    return -1;
                continue;
            }
            var near = (-half[axis] - from[axis]) / way[axis];
            var far = (half[axis] - from[axis]) / way[axis];
            enter = Math.Max(enter, Math.Min(near, far));
            leave = Math.Min(leave, Math.Max(near, far));
        }
        return enter <= leave ? enter : -1;
    }
}
