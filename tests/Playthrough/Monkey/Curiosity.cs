namespace Playthrough.Tests;

/// <summary>Chooses by chance. What has not bored it yet is tempting, and so is what has led to such things before.</summary>
sealed class Curiosity(int seed)
{
    const double PerStepAway = 0.85;

    readonly Dictionary<string, (double Boredom, double Promise)> known = [];
    readonly Random random = new(seed);
    string? last;

    public int Tried => known.Count;

    public string Choose(IReadOnlyList<string> offered)
    {
        if (last != null)
            known[last] = known[last] with { Promise = (known[last].Promise + PerStepAway * offered.Max(Lure)) / 2 };
        var cast = (ulong)random.NextInt64();
        last = offered.MinBy(one => -Math.Log(Lot(cast, one)) / Math.Pow(Lure(one), 2))!;
        known.TryAdd(last, default);
        return last;
    }

    /// <summary>How dull the last choice has turned out.</summary>
    /// <param name="ledOn">Something else is offered now.</param>
    public void Judge(double boredom, bool ledOn)
    {
        if (last == null)
            return;
        var (bored, promise) = known[last];
        known[last] = (bored + boredom, ledOn ? promise : 0);
        if (!ledOn)
            last = null;
    }

    /// <summary>What is offered next doesn't come of the last choice.</summary>
    public void LoseTrack() => last = null;

    /// <summary>
    /// Above 0 and up to 1. Each thing draws by its name, so that one more on the screen doesn't change the luck of the
    /// others.
    /// </summary>
    static double Lot(ulong cast, string thing)
    {
        foreach (var letter in thing)
        {
            cast = (cast ^ letter) * 0x9E3779B97F4A7C15;
            cast ^= cast >> 29;
        }
        return ((cast >> 11) + 1) / (double)(1UL << 53);
    }

    /// <summary>How tempting a thing is, up to 1.</summary>
    double Lure(string thing) =>
        known.TryGetValue(thing, out var it) ? Math.Max(1 / (1 + it.Boredom), it.Promise) : 1;
}
