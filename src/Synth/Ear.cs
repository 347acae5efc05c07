using System.Runtime.CompilerServices;

namespace Synth;

/// <summary>
/// Hears as people do: little of what is deep, more of what is bright (the K weighting of broadcasters). It remembers
/// what came before, so each stream of sound needs an ear of its own.
/// </summary>
public sealed class Ear
{
    Biquad leftHead = Biquad.Head(), leftDeep = Biquad.Deep(), rightHead = Biquad.Head(), rightDeep = Biquad.Deep();

    /// <summary>The power that is heard at this moment, of both sides together.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public double Hear(float left, float right)
    {
        var l = leftDeep.Pass(leftHead.Pass(left));
        var r = rightDeep.Pass(rightHead.Pass(right));
        return l * l + r * r;
    }

    /// <summary>Decibels of a mean power, as loudness is written down: -23 is a programme on television.</summary>
    public static float Decibels(double power) => power > 1e-9 ? (float)(-0.691 + 10 * Math.Log10(power)) : Silence;

    public const float Silence = -90;

    struct Biquad
    {
        double b0, b1, b2, a1, a2, first, second;

        /// <summary>What a head does to sound that comes to it: it gathers the upper half.</summary>
        public static Biquad Head()
        {
            const double pitch = 1681.974450955533, gain = 3.999843853973347, q = 0.7071752369554196;
            var k = Math.Tan(Math.PI * pitch / Piece.Rate);
            var high = Math.Pow(10, gain / 20);
            var band = Math.Pow(10, gain / 20 * 0.4996667741545416);
            var a0 = 1 + k / q + k * k;
            return new()
            {
                b0 = (high + band * k / q + k * k) / a0,
                b1 = 2 * (k * k - high) / a0,
                b2 = (high - band * k / q + k * k) / a0,
                a1 = 2 * (k * k - 1) / a0,
                a2 = (1 - k / q + k * k) / a0,
            };
        }

        /// <summary>Nearly deaf to the deepest tones.</summary>
        public static Biquad Deep()
        {
            const double pitch = 38.13547087602444, q = 0.5003270373238773;
            var k = Math.Tan(Math.PI * pitch / Piece.Rate);
            var a0 = 1 + k / q + k * k;
            return new() { b0 = 1, b1 = -2, b2 = 1, a1 = 2 * (k * k - 1) / a0, a2 = (1 - k / q + k * k) / a0 };
        }

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public double Pass(double value)
        {
            var made = b0 * value + first;
            first = b1 * value - a1 * made + second;
            second = b2 * value - a2 * made;
            return made;
        }
    }
}
