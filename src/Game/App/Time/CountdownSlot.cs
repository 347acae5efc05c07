namespace Game.App;

/// <summary>
/// Countdowns of one kind, called in every frame. Most kinds take an operation of the same name once, whoever it
/// belongs to.
/// </summary>
sealed class CountdownSlot(bool oneOfEachName = true)
{
    readonly List<Action> countdowns = [], due = [];

    public void Add(Action countdown)
    {
        if (oneOfEachName && countdowns.Exists(c => c.Method.Name == countdown.Method.Name))
            return;
        countdowns.Remove(countdown);
        countdowns.Add(countdown);
    }

    public void Delete(Action countdown) => countdowns.Remove(countdown);

    public void Clear() => countdowns.Clear();

    /// <summary>Calls each countdown once, whatever they add and delete meanwhile.</summary>
    public void Run()
    {
        due.Clear();
        due.AddRange(countdowns);
        foreach (var countdown in due)
            if (countdowns.Contains(countdown))
                countdown();
    }
}
