namespace Tools.Fights;

/// <summary>The shape that danger should have from the first day to the last, and where it hasn't.</summary>
/// <param name="share">How much of the power that the fights ask for the hero had.</param>
sealed class Danger(double share)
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

    readonly List<string> broken = [];

    public static bool IsNear(double power, double wanted) => Math.Abs(Math.Log(power / wanted)) < Nearness;

    /// <returns>What is broken, in words.</returns>
    public List<string> Judge(List<Outcome> all)
    {
        var kinds = all.GroupBy(one => one.Kind)
            .OrderBy(kind => kind.Min(one => one.Level))
            .ThenBy(kind => kind.Key)
            .Select(kind => new Kind(kind.Key, [.. kind]))
            .ToList();
        Print(kinds);
        foreach (var kind in kinds)
            if (share <= 0.5)
                Expect(kind.Won <= Math.Ceiling(kind.Fights.Count * 0.3),
                    $"{kind.Name}: {kind.Won} of {kind.Fights.Count} are won with half the power");
            else if (share >= 1) // with less, some are lost of every kind: only all together say how many
                JudgeWithEnoughPower(kind);
        JudgeTogether(all);
        Console.WriteLine(broken.Count == 0 ? "\nDanger is as it should be" : $"\nBroken:\n- {string.Join("\n- ", broken)}");
        return broken;
    }

    void Expect(bool isSo, string what)
    {
        if (!isSo)
            broken.Add(what);
    }

    void Print(List<Kind> kinds)
    {
        Console.WriteLine($"\n{"",-26}{"level",7}{"won",7}{"s",5}{"boss",5}"
            + $"{"lowest health",18}{"lost",6}{"blow",5}{"unwarned",9}   "
            + (share == 1 ? $"{"with care",-12}standing still" : ""));
        foreach (var kind in kinds)
        {
            var fights = kind.Fights;
            var levels = $"{fights.Min(one => one.Level)}-{fights.Max(one => one.Level)}";
            var won = $"{kind.Won}/{fights.Count}";
            var healths = $"{kind.Lowest:0%} ({fights.Min(one => one.Lowest):0%}-{fights.Max(one => one.Lowest):0%})";
            var lost = fights.Average(one => one.Lost);
            var blow = fights.Max(one => one.Blow);
            Console.Write($"{kind.Name,-26}{levels,7}{won,7}{kind.Seconds,5:0}{kind.Boss,5:0}");
            Console.Write($"{healths,18}{lost,6:0%}{blow,5:0%}{kind.Unwarned,9:0%}   ");
            if (share == 1)
            {
                var care = $"{fights.Average(one => one.LostWithCare):0%}, {fights.Count(one => one.IsWonWithCare)}/{fights.Count}";
                var never = kind.Harmless > 0 ? $", never {kind.Harmless} of {fights.Count}" : "";
                Console.Write($"{care,-12}{kind.Idle:0} s{never}");
            }
            Console.WriteLine();
        }
    }

    void JudgeWithEnoughPower(Kind kind)
    {
        var count = kind.Fights.Count;
        var defeats = string.Join(", ", kind.Fights.Where(one => !one.IsWon).Select(one => one.Name));
        Expect(kind.Won >= count - Math.Ceiling(count / 6.0),
            $"{kind.Name}: {count - kind.Won} of {count} are lost: {defeats}");
        if (share >= 2)
            Expect(kind.Lowest > 0.8, $"{kind.Name}: it isn't easy with twice the power");
        if (share == 1)
            JudgeWithJustThePower(kind);
    }

    void JudgeWithJustThePower(Kind kind)
    {
        // In the first stages they wait for somebody who still looks for his keys. In tasks they are after somebody else, and
        // whoever leads them is the boss of ordinary stages, too.
        var isFirst = kind.Name == "story, chapter 1";
        var isTask = kind.Name.Contains("tasks", StringComparison.Ordinal);
        Expect(isTask || IsAround(1 - kind.Lowest, 0.2f, 0.6f),
            $"{kind.Name}: he falls to {kind.Lowest:0%} of his health, and should to 40 to 80");
        Expect(kind.Unwarned <= 0.1f,
            $"{kind.Name}: {kind.Unwarned:0%} of his health go at once and without a warning");
        Expect(isFirst || kind.Harmless == 0 && kind.Idle >= 15 && IsAround(kind.Idle, 0, isTask ? 180 : 90),
            $"{kind.Name}: who stands still should be dead within 30 to 90 seconds, in hell sooner");
        var forms = kind.Name.StartsWith("raids", StringComparison.Ordinal) ? 2 : 1;
        var seconds = kind.Boss / forms;
        Expect(isTask || seconds == 0 || IsAround(seconds, 20, 40),
            $"{kind.Name}: a boss takes {seconds:0} seconds, and should 20 to 40");
    }

    void JudgeTogether(List<Outcome> all)
    {
        var won = all.Count(one => one.IsWon) / (double)all.Count;
        Console.WriteLine($"\n{won:0%} of {all.Count} are won");
        if (share is > 0.5 and < 1)
        {
            var wanted = WonWith(share);
            Expect(Math.Abs(won - wanted) <= Math.Max(LuckInWinning, 1 / Math.Sqrt(all.Count)),
                $"{won:0%} of all are won, and should be {wanted:0%}");
        }
        if (share == 1)
        {
            // Of all together: in a few fights, it is mostly luck.
            var left = all.Sum(one => one.LostWithCare) / all.Sum(one => one.Lost);
            Expect(IsAround(left, 0, 0.5f),
                $"leaving the red ground saves only {1 - left:0%} of what is lost, and should half");
        }
    }

    /// <summary>On the curve, and between its points.</summary>
    static double WonWith(double share)
    {
        var next = Array.FindIndex(curve, one => one.Share >= share);
        var (least, few) = curve[next - 1];
        var (most, many) = curve[next];
        return few + (many - few) * (share - least) / (most - least);
    }

    /// <summary>Between the two, or no farther beyond than luck can bring it.</summary>
    static bool IsAround(float value, float least, float most) =>
        value >= least * (1 - Luck) && value <= most * (1 + Luck);
}
