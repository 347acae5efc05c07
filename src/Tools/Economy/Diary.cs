namespace Tools.Economy;

/// <summary>What came and what went, by the mode or the deed that brought it or took it, and what was reached when.</summary>
sealed class Diary
{
    /// <summary>What the last days brought says which modes still have a reason.</summary>
    const int Recently = 10;

    readonly List<(int Day, string Deed, uint Id, long Change)> changes = [];
    readonly Dictionary<string, int> counts = [], refusals = [];
    readonly List<(int Day, string Mode)> modes = [];

    public List<Day> Days { get; } = [];

    /// <summary>What he plays; deeds count for it. Empty while he does what has a name of its own.</summary>
    public string Mode { get; set; } = "";

    /// <summary>Those that he has played in all.</summary>
    public double Minutes { get; private set; }

    /// <summary>What he played for the first time, by the day.</summary>
    public ILookup<int, string> Modes => modes.ToLookup(one => one.Day, one => one.Mode);

    public void Play(double minutes)
    {
        Minutes += minutes;
        Count(Mode);
        if (counts[Mode] == 1)
            modes.Add((Days.Count + 1, Mode));
    }

    public void Note(string deed, Dictionary<uint, long> before, Dictionary<uint, long> after)
    {
        foreach (var (id, count) in after)
            if (count - before.GetValueOrDefault(id) is not 0 and var change)
                changes.Add((Days.Count, Mode == "" ? deed : Mode, id, change));
        foreach (var (id, count) in before)
            if (count != 0 && !after.ContainsKey(id))
                changes.Add((Days.Count, Mode == "" ? deed : Mode, id, -count));
    }

    public void Count(string what) => counts[what] = counts.GetValueOrDefault(what) + 1;

    public void Refuse(string what) => refusals[what] = refusals.GetValueOrDefault(what) + 1;

    /// <summary>What of it came in, or went, on each of the last days.</summary>
    public double Daily(uint id, bool isIncome, int days = 5)
    {
        var recent = changes.Where(change =>
            change.Id == id && change.Day >= Days.Count - days && change.Change > 0 == isIncome);
        return recent.Sum(change => (double)Math.Abs(change.Change)) / Math.Min(days, Days.Count);
    }

    /// <summary>Materials that came in numbers and never went.</summary>
    public IEnumerable<string> Unused() =>
        from change in changes
        where Purse.IsMaterial(change.Id)
        group change by change.Id into same
        where same.Sum(change => change.Change) > 20 && same.All(change => change.Change > 0)
        select $"{Purse.NameOf(same.Key)} ({same.Sum(change => change.Change)})";

    public void PrintLedger()
    {
        Console.WriteLine("\nWhat came, and by what; what went, and for what; what is left");
        foreach (var one in changes.GroupBy(change => change.Id).OrderBy(one => one.Key))
        {
            Console.WriteLine($"{Purse.NameOf(one.Key),-24} + {Sums(one, isIncome: true)}");
            Console.WriteLine($"{"",24} - {Sums(one, isIncome: false)}");
            Console.WriteLine($"{"",24} = {one.Sum(change => change.Change)}");
        }
        Console.WriteLine($"\nWhat each mode brought in the last {Recently} days of what he used in them");
        var recent = changes.Where(change => change.Day >= Days.Count - Recently).ToList();
        var used = recent.Where(change => change.Change < 0).Select(change => change.Id).ToHashSet();
        foreach (var mode in recent.Where(change => change.Change > 0 && used.Contains(change.Id))
            .GroupBy(change => change.Deed)
            .OrderBy(mode => mode.Key))
        {
            var brought = mode.GroupBy(change => change.Id)
                .Select(same => $"{Purse.NameOf(same.Key)} {same.Sum(change => change.Change)}");
            Console.WriteLine($"{mode.Key,-24} {string.Join(", ", brought)}");
        }
        Console.WriteLine($"\nCounted: {Listed(counts)}\nRefused: {Listed(refusals)}");

        static string Sums(IEnumerable<(int, string Deed, uint, long Change)> changes, bool isIncome)
        {
            var sums = changes.Where(change => change.Change > 0 == isIncome)
                .GroupBy(change => change.Deed)
                .Select(deed => (deed.Key, Sum: deed.Sum(change => Math.Abs(change.Change))))
                .OrderByDescending(deed => deed.Sum);
            return string.Join(", ", sums.Select(deed => $"{deed.Key} {deed.Sum}"));
        }

        static string Listed(Dictionary<string, int> counts) =>
            string.Join(", ", counts.OrderByDescending(one => one.Value).Select(one => $"{one.Key} {one.Value}"));
    }
}
