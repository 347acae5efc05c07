using System.Globalization;
using Rules.Tables;

namespace Tools.Economy;

static class EconomyCommand
{
    public static int Run(string[] arguments)
    {
        var numbers = new List<int>();
        var hero = CharacterConstant.SINA;
        foreach (var argument in arguments)
            if (int.TryParse(argument, NumberStyles.None, CultureInfo.InvariantCulture, out var number))
                numbers.Add(number);
            else if (!Enum.TryParse(argument, ignoreCase: true, out hero) || hero is < CharacterConstant.RESIAK or > CharacterConstant.RAI)
                throw new UsageException($"{argument} is no hero");
        Project.Here.OpenTables();
        var broken = false;
        foreach (var minutes in numbers.Count > 1 ? [numbers[1]] : (int[])[45, 150])
            broken |= Play(numbers.FirstOrDefault(60), minutes, hero, numbers.ElementAtOrDefault(2)).Count > 0;
        return broken ? 1 : 0;
    }

    static List<string> Play(int days, int minutes, CharacterConstant hero, int seed)
    {
        using var player = new HonestPlayer(minutes, hero, seed);
        Console.WriteLine($"\n{hero}, {minutes} minutes a day, seed {seed}\n{Day.Heads}");
        var reached = new HashSet<string>();
        for (var day = 1; day <= days; day++)
        {
            player.PlayDay();
            var today = player.Diary.Days[^1];
            Console.WriteLine($"{today.Line(day)}; new: {string.Join(", ", today.Reached.Except(reached).Order())}");
            reached.UnionWith(today.Reached);
        }
        var broken = Pace.Judge(player.Diary, minutes).Concat(player.Season.Judge()).ToList();
        player.Diary.PrintLedger();
        Console.WriteLine(broken.Count == 0 ? "\nAll laws hold" : $"\nBroken:\n- {string.Join("\n- ", broken)}");
        return broken;
    }
}
