using Rules.Tables;

namespace Game.Battle;

/// <summary>Conditions that last for a while, one of each type at most. Listeners may begin and end others.</summary>
public abstract class TimedConditions
{
    protected const float ChanceUnit = 0.00001f;

    readonly OrderedDictionary<ConditionType, Entry> entries = [];

    protected sealed class Entry
    {
        public float Rate, RatePerAttack, SecondsLeft;
        public string Effect = "";
    }

    /// <summary>The effect that is shown for it; none if it isn't running.</summary>
    public string? GetEffect(ConditionType type) => Running(type)?.Effect;

    public void Update()
    {
        for (var i = 0; i < entries.Count; i++)
            if (entries.GetAt(i) is (var type, { SecondsLeft: > 0 } entry) && (entry.SecondsLeft -= Time.Delta) <= 0)
                End(type, entry);
    }

    public void Remove(ConditionType type)
    {
        if (Running(type) is { } entry)
            End(type, entry);
    }

    public void RemoveAll()
    {
        for (var i = 0; i < entries.Count; i++)
            Remove(entries.GetAt(i).Key);
    }

    protected Entry? Running(ConditionType type) =>
        entries.TryGetValue(type, out var entry) && entry.SecondsLeft > 0 ? entry : null;

    /// <summary>False if a stronger one is running; any other gives way.</summary>
    protected bool Begin(ConditionType type, float rate, float seconds, string effect, float ratePerAttack)
    {
        if (Running(type)?.Rate > rate)
            return false;
        if (!entries.TryGetValue(type, out var entry))
            entries[type] = entry = new();
        entry.Rate = rate;
        entry.SecondsLeft = seconds;
        entry.Effect = effect;
        entry.RatePerAttack = ratePerAttack * ChanceUnit;
        return true;
    }

    void End(ConditionType type, Entry entry)
    {
        entry.Rate = 0;
        entry.SecondsLeft = 0;
        OnEnd(type, entry.Effect);
    }

    protected abstract void OnEnd(ConditionType type, string effect);
}
