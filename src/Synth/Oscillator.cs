using System.Runtime.CompilerServices;

namespace Synth;

/// <summary>Makes a wave, sample by sample.</summary>
sealed class Oscillator
{
    const float Rate = Piece.Rate;

    readonly Tone tone;
    readonly Random chance;
    readonly float[]? pluck;
    float phase, shakePhase, step, depth;
    int at;

    public Oscillator(Tone tone, float pitch, Random chance)
    {
        this.tone = tone;
        this.chance = chance;
        if (tone.Players > 1)
        {
            phase = chance.NextSingle();
            shakePhase = chance.NextSingle();
        }
        if (tone.Wave == Waveform.Pluck)
            pluck = Excite((int)MathF.Round(Rate / pitch));
    }

    /// <summary>Sets the pitch; <paramref name="part"/> is how much of the note has passed.</summary>
    public void Tune(float pitch, float part)
    {
        step = pitch / Rate;
        // Metal begins bright and rings out pure.
        depth = float.Lerp(tone.Shake.From, tone.Shake.To, part) * MathF.Exp(-4 * part) / MathF.Tau;
    }

    /// <summary>The next value, from -1 to 1.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public float Next()
    {
        var shake = 0f;
        if (depth > 0)
        {
            shakePhase = Wrap(shakePhase + step * tone.Ratio);
            shake = MathF.Sin(shakePhase * MathF.Tau) * depth;
        }
        phase = Wrap(phase + step);
        var value = tone.Wave switch
        {
            Waveform.Sine => MathF.Sin((phase + shake) * MathF.Tau),
            Waveform.Triangle => 4 * MathF.Abs(Wrap(phase + shake + 0.25f) - 0.5f) - 1,
            Waveform.Saw => 2 * phase - 1 - Smooth(phase, step),
            Waveform.Square => (phase < 0.5f ? 1 : -1) + Smooth(phase, step) - Smooth(Wrap(phase + 0.5f), step),
            Waveform.Pluck => NextOfString(),
            _ => chance.NextSingle() * 2 - 1,
        };
        return tone.Breath > 0 ? float.Lerp(value, chance.NextSingle() * 2 - 1, tone.Breath) : value;
    }

    static float Wrap(float phase) => phase - MathF.Floor(phase);

    /// <summary>
    /// Rounds off the jump of a wave that would sound harsh, since it holds pitches that can't be written down.
    /// </summary>
    static float Smooth(float phase, float step)
    {
        if (phase < step)
        {
            var t = phase / step;
            return t + t - t * t - 1;
        }
        if (phase > 1 - step)
        {
            var t = (phase - 1) / step;
            return t * t + t + t + 1;
        }
        return 0;
    }

    /// <summary>A string of that many samples, just plucked by a soft finger.</summary>
    float[] Excite(int length)
    {
        var made = new float[Math.Max(length, 2)];
        var last = 0f;
        var sum = 0f;
        for (var i = 0; i < made.Length; i++)
        {
            last = float.Lerp(chance.NextSingle() * 2 - 1, last, 0.6f);
            made[i] = last;
            sum += last;
        }
        for (var i = 0; i < made.Length; i++)
            made[i] = (made[i] - sum / made.Length) * 1.8f;
        return made;
    }

    float NextOfString()
    {
        var value = pluck![at];
        var next = at + 1 == pluck.Length ? 0 : at + 1;
        pluck[at] = (value + pluck[next]) * 0.4985f;
        at = next;
        return value;
    }
}
