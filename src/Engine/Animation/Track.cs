using System.Collections.Concurrent;
using System.Numerics;

namespace Engine.Animation;

/// <summary>
/// One value of one object below the player through the time of a clip. The samples stand at equal distances from its
/// beginning to its end; a single one holds all the time.
/// </summary>
/// <param name="Target">The path of the object, or just its name where the path does not lead to one; "" is the
/// player's own.</param>
public sealed record Track(string Target, TrackKind Kind, Vector4[] Samples)
{
    static readonly ConcurrentDictionary<(string, TrackKind), int> keys = [];
    static int lastKey;

    /// <summary>A number that all tracks have in common that move the same value, of whichever clip.</summary>
    internal int Key
    {
        get
        {
            if (field == 0)
                field = keys.GetOrAdd((Target, Kind), static _ => Interlocked.Increment(ref lastKey));
            return field;
        }
    }

    /// <summary>Whether it jumps from one value to the next.</summary>
    public bool IsStepped => Kind is TrackKind.Active or TrackKind.Sprite;

    /// <summary>The value at a part of the clip from 0 to 1. Rotations are not of length 1 between samples.</summary>
    internal Vector4 At(float part)
    {
        var samples = Samples;
        var place = part * (samples.Length - 1);
        var before = (int)place;
        if (before >= samples.Length - 1)
            return samples[^1];
        return IsStepped ? samples[before] : Vector4.Lerp(samples[before], samples[before + 1], place - before);
    }
}
