/*
 * Moves a point to a target that may itself move. Step is called with the target's present
 * position, and Place is read afterwards. While left runs down the flight brakes along a blended
 * way; from then on it gains speed straight towards the target.
 */
using System.Numerics;

namespace Game.Render;

/// <summary>Bursts away, curves back, slower and slower, and then shoots home.</summary>
struct ChaseFlight
{
    const float Braking = 0.7f, Homing = 100;

    readonly Vector3 start;
    readonly float curving, speed;
    float left, current;

    /// <param name="curving">Seconds until it shoots home.</param>
    public ChaseFlight(Vector3 place, Vector3 way, float curving, float speed)
    {
        Place = place;
        start = way == default ? Vector3.UnitY : Vector3.Normalize(way);
        this.curving = curving;
        left = curving;
        this.speed = speed;
        current = speed;
    }

    public Vector3 Place { get; private set; }

    public readonly bool IsHoming => left <= 0;

    /// <summary>Flies on. True when it has arrived.</summary>
    public bool Step(Vector3 target, float seconds)
    {
        var home = target - Place;
        var distance = home.Length();
        if (IsHoming)
        {
            current += Homing * seconds;
            // Also true at distance zero if the speed isn't negative, which keeps the division
            // below from being reached.
            var arrives = current * seconds >= distance;
            Place = arrives ? target : Place + home / distance * current * seconds;
            return arrives;
        }
        // With speed 6 and curving 0.5 it loses 4.2 in all, so homing begins at about 1.8.
        current -= Braking * speed / curving * seconds;
        var way = Vector3.Lerp(start, distance > 0 ? home / distance : start, left / curving * 0.5f);
        // Start and home can cancel out, and normalizing zero would give NaN.
        if (way != default)
            Place += Vector3.Normalize(way) * current * seconds;
        left -= seconds;
        return false;
    }
}
