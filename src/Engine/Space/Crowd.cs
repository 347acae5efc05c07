using System.Numerics;

namespace Engine.Space;

/// <summary>
/// How agents get past each other. Whoever has the lower priority number goes first, and the other one makes way.
/// </summary>
static class Crowd
{
    /// <summary>Seconds ahead in which others matter.</summary>
    const float Foresight = 0.8f;

    /// <summary>
    /// Units a second by which two that stand in each other are pushed apart, on top of their own speed.
    /// </summary>
    const float Push = 4;

    // Turns to try, in radians; those to one side, then to the other.
    static readonly float[] turns = [0, 0.35f, -0.35f, 0.75f, -0.75f, 1.2f, -1.2f, 1.7f, -1.7f];

    /// <summary>The direction, near to the wanted one, in which nobody is in the way soon.</summary>
    public static Vector2 Steer(NavAgent agent, Vector2 wanted, List<NavAgent> all)
    {
        var range = wanted.Length() * Foresight * 2;
        Span<int> near = stackalloc int[12];
        var count = 0;
        for (var i = 0; i < all.Count && count < near.Length; i++)
        {
            var other = all[i];
            if (ReferenceEquals(other, agent) || !other.Avoids || other.Priority > agent.Priority && !other.IsPinned)
                continue;
            var reach = range + agent.Girth + other.Girth;
            if (Vector2.DistanceSquared(other.Place, agent.Place) < reach * reach)
                near[count++] = i;
        }
        if (count == 0)
            return wanted;

        var best = wanted;
        var least = float.MaxValue;
        foreach (var turn in turns)
        {
            var (sin, cos) = MathF.SinCos(turn);
            var way = new Vector2(wanted.X * cos - wanted.Y * sin, wanted.X * sin + wanted.Y * cos);
            // Who has begun to pass on one side stays on it.
            var cost = Math.Abs(turn) * 0.4f + (turn * agent.Side < 0 ? 0.15f : 0);
            foreach (var i in near[..count])
                cost += Math.Max(0, 1 - TimeToTouch(agent, way, all[i]) / Foresight);
            if (cost < least)
            {
                best = way;
                least = cost;
                agent.NextSide = Math.Sign(turn);
            }
        }
        agent.Side = agent.NextSide;
        return best;
    }

    /// <summary>Seconds until the two touch if both go on like this.</summary>
    static float TimeToTouch(NavAgent agent, Vector2 velocity, NavAgent other)
    {
        var way = other.Place - agent.Place;
        var closing = velocity - other.Velocity;
        var girth = agent.Girth + other.Girth;
        var b = Vector2.Dot(way, closing);
        var c = way.LengthSquared() - girth * girth;
        if (b <= 0)
            return float.MaxValue;
        if (c <= 0)
            return 0;
        var a = closing.LengthSquared();
        var root = b * b - a * c;
        return root <= 0 ? float.MaxValue : (b - MathF.Sqrt(root)) / a;
    }

    /// <summary>Pushes apart those that stand in each other.</summary>
    public static void Separate(List<NavAgent> all)
    {
        for (var i = 0; i < all.Count; i++)
        {
            var one = all[i];
            if (!one.Avoids)
                continue;
            for (var j = i + 1; j < all.Count; j++)
            {
                var other = all[j];
                var girth = one.Girth + other.Girth;
                var way = other.Place - one.Place;
                var distance = way.LengthSquared();
                if (distance >= girth * girth || !other.Avoids)
                    continue;
                distance = MathF.Sqrt(distance);
                way = distance > 1e-4f ? way / distance : Vector2.UnitX;
                var share = ShareOf(one, other);
                var push = Math.Min(girth - distance, Push * Time.Delta + Math.Max(one.Covered, other.Covered));
                one.Shift(-way * (push * share));
                other.Shift(way * (push * (1 - share)));
            }
        }
    }

    /// <summary>How much of the way one of two makes way for the other, from 0 to 1.</summary>
    static float ShareOf(NavAgent one, NavAgent other)
    {
        if (one.IsPinned)
            return 0;
        if (other.IsPinned || one.Priority > other.Priority)
            return 1;
        return one.Priority == other.Priority ? 0.5f : 0;
    }
}
