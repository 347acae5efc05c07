using System.Reflection;
using Engine.Assets.Templates;
using Tools.Compile;

namespace Tools;

/// <summary>Where the sources of the content stand, and where what is made of them goes.</summary>
sealed record Project(string Sources, string Output)
{
    /// <summary>The one that this program was built in.</summary>
    public static readonly Project Here = Find();

    public static readonly Assembly Game = Assembly.Load("Game");

    static Project Find()
    {
        var root = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(root, "Game.slnx")))
            root = Path.GetDirectoryName(root) ?? throw new UsageException("this program no longer stands in the folder it was built in");
        return new(Path.Combine(root, "content"), Path.Combine(root, "artifacts/content"));
    }

    /// <summary>Prints what was found, or that all is well, and answers the exit code.</summary>
    public static int Print(ContentReport report, string well)
    {
        foreach (var breach in report.Breaches)
            Console.Error.WriteLine(breach.StartsWith("../", StringComparison.Ordinal) ? breach[3..] : $"content/{breach}");
        Console.Error.WriteLine(report.Breaches.Count == 0 ? $"Content: {well}" : $"Content: {report.Breaches.Count} to mend");
        return report.Breaches.Count == 0 ? 0 : 1;
    }

    /// <summary>Compiles what changed and reads the tables, for whoever plays by them without a window.</summary>
    public void OpenTables()
    {
        var report = new ContentReport();
        new ContentCompiler(this).Run(report);
        if (report.Breaches.Count > 0 && Print(report, "") != 0)
            throw new UsageException("nothing was played: the tables would be those of before");
        Content.Open(Output);
        Tables.ReadAll();
        Log.Shown = Severity.Error;
    }

    /// <summary>Lets the engine find sources, and what was compiled of others.</summary>
    public void Open()
    {
        TypeNames.Add(Game);
        Content.Open(Sources, Output);
    }
}
