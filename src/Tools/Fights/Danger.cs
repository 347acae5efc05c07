namespace Tools.Fights;

/// <summary>The shape that danger should have from the first day to the last, and where it hasn't.</summary>
static class Danger
{
    /// <summary>A hero stands for a power as long as his own is no farther from it than this share.</summary>
    const double Nearness = 0.2;

    /// <summary>
    /// What one hero happens to have found moves his losses and his times by up to this share, in all his fights
    /// together.
    /// </summary>
    const float Luck = 0.4f;

    /// <summary>The same for the part of all fights that he wins.</summary>
    const double LuckInWinning = 0.1;

    /// <summary>The part of all fights that is to be won with so much of the power that they ask for.</summary>
    static readonly (double Share, double Won)[] curve = [(0.5, 0.04), (0.7, 0.48), (0.8, 0.78), (0.9, 0.95), (1, 1)];

    public static bool IsNear(double power, double wanted) => Math.Abs(Math.Log(power / wanted)) < Nearness;

    /// <returns>What is broken, in words.</returns>
    public static List<string> Judge(List<Outcome> all, double share)
    {
        List<string> broken = [];
        Console.WriteLine($"\n{"",-26}{"level",7}{"won",7}{"s",5}{"boss",5}"
            + $"{"lowest health",18}{"lost",6}{"blow",5}{"unwarned",9}   "
            + (share == 1 ? $"{"with care",-12}standing still" : ""));
        void Expect(bool isSo, string what)
        {
            if (!isSo)
                broken.Add(what);
        }
        foreach (var kind in all.GroupBy(one => one.Kind)
            .OrderBy(kind => kind.Min(one => one.Level))
            .ThenBy(kind => kind.Key))
        {
            var fights = kind.ToList();
            var dead = fights.Where(one => one.Idle > 0).ToList();
            var won = fights.Count(one => one.IsWon);
            var never = fights.Count - dead.Count;
            var seconds = Middle(fights, one => one.Seconds);
            var lowest = Middle(fights, one => one.Lowest);
            var lost = fights.Average(one => one.Lost);
            var care = $"{fights.Average(one => one.LostWithCare):0%}, {fights.Count(one => one.IsWonWithCare)}/{fights.Count}";
            var boss = Middle(fights.Where(one => one.Boss > 0), one => one.Boss);
            var idle = Middle(dead, one => one.Idle);
            var unwarned = fights.Max(one => one.Unwarned);
            var levels = $"{fights.Min(one => one.Level)}-{fights.Max(one => one.Level)}";
            var healths = $"{lowest:0%} ({fights.Min(one => one.Lowest):0%}-{fights.Max(one => one.Lowest):0%})";
            Console.Write($"{kind.Key,-26}{levels,7}{$"{won}/{fights.Count}",7}{seconds,5:0}{boss,5:0}");
            Console.Write($"{healths,18}{lost,6:0%}{fights.Max(one => one.Blow),5:0%}{unwarned,9:0%}   ");
            if (share == 1)
                Console.Write($"{care,-12}{idle:0} s{(never > 0 ? $", never {never} of {fights.Count}" : "")}");
            Console.WriteLine();
            if (share <= 0.5)
            {
                Expect(won <= Math.Ceiling(fights.Count * 0.3),
                    $"{kind.Key}: {won} of {fights.Count} are won with half the power");
                continue;
            }
            if (share < 1)
                continue; // some are lost of every kind: only all together say how many
            var defeats = string.Join(", ", fights.Where(one => !one.IsWon).Select(one => one.Name));
            Expect(won >= fights.Count - Math.Ceiling(fights.Count / 6.0),
                $"{kind.Key}: {fights.Count - won} of {fights.Count} are lost: {defeats}");
            if (share >= 2)
                Expect(lowest > 0.8, $"{kind.Key}: it isn't easy with twice the power");
            if (share != 1)
                continue;
            // In the first stages they wait for somebody who still looks for his keys. In tasks they are after somebody else, and
            // whoever leads them is the boss of ordinary stages, too.
            var isFirst = kind.Key == "story, chapter 1";
            var isTask = kind.Key.Contains("tasks", StringComparison.Ordinal);
            Expect(isTask || IsAround(1 - lowest, 0.2f, 0.6f),
                $"{kind.Key}: he falls to {lowest:0%} of his health, and should to 40 to 80");
            Expect(unwarned <= 0.1f, $"{kind.Key}: {unwarned:0%} of his health go at once and without a warning");
            Expect(isFirst || never == 0 && idle >= 15 && IsAround(idle, 0, isTask ? 180 : 90),
                $"{kind.Key}: who stands still should be dead within 30 to 90 seconds, in hell sooner");
            var forms = kind.Key.StartsWith("raids", StringComparison.Ordinal) ? 2 : 1;
            Expect(isTask || boss == 0 || IsAround(boss / forms, 20, 40),
                $"{kind.Key}: a boss takes {boss / forms:0} seconds, and should 20 to 40");
        }
        var part = all.Count(one => one.IsWon) / (double)all.Count;
        Console.WriteLine($"\n{part:0%} of {all.Count} are won");
        if (share is > 0.5 and < 1 && WonWith(share) is var wanted)
            Expect(Math.Abs(part - wanted) <= Math.Max(LuckInWinning, 1 / Math.Sqrt(all.Count)),
                $"{part:0%} of all are won, and should be {wanted:0%}");
        if (share == 1
            && all.Sum(one => one.LostWithCare) / all.Sum(one => one.Lost) is var left) // of a few fights, it is mostly luck
            Expect(IsAround(left, 0, 0.5f), $"leaving the red ground saves only {1 - left:0%} of what is lost, and should half");
        Console.WriteLine(broken.Count == 0 ? "\nDanger is as it should be" : $"\nBroken:\n- {string.Join("\n- ", broken)}");
        return broken;
    }

    /// <summary>On the curve, and between its points.</summary>
    static double WonWith(double share)
    {
        var next = Array.FindIndex(curve, one => one.Share >= share);
        var (least, few) = curve[next - 1];
        var (most, many) = curve[next];
        return few + (many - few) * (share - least) / (most - least);
    }

    static float Middle(IEnumerable<Outcome> fights, Func<Outcome, float> of) =>
        fights.Select(of).Order().ToList() is { Count: > 0 } all
            ? (all[(all.Count - 1) / 2] + all[all.Count / 2]) / 2
            : 0;

    /// <summary>Between the two, or no farther beyond than luck can bring it.</summary>
    static bool IsAround(float value, float least, float most) =>
        value >= least * (1 - Luck) && value <= most * (1 + Luck);
}
