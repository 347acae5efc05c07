using System.Numerics;

namespace Game.Stage;

/// <summary>A convex piece of ground seen from above: its corners (x z), counter-clockwise.</summary>
public readonly record struct Outline(Vector2[] Corners)
{
    public Vector2 this[int corner] => Corners[corner % Corners.Length];

    /// <summary>A place on the outline after so many steps, of which each side has the same number.</summary>
    public Vector2 At(int step, int stepsOfSide)
    {
        var side = step / stepsOfSide;
        return Vector2.Lerp(this[side], this[side + 1], step % stepsOfSide / (float)stepsOfSide);
    }

    public Vector2 Middle => Corners.Aggregate(Vector2.Add) / Corners.Length;

    /// <summary>The rectangle from one point to another.</summary>
    public static Outline Strip(Vector2 from, Vector2 to, float width)
    {
        var left = Left(Vector2.Normalize(to - from)) * width / 2;
        return new([from - left, to - left, to + left, from + left]);
    }

    public static Vector2 Left(Vector2 way) => new(-way.Y, way.X);

    /// <summary>How far a place is outside; below 0 inside.</summary>
    public float Distance(Vector2 place)
    {
        var least = float.MaxValue;
        var isInside = true;
        for (var i = 0; i < Corners.Length; i++)
        {
            var side = this[i + 1] - this[i];
            var there = place - this[i];
            isInside &= Vector2.Dot(Left(side), there) >= 0;
            var part = Math.Clamp(Vector2.Dot(there, side) / side.LengthSquared(), 0, 1);
            least = Math.Min(least, Vector2.DistanceSquared(there, side * part));
        }
        return isInside ? -MathF.Sqrt(least) : MathF.Sqrt(least);
    }

    /// <summary>The distance from a place inside to the edge, in that direction.</summary>
    public float Reach(Vector2 from, Vector2 way)
    {
        var reach = float.MaxValue;
        for (var i = 0; i < Corners.Length; i++)
        {
            var outwards = -Left(this[i + 1] - this[i]);
            if (Vector2.Dot(way, outwards) is > 1e-5f and var speed)
                reach = Math.Min(reach, Vector2.Dot(this[i] - from, outwards) / speed);
        }
        return reach;
    }

    /// <summary>The part of it that lies within another, without corners if there is none.</summary>
    /// <param name="depth">The part keeps this distance from the other's edge.</param>
    public Outline Within(Outline other, float depth = 0)
    {
        var corners = Corners;
        for (var i = 0; i < other.Corners.Length && corners.Length > 0; i++)
        {
            if (Vector2.Distance(other[i], other[i + 1]) < 1e-3f)
                continue;
            var inwards = Left(Vector2.Normalize(other[i + 1] - other[i]));
            var at = other[i] + inwards * depth;
            var kept = new List<Vector2>();
            for (var j = 0; j < corners.Length; j++)
            {
                var a = corners[j];
                var b = corners[(j + 1) % corners.Length];
                var depthA = Vector2.Dot(a - at, inwards);
                var depthB = Vector2.Dot(b - at, inwards);
                if (depthA >= 0)
                    kept.Add(a);
                if (depthA * depthB < 0)
                    kept.Add(Vector2.Lerp(a, b, depthA / (depthA - depthB)));
            }
            corners = [.. kept];
        }
        return new(corners);
    }
}
