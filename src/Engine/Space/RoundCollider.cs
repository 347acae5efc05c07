using System.Numerics;
using Engine.Core;

namespace Engine.Space;

/// <summary>Everything that is nearer than a radius to an upright line, or to a point.</summary>
public abstract class RoundCollider : Collider
{
    public float Radius = 0.5f;

    private protected abstract float LineLength { get; }

    float Reach => Radius * Largest;

    Vector3 HalfLine => new(0, Math.Max(LineLength * Math.Abs(Transform.Scale.Y) / 2, 0), 0);

    public override Bounds Bounds
    {
        get
        {
            var place = Place;
            var half = HalfLine + new Vector3(Reach);
            return new(place - half, place + half);
        }
    }

    internal override bool Touches(Collider other, Vector3 shift)
    {
        if (other is RoundCollider round)
        {
            var way = round.Place + shift - Place;
            way.Y = Math.Max(0, Math.Abs(way.Y) - HalfLine.Y - round.HalfLine.Y);
            return way.Length() <= Reach + round.Reach;
        }
        var middle = Place - shift;
        var half = HalfLine;
        return ((BoxCollider)other).IsWithin(Reach, middle - half, middle + half);
    }

    internal override float Hit(Vector3 from, Vector3 way)
    {
        from -= Place;
        var half = HalfLine.Y;
        // Against the round wall first. Beyond its ends, one of the two balls is what is hit.
        var flat = new Vector3(1, 0, 1);
        var side = First(from * flat, way * flat);
        if (side >= 0 && Math.Abs(from.Y + way.Y * side) <= half)
            return side;
        var top = First(from - HalfLine, way);
        var bottom = First(from + HalfLine, way);
        return top < 0 || bottom < 0 ? Math.Max(top, bottom) : Math.Min(top, bottom);
    }

    /// <summary>Where a way enters the ball around the origin, or 0 from its inside.</summary>
    float First(Vector3 from, Vector3 way)
    {
        var a = way.LengthSquared();
        var b = Vector3.Dot(from, way);
        var c = from.LengthSquared() - Reach * Reach;
        if (c <= 0)
            return 0;
        var root = b * b - a * c;
        return b >= 0 || root < 0 ? -1 : (-b - MathF.Sqrt(root)) / a;
    }
}
