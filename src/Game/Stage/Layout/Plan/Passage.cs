using System.Numerics;

namespace Game.Stage;

/// <summary>The straight way between the middles of two halls. Places on it are distances from the first middle.</summary>
public sealed class Passage
{
    /// <summary>It is level for so far beyond each hall: there a fence can stand.</summary>
    public const float Landing = 1.6f;

    public Passage(Hall from, Hall to)
    {
        From = from;
        To = to;
        Length = Vector2.Distance(from.Middle, to.Middle);
        Way = (to.Middle - from.Middle) / Math.Max(Length, 1e-3f);
        Start = Mouth(from, Way);
        End = Length - Mouth(to, -Way);
    }

    public Hall From { get; }

    public Hall To { get; }

    public Vector2 Way { get; }

    public float Length { get; }

    /// <summary>Where all of it has left the first hall, and where some of it enters the second.</summary>
    public float Start { get; }

    /// <inheritdoc cref="Start"/>
    public float End { get; }

    public float Width => To.Width;

    public bool IsBridge => To.Way == WayKind.Bridge;

    public float Yaw => float.RadiansToDegrees(MathF.Atan2(Way.X, Way.Y));

    public Vector2 Flat(float along) => From.Middle + Way * along;

    public float HeightAt(float along)
    {
        var run = Math.Max(End - Start - 2 * Landing, 0.01f);
        return float.Lerp(From.Height, To.Height, Math.Clamp((along - Start - Landing) / run, 0, 1));
    }

    public Vector3 At(float along, float left = 0)
    {
        var place = Flat(along) + Outline.Left(Way) * left;
        return new(place.X, HeightAt(along), place.Y);
    }

    float Mouth(Hall hall, Vector2 way)
    {
        var outline = hall.Outline();
        return Enumerable.Range(-4, 9).Max(i => outline.Reach(hall.Middle + Outline.Left(way) * Width * i / 8, way));
    }
}
