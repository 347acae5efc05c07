using System.Numerics;
using Engine.Animation;

namespace Tools.Compile.Bodies;

/// <summary>
/// One value of a pose through a clip. Between keys it runs smoothly and never beyond them; a key can also say how it is come
/// to. Directions keep their length on the way, so that an arm swings in an arc.
/// </summary>
sealed class Curve(bool isDirection)
{
    readonly record struct Key(float Time, Vector3 Value, Ease? Ease);

    readonly List<Key> keys = [];

    public void Add(float time, Vector3 value, Ease? ease)
    {
        keys.RemoveAll(k => k.Time == time);
        var at = keys.FindIndex(k => k.Time > time);
        keys.Insert(at < 0 ? keys.Count : at, new(time, value, ease));
    }

    public Vector3 At(float time, float loop)
    {
        var next = keys.FindIndex(k => k.Time > time);
        if (next < 0)
            return keys[^1].Value;
        if (next == 0)
            return keys[0].Value;
        var a = keys[next - 1];
        var b = keys[next];
        var t = (time - a.Time) / (b.Time - a.Time);
        if (b.Ease is { } ease)
        {
            var part = ease.At(t);
            return Lengthen(Vector3.Lerp(a.Value, b.Value, part), a.Value, b.Value, part);
        }

        var goesRound = loop > 0 && keys.Count > 1;
        var before = a;
        if (next >= 2)
            before = keys[next - 2];
        else if (goesRound)
            before = keys[^2] with { Time = keys[^2].Time - loop };
        var after = b;
        if (next + 1 < keys.Count)
            after = keys[next + 1];
        else if (goesRound)
            after = keys[1] with { Time = keys[1].Time + loop };

        // A cubic curve through both keys, with the slope that each of them has.
        var span = b.Time - a.Time;
        var tt = t * t;
        var ttt = t * t * t;
        var value = Vector3.Zero;
        for (var i = 0; i < 3; i++)
        {
            var from = Slope(before, a, b, i) * span;
            var to = Slope(a, b, after, i) * span;
            value[i] = (2 * ttt - 3 * tt + 1) * a.Value[i]
                + (ttt - 2 * tt + t) * from
                + (3 * tt - 2 * ttt) * b.Value[i]
                + (ttt - tt) * to;
        }
        return Lengthen(value, a.Value, b.Value, t);
    }

    /// <summary>The slope at a key: none where the value turns back, and never so steep that it overshoots.</summary>
    static float Slope(Key a, Key b, Key c, int part)
    {
        if (a.Time == b.Time || b.Time == c.Time)
            return 0;
        var left = (b.Value[part] - a.Value[part]) / (b.Time - a.Time);
        var right = (c.Value[part] - b.Value[part]) / (c.Time - b.Time);
        return left * right <= 0 ? 0 : 2 * left * right / (left + right);
    }

    Vector3 Lengthen(Vector3 value, Vector3 a, Vector3 b, float t)
    {
        if (!isDirection || value.LengthSquared() < 1e-6f || a.LengthSquared() < 1e-6f || b.LengthSquared() < 1e-6f)
            return value;
        return Vector3.Normalize(value) * float.Lerp(a.Length(), b.Length(), Math.Clamp(t, 0, 1));
    }
}
