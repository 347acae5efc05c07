/*
 * Run reads the arguments and has two ways to go. Called by a user, it goes to Measure, which
 * makes sure that a folder of heroes exists, starts this program again as several "hands", and
 * collects the outcomes that they print as lines of JSON for Danger to judge. Called as a hand, it
 * goes to Lend, which plays its part of the fights with heroes from that folder. The hands share
 * nothing but the folder, which they only read.
 */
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

    const int FirstSeed = 5;

    /// <summary>
    /// A number above MostPower, such as 12, isn't taken as a share but as part of a fight's name.
    /// </summary>
    const int MostHands = 3, MostPower = 5;

    const string Usage = "./tool fights [HERO] [SHARE] [NAME…] [--seed N] [--keep FOLDER], "
        + "for example ./tool fights Rai 0.8 raids hell; "
        + "each seed is another player with that hero, and a folder keeps them for the next time";

    public static int Run(string[] arguments)
    {
        // These come from Measure in just this order, and the share is written and read with the
        // invariant culture, so that 0.8 survives where a comma is usual.
        if (arguments is ["hand", var at, var hands, var share, var folder, .. var wanted])
            return Lend(int.Parse(at), int.Parse(hands), double.Parse(share, CultureInfo.InvariantCulture), folder, wanted);

        var hero = CharacterConstant.SINA;
        var part = 1.0;
        var seed = FirstSeed;
        var kept = (string?)null;
        var names = new List<string>();
        // The order of the tests matters. An option without a proper value falls through to the
        // test for a dash and ends with the usage, and the empty text is refused before its first
        // letter is looked at. Enum.TryParse would take digits too, hence the test for a letter.
        // So "Rai 0.8 raids hell" gives a hero, a share and two names.
        for (var i = 0; i < arguments.Length; i++)
            if (arguments[i] == "--keep" && i + 1 < arguments.Length)
                kept = arguments[++i];
            else if (arguments[i] == "--seed" && i + 1 < arguments.Length && int.TryParse(arguments[i + 1], out seed))
                i++;
            else if (arguments[i] is "" or ['-', ..])
                throw new UsageException(Usage);
            else if (double.TryParse(arguments[i], CultureInfo.InvariantCulture, out var number)
                && number is > 0 and <= MostPower)
                part = number;
            else if (char.IsLetter(arguments[i][0])
                && Enum.TryParse<CharacterConstant>(arguments[i], ignoreCase: true, out var known)
                && known is >= CharacterConstant.RESIAK and <= CharacterConstant.RAI)
                hero = known;
            else
                names.Add(arguments[i]);
        return Measure(hero, part, seed, kept, names);
    }

    static int Measure(CharacterConstant hero, double share, int seed, string? kept, List<string> names)
    {
        Project.Here.OpenTables();
        var all = Battle.All().ToList();
        // Names are checked before the hero is raised, since that means playing sixty days. Upper
        // and lower case count here.
        if (names.Find(name => !all.Exists(one => one.Name.Contains(name))) is { } unknown)
        {
            // Without their numbers many fights have the same name, and each is listed once.
            var known = string.Join(", ", all.Select(one => one.Name[..one.Name.LastIndexOf(' ')]).Distinct());
            throw new UsageException(
                $"no fight has {unknown} in its name; there are {known}, each with a number\n{Usage}");
        }

        // Hero and seed are in the name, so that one folder can keep several players apart.
        var folder = kept == null
            ? Directory.CreateTempSubdirectory("fighters-").FullName
            : Directory.CreateDirectory(Path.Combine(kept, $"{hero}-{seed}")).FullName;
        // Any file there counts as a hero already raised. After a change to how he plays, a kept
        // folder must be emptied, or the old heroes fight on.
        if (!Directory.EnumerateFiles(folder).Any())
            Contender.Raise(hero, seed, folder);
        // Half the processors, within 1 and 3: 4 give two hands, 16 give three, and a single one
        // still gives one.
        var hands = Math.Clamp(Environment.ProcessorCount / 2, 1, MostHands);
        var outcomes = new ConcurrentBag<Outcome>();
        var faulty = 0;
        Parallel.For(0, hands, new() { MaxDegreeOfParallelism = hands }, at =>
        {
            // The order after "hand" must match the pattern at the top of Run.
            string[] part =
            [
                typeof(FightsCommand).Assembly.Location, "fights",
                "hand", $"{at}", $"{hands}", share.ToString(CultureInfo.InvariantCulture), folder, .. names,
            ];
            // Nothing is written to its input: the open pipe only tells the hand that somebody
            // still waits.
            using var hand = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, part)
            {
                RedirectStandardInput = true,
                RedirectStandardOutput = true,
            })!;
            // Other lines that the game prints are dropped. Reading to the end before waiting
            // matters, since a hand with a full pipe would never exit.
            while (hand.StandardOutput.ReadLine() is { } line)
                if (line.StartsWith('{'))
                    outcomes.Add(JsonSerializer.Deserialize<Outcome>(line)!);
            hand.WaitForExit();
            if (hand.ExitCode != 0)
                Interlocked.Increment(ref faulty);
        });
        // Only now, when all hands have ended, as they read their heroes from it.
        if (kept == null)
            Directory.Delete(folder, recursive: true);
        // Without a fault, no outcome means that no hero came near enough to the power wanted for
        // any chosen fight.
        if (outcomes.IsEmpty && faulty == 0)
            throw new UsageException($"nothing was played: {hero} never has {share:0.##} of the power that is asked for there");
        Console.WriteLine($"{hero}, player {seed}, with {share:0.##} of the power that is asked for");
        var broken = new Danger(share).Judge([.. outcomes]);
        if (faulty > 0)
            Console.WriteLine("The game itself had faults meanwhile: they stand above");
        return broken.Count == 0 && faulty == 0 ? 0 : 1;
    }

    /// <summary>
    /// Plays one of so many parts of the fights, and prints a line for each. Ends with 1 if the game had a fault.
    /// </summary>
    static int Lend(int at, int hands, double share, string folder, string[] names)
    {
        // The reading ends only when the other end of the pipe closes. It runs on a pool thread,
        // which doesn't keep the process alive once the fights are over.
        Task.Run(() =>
        {
            Console.In.ReadToEnd();
            Environment.Exit(1); // nobody waits for the outcome any more
        });
        var hasFault = false;
        // Listens before Trials is created, so that errors from its beginning count, too.
        Log.Written += (level, _, _) => hasFault |= level == Severity.Error;
        using var trials = new Trials();
        // Numbered after the choice by name, so each hand needs the same names: of three, hand 1
        // plays fights 1, 4 and 7. The nearest hero may still be too far off, and then the fight
        // is left out: for a power of 10000 at share 0.8, he needs about 6550 to 9770. With just
        // the power asked for, each fight is played twice, with luck 0 and 1.
        foreach (var (i, battle) in Battle.All()
            .Where(one => names.Length == 0 || names.Any(one.Name.Contains)).Index())
            if (i % hands == at
                && Contender.Find(folder, battle.Power * share) is var hero
                && Danger.IsNear(hero.Power, battle.Power * share))
                for (var luck = 0; luck < (share == 1 ? Tries : 1); luck++)
                    Console.WriteLine(JsonSerializer.Serialize(trials.Play(battle, hero, isWhole: share == 1, luck)));
        return hasFault ? 1 : 0;
    }
}
