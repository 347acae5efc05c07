using System.Numerics;
using Engine.Audio;

namespace Tools.Listen;

/// <summary>Gathers how much power lies at each pitch.</summary>
sealed class Spectrum
{
    const int Window = 2048;

    readonly double[] powers = new double[Window / 2];
    readonly Complex[] wave = new Complex[Window];
    int filled;

    /// <param name="piece">Left and right in turns.</param>
    public void Hear(ReadOnlySpan<float> piece)
    {
        for (var i = 0; i < piece.Length; i += 2)
        {
            wave[filled] = (piece[i] + piece[i + 1]) / 2 * Fade(filled, Window);
            if (++filled < Window)
                continue;
            Transform(wave);
            for (var k = 0; k < powers.Length; k++)
                powers[k] += wave[k].Magnitude * wave[k].Magnitude;
            filled = 0;
        }
    }

    public double Share(float from, float to)
    {
        var part = 0.0;
        var all = 1e-12;
        for (var k = 0; k < powers.Length; k++)
        {
            var pitch = (float)k * Mixer.Rate / Window;
            all += powers[k];
            part += pitch >= from && pitch < to ? powers[k] : 0;
        }
        return part / all;
    }

    /// <summary>A piece of a sound from a frame on, both ears together; where the sound isn't, it is silent.</summary>
    public static void Take(Sound sound, int from, Span<Complex> into)
    {
        for (var i = 0; i < into.Length; i++)
        {
            var frame = from + i;
            into[i] = frame >= 0 && frame < sound.Frames
                ? (sound.Samples[2 * frame] + sound.Samples[2 * frame + 1]) / 65536.0 * Fade(i, into.Length)
                : 0;
        }
    }

    /// <summary>A piece comes and goes softly, or its ends would sound like a crack.</summary>
    static double Fade(int at, int length) => 0.5 - 0.5 * Math.Cos(2 * Math.PI * at / length);

    /// <summary>From a wave to its pitches, in place.</summary>
    public static void Transform(Span<Complex> wave)
    {
        if (wave.Length == 1)
            return;
        var half = wave.Length / 2;
        var even = new Complex[half];
        var odd = new Complex[half];
        for (var i = 0; i < half; i++)
        {
            even[i] = wave[2 * i];
            odd[i] = wave[2 * i + 1];
        }
        Transform(even);
        Transform(odd);
        for (var i = 0; i < half; i++)
        {
            var turned = Complex.FromPolarCoordinates(1, -2 * Math.PI * i / wave.Length) * odd[i];
            wave[i] = even[i] + turned;
            wave[i + half] = even[i] - turned;
        }
    }
}
