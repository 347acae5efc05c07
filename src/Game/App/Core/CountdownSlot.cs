namespace Game.App;

/// <summary>
/// Countdowns of one kind, called in every frame. Most kinds take an operation of the same name once, whoever it belongs to.
/// </summary>
sealed class CountdownSlot(bool oneOfEachName = true)
{
    readonly List<Action> countdowns = [];

    public void Add(Action countdown)
    {
        if (oneOfEachName && countdowns.Exists(c => c.Method.Name == countdown.Method.Name))
            return;
        countdowns.Remove(countdown);
        countdowns.Add(countdown);
    }

    public void Delete(Action countdown) => countdowns.Remove(countdown);

    public void Clear() => countdowns.Clear();

    public void Run()
    {
        for (var i = 0; i < countdowns.Count; i++)
        {
            var countdown = countdowns[i];
            countdown();
            if (i < countdowns.Count && countdowns[i] != countdown)
                i--; // it has run out and taken itself away
        }
    }
}
