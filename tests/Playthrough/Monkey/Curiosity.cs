namespace Playthrough.Tests;

/// <summary>Chooses by chance. What was seldom pressed is tempting, and so is what has led to such things before.</summary>
sealed class Curiosity(Random random)
{
    const double PerStepAway = 0.75;

    readonly Dictionary<string, (int Presses, double Promise)> known = [];
    string? last;

    public int Tried => known.Count;

    public string Choose(IReadOnlyList<string> offered)
    {
        if (last != null)
            known[last] = known[last] with { Promise = (known[last].Promise + PerStepAway * offered.Max(Lure)) / 2 };
        var chosen = offered.MinBy(one => -Math.Log(1 - random.NextDouble()) / Math.Pow(Lure(one), 2))!;
        var (presses, promise) = known.GetValueOrDefault(chosen);
        known[last = chosen] = (presses + 1, promise);
        return chosen;
    }

    /// <summary>What is offered next doesn't come of the last choice.</summary>
    public void LoseTrack() => last = null;

    double Lure(string thing) => known.TryGetValue(thing, out var it) ? Math.Max(1.0 / (1 + it.Presses), it.Promise) : 1;
}
