using System.Runtime.CompilerServices;

namespace Synth;

/// <summary>Makes pieces equally loud for the ear, which hears little of the deep parts.</summary>
public static class Loudness
{
    const float Loudest = 0.89f;

    /// <summary>Hertz. What is lower hardly counts for a small loudspeaker.</summary>
    const float Deep = 180;

    /// <summary>Scales a piece so that its loudest stretch has a level, unless its peaks forbid it.</summary>
    /// <param name="longest">Seconds of a stretch.</param>
    public static void Even(Piece piece, float decibels, float longest, float deep = Deep)
    {
        var level = Of(piece, longest, deep);
        if (level <= 0)
            return;
        piece.Scale(MathF.Pow(10, decibels / 20) / level);
        var peak = Peak(piece);
        if (peak > Loudest)
            piece.Scale(Loudest / peak);
    }

    public static float Peak(Piece piece)
    {
        var peak = 0f;
        for (var i = 0; i < piece.Length; i++)
            peak = Math.Max(peak, Math.Max(Math.Abs(piece.Left[i]), Math.Abs(piece.Right[i])));
        return peak;
    }

    /// <summary>The level of the loudest stretch, 1 for the loudest tone that there can be.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static float Of(Piece piece, float longest, float deep)
    {
        // In steps of a hundredth of a second.
        const int step = Piece.Rate / 100;
        var window = Math.Max((int)(longest * 100), 1);
        var (left, right) = (new Filter(), new Filter());
        left.Tune(deep, 0);
        right.Tune(deep, 0);
        var steps = new double[piece.Length / step + 1];
        for (var i = 0; i < piece.Length; i++)
        {
            var (l, r) = (piece.Left[i] - left.Low(piece.Left[i]), piece.Right[i] - right.Low(piece.Right[i]));
            steps[i / step] += l * l + r * r;
        }
        var (most, sum) = (0.0, 0.0);
        for (var i = 0; i < steps.Length; i++)
        {
            sum += steps[i] - (i >= window ? steps[i - window] : 0);
            most = Math.Max(most, sum);
        }
        return (float)Math.Sqrt(most / (window * step));
    }
}
