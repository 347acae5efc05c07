namespace Server.Deeds;

/// <summary>The ways in which tables speak of luck.</summary>
static class Chances
{
    /// <summary>Each comes as often as its weight says, beside the others. Null if none has any.</summary>
    public static T? Pick<T>(this Random random, IEnumerable<T> choices, Func<T, double> weightOf) where T : class
    {
        var weighed = choices.Select(choice => (Choice: choice, Weight: weightOf(choice)))
            .Where(one => one.Weight > 0)
            .ToList();
        var left = random.NextDouble() * weighed.Sum(one => one.Weight);
        foreach (var (choice, weight) in weighed)
        {
            left -= weight;
            if (left < 0)
                return choice;
        }
        return weighed.LastOrDefault().Choice;
    }

    /// <summary>A whole number from the least to the most, both of which can come.</summary>
    public static int Between(this Random random, int least, int most) => random.Next(least, Math.Max(least, most) + 1);
}
