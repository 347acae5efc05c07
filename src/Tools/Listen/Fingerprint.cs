using System.Numerics;
using Engine.Audio;

namespace Tools.Listen;

/// <summary>How loud a sound is at some pitches while it passes, by which two sounds can be compared.</summary>
sealed class Fingerprint
{
    const int Window = 1024, Moments = 12, Bands = 16;
    const float Lowest = 100, Highest = 10000, MomentSeconds = 0.04f, Quiet = -50;

    readonly float[] levels = new float[Moments * Bands];

    public Fingerprint(Sound sound)
    {
        var wave = new Complex[Window];
        for (var moment = 0; moment < Moments; moment++)
        {
            var from = (int)(moment * MomentSeconds * sound.Rate);
            Spectrum.Take(sound, from, wave);
            Spectrum.Transform(wave);
            for (var k = 1; k < Window / 2; k++)
                if (BandOf(k * sound.Rate / (float)Window) is >= 0 and < Bands and var band)
                    levels[moment * Bands + band] += (float)(wave[k].Magnitude * wave[k].Magnitude);
        }
        // As the ear counts, from the loudest down.
        var most = levels.Max() + 1e-9f;
        for (var i = 0; i < levels.Length; i++)
            levels[i] = 1 - Math.Max(10 * MathF.Log10(levels[i] / most + 1e-9f), Quiet) / Quiet;
    }

    static int BandOf(float pitch) => (int)MathF.Floor(MathF.Log(pitch / Lowest) / MathF.Log(Highest / Lowest) * Bands);

    /// <summary>1 for the same, 0 for nothing in common.</summary>
    public float Likeness(Fingerprint other)
    {
        var same = 0f;
        var own = 0f;
        var its = 0f;
        for (var i = 0; i < levels.Length; i++)
        {
            same += levels[i] * other.levels[i];
            own += levels[i] * levels[i];
            its += other.levels[i] * other.levels[i];
        }
        return same / MathF.Sqrt(own * its + 1e-9f);
    }
}
