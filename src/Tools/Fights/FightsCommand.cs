using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;
using System.Text.Json;
using Rules.Tables;

namespace Tools.Fights;

/// <summary>
/// Raises an honest player's hero, lets him fight in every mode, each time as strong as the stage asks for, and says what is
/// wrong with the danger. Several processes share the fights, since there is one world in each.
/// </summary>
static class FightsCommand
{
    /// <summary>How often each battle is fought with just the power that it asks for, where luck counts most.</summary>
    const int Tries = 2;

    const int MostHands = 3, MostPower = 5;

    public static int Run(string[] arguments)
    {
        if (arguments is ["hand", var at, var hands, var share, var folder, .. var wanted])
            return Lend(int.Parse(at), int.Parse(hands), double.Parse(share, CultureInfo.InvariantCulture), folder, wanted);

        var (hero, part, kept) = (CharacterConstant.SINA, 1.0, (string?)null);
        var names = new List<string>();
        for (var i = 0; i < arguments.Length; i++)
            if (arguments[i] == "--keep" && i + 1 < arguments.Length)
                kept = arguments[++i];
            else if (double.TryParse(arguments[i], CultureInfo.InvariantCulture, out var number) && number <= MostPower)
                part = number;
            else if (char.IsLetter(arguments[i][0]) && Enum.TryParse<CharacterConstant>(arguments[i], ignoreCase: true, out var known))
                hero = known;
            else
                names.Add(arguments[i]);
        return Measure(hero, part, kept, names);
    }

    static int Measure(CharacterConstant hero, double share, string? kept, List<string> names)
    {
        var folder = kept == null ? Directory.CreateTempSubdirectory("fighters-").FullName : Directory.CreateDirectory(kept).FullName;
        Project.Here.OpenTables();
        if (!Directory.EnumerateFiles(folder).Any())
            Contender.Raise(hero, folder);
        var hands = Math.Clamp(Environment.ProcessorCount / 2, 1, MostHands);
        var outcomes = new ConcurrentBag<Outcome>();
        Parallel.For(0, hands, new() { MaxDegreeOfParallelism = hands }, at =>
        {
            using var hand = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [typeof(FightsCommand).Assembly.Location, "fights", "hand",
                $"{at}", $"{hands}", share.ToString(CultureInfo.InvariantCulture), folder, .. names]) { RedirectStandardOutput = true })!;
            while (hand.StandardOutput.ReadLine() is { } line)
                if (line.StartsWith('{'))
                    outcomes.Add(JsonSerializer.Deserialize<Outcome>(line)!);
            hand.WaitForExit();
        });
        if (kept == null)
            Directory.Delete(folder, recursive: true);
        Console.WriteLine($"{hero}, with {share:0.##} of the power that is asked for");
        return Danger.Judge([.. outcomes], share).Count == 0 ? 0 : 1;
    }

    /// <summary>Plays one of so many parts of the fights, and prints a line for each.</summary>
    static int Lend(int at, int hands, double share, string folder, string[] names)
    {
        using var trials = new Trials();
        foreach (var (i, battle) in Battle.All().Where(one => names.Length == 0 || names.Any(one.Name.Contains)).Index())
            if (i % hands == at && Contender.Find(folder, battle.Power * share) is var hero && Danger.IsNear(hero.Power, battle.Power * share))
                for (var luck = 0; luck < (share == 1 ? Tries : 1); luck++)
                    Console.WriteLine(JsonSerializer.Serialize(trials.Play(battle, hero, isWhole: share == 1, luck)));
        return 0;
    }
}
