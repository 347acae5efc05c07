using Tools.Bench;
using Tools.Bundles;
using Tools.Check;
using Tools.Compile;
using Tools.Economy;
using Tools.Fights;
using Tools.Listen;
using Tools.Scaffold;
using Tools.View;

namespace Tools;

/// <summary>The commands behind ./tool.</summary>
static class Program
{
    sealed record Command(string Usage, string Does, Func<string[], int> Run)
    {
        public string Name => Usage.Split(' ')[0];
    }

    static readonly Command[] commands =
    [
        new("content", "compiles content/; only what changed", CompileCommand.Run),
        new("check", "compiles, then names every breach of a rule that content must keep", CheckCommand.Run),
        new("view PATH [--shot FILE]", "shows one asset alone, or writes a picture of it", Viewer.Run),
        new("scaffold CLASS [PATH]", "begins the template of a screen, with a line for each field to wire", ScaffoldCommand.Run),
        new("pack FOLDER OUT", "makes bundles to download of the folders in FOLDER", PackCommand.Run),
        new("looks MODELS FILE", "shows bodies in every look, at each level of quality", LooksCommand.Run),
        new("sheet FOLDER FILE", "one picture with all assets below a folder, each with its name", SheetCommand.Run),
        new("mix FILE [--hero NAME]", "writes down how a fight sounds, and tells what is loud in it and what is silent",
            MixCommand.Run),
        new("economy [DAYS [MINUTES]]",
            "plays for sixty days, 45 and 150 minutes a day, and says what is wrong with prices and rewards", EconomyCommand.Run),
        new("fights [HERO] [SHARE] [NAME]",
            "plays fights of every mode with so much of the power that is asked for, and says where danger is wrong",
            FightsCommand.Run),
        new("bench [NAME]", "measures what the engine costs; ends with 1 when something costs too much", BenchCommand.Run),
    ];

    static int Main(string[] arguments)
    {
        if (arguments is [] or ["help" or "--help" or "-h"])
        {
            foreach (var command in commands)
                Console.WriteLine($"./tool {command.Usage,-32} {command.Does}");
            return 0;
        }
        try
        {
            var wanted = Array.Find(commands, c => c.Name == arguments[0])
                ?? throw new UsageException($"there is no ./tool {arguments[0]}{Nearest.Hint(arguments[0], commands.Select(c => c.Name))}");
            return wanted.Run(arguments[1..]);
        }
        catch (Exception e) when (e is UsageException or ContentException or IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine(e.Message);
            return 1;
        }
    }
}
