namespace Tools.Fights;

/// <summary>Fights of one kind, such as a chapter of the story, and what usually happens in them.</summary>
sealed class Kind(string name, List<Outcome> fights)
{
    readonly List<Outcome> deaths = fights.FindAll(one => one.Idle > 0);

    public string Name => name;

    public List<Outcome> Fights => fights;

    public int Won { get; } = fights.Count(one => one.IsWon);

    /// <summary>In how many he could stand still for ever.</summary>
    public int Harmless => fights.Count - deaths.Count;

    /// <summary>Seconds until he is dead, if he stands still.</summary>
    public float Idle => Middle(deaths, one => one.Idle);

    /// <summary>Seconds with a boss, where there is one.</summary>
    public float Boss => Middle(fights.FindAll(one => one.Boss > 0), one => one.Boss);

    public float Seconds => Middle(fights, one => one.Seconds);

    public float Lowest => Middle(fights, one => one.Lowest);

    public float Unwarned => fights.Max(one => one.Unwarned);

    static float Middle(List<Outcome> fights, Func<Outcome, float> of) =>
        fights.Select(of).Order().ToList() is { Count: > 0 } all
            ? (all[(all.Count - 1) / 2] + all[all.Count / 2]) / 2
            : 0;
}
