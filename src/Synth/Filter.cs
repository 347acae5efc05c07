using System.Runtime.CompilerServices;

namespace Synth;

/// <summary>
/// Lets low pitches pass, and can make its own limit ring. It stays calm however fast the limit moves.
/// </summary>
struct Filter
{
    float first, second, g, damping, share;

    /// <summary>Sets the highest pitch that passes, and how clearly it is heard (0 to 1).</summary>
    public void Tune(float limit, float ring)
    {
        g = MathF.Tan(MathF.PI * Math.Clamp(limit / Piece.Rate, 0.0003f, 0.45f));
        damping = 1.414f - 1.3f * ring;
        share = 1 / (1 + g * (damping + g));
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public float Low(float value)
    {
        var high = (value - (damping + g) * first - second) * share;
        var band = g * high + first;
        var low = g * band + second;
        first = g * high + band;
        second = g * band + low;
        return low;
    }
}
