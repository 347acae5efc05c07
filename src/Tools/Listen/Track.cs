using Synth;

namespace Tools.Listen;

/// <summary>How loud something is while time passes, in steps of a frame.</summary>
sealed class Track
{
    readonly Ear ear = new();
    readonly List<double> powers = [];

    /// <summary>How often it began.</summary>
    public int Starts;

    /// <param name="frame">Its number; what was left out before it was silent.</param>
    /// <returns>Its power.</returns>
    public double Hear(int frame, ReadOnlySpan<float> piece)
    {
        while (powers.Count < frame)
            powers.Add(0);
        var power = 0.0;
        for (var i = 0; i < piece.Length; i += 2)
            power += ear.Hear(piece[i], piece[i + 1]);
        power /= piece.Length / 2;
        powers.Add(power);
        return power;
    }

    /// <summary>The loudness of each stretch of 0.4 seconds, from one frame to another.</summary>
    public List<float> Moments(int from, int to)
    {
        const int stretch = 12;
        var moments = new List<float>();
        var sum = 0.0;
        for (var i = from; i < to; i++)
        {
            sum += At(i) - (i - from >= stretch ? At(i - stretch) : 0);
            if (i - from >= stretch - 1)
                moments.Add(Ear.Decibels(sum / stretch));
        }
        return moments;

        double At(int frame) => frame < powers.Count ? powers[frame] : 0;
    }

    /// <summary>The loudness of all of it together.</summary>
    public float Whole(int from, int to) => Ear.Decibels(Sum(from, to) / Math.Max(to - from, 1));

    public double Sum(int from, int to) => powers.Take(to).Skip(from).Sum();
}
