using System.Runtime.CompilerServices;

namespace Synth;

/// <summary>Makes pieces equally loud.</summary>
public static class Loudness
{
    const float Loudest = 0.89f;

    /// <summary>
    /// Scales a piece so that the ear finds its loudest stretch as loud as wanted, unless its peaks forbid it.
    /// </summary>
    /// <param name="decibels">See <see cref="Ear.Decibels"/>.</param>
    /// <param name="longest">Seconds of a stretch. The ear needs 0.4 to hear how loud something is.</param>
    public static void Even(Piece piece, float decibels, float longest = 0.4f) =>
        Scale(piece, decibels, Ear.Decibels(Most(piece, longest, new Ear().Hear)));

    /// <summary>
    /// Makes a part of an orchestra as loud as wanted. Its bass has to carry the others, so all
    /// above a pitch counts alike.
    /// </summary>
    public static void Balance(Piece piece, float decibels, float longest, float deep)
    {
        var left = new Filter();
        var right = new Filter();
        left.Tune(deep, 0);
        right.Tune(deep, 0);
        var most = (float)Most(piece, longest, (l, r) =>
        {
            l -= left.Low(l);
            r -= right.Low(r);
            return l * l + r * r;
        });
        Scale(piece, decibels, 10 * MathF.Log10(most + 1e-12f));
    }

    public static float Peak(Piece piece)
    {
        var peak = 0f;
        for (var i = 0; i < piece.Length; i++)
            peak = Math.Max(peak, Math.Max(Math.Abs(piece.Left[i]), Math.Abs(piece.Right[i])));
        return peak;
    }

    static void Scale(Piece piece, float decibels, float level)
    {
        if (level <= Ear.Silence)
            return;
        piece.Scale(MathF.Pow(10, (decibels - level) / 20));
        var peak = Peak(piece);
        if (peak > Loudest)
            piece.Scale(Loudest / peak);
    }

    /// <summary>The mean power of the loudest stretch.</summary>
    /// <param name="hear">The power of one moment.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static double Most(Piece piece, float longest, Func<float, float, double> hear)
    {
        // In steps of a hundredth of a second.
        const int step = Piece.Rate / 100;
        var window = Math.Max((int)(longest * 100), 1);
        var steps = new double[piece.Length / step + 1];
        for (var i = 0; i < piece.Length; i++)
            steps[i / step] += hear(piece.Left[i], piece.Right[i]);
        var most = 0.0;
        var sum = 0.0;
        for (var i = 0; i < steps.Length; i++)
        {
            sum += steps[i] - (i >= window ? steps[i - window] : 0);
            most = Math.Max(most, sum);
        }
        return most / (window * step);
    }
}
