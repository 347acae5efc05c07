using Rules.Tables;

namespace Tools.Economy;

/// <summary>How he does against others, week by week: the matches of each league, and his place against the world boss.</summary>
sealed class Season
{
    /// <summary>For so many weeks nobody wins every match of a league.</summary>
    const int WeeksOfLuck = 4;

    static readonly (BattleType Type, string Name)[] leagues =
        [(BattleType.DUEL, "duels"), (BattleType.SYNC_DUEL, "live duels"), (BattleType.TEAM, "team matches")];

    readonly List<(ILookup<BattleType, bool> Matches, int Place)> weeks = [];
    readonly List<(BattleType Type, bool IsWon)> matches = [];

    public void Note(BattleType type, bool isWon) => matches.Add((type, isWon));

    /// <param name="place">0 or less without one.</param>
    public void EndWeek(int place)
    {
        weeks.Add((matches.ToLookup(match => match.Type, match => match.IsWon), place));
        matches.Clear();
    }

    /// <inheritdoc cref="Pace.Judge"/>
    public IEnumerable<string> Judge()
    {
        Console.WriteLine();
        Print("Against others, by weeks", weeks.Select((_, week) => $"{week + 1}"));
        foreach (var (type, name) in leagues)
            Print($"{name} won", weeks.Select(week => week.Matches[type])
                .Select(matches => $"{matches.Count(isWon => isWon)}/{matches.Count()}"));
        Print("place against Erenos", weeks.Select(week => week.Place > 0 ? $"{week.Place}" : "-"));
        return from league in leagues
               where weeks.Count >= WeeksOfLuck
                   && weeks.TakeLast(WeeksOfLuck).All(week => week.Matches[league.Type].All(isWon => isWon))
               select $"somebody is as strong: all {league.Name} of the last {WeeksOfLuck} weeks were won";

        static void Print(string name, IEnumerable<string> cells) =>
            Console.WriteLine($"{name,-28}{string.Concat(cells.Select(cell => $"{cell,7}"))}");
    }
}
