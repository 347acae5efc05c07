using System.Diagnostics;
using System.Text.Json;

namespace Tools.Compile;

/// <summary>
/// Compiles the sources that changed, or that use something that did. What failed is tried again each time, and the game
/// keeps what came out of it last.
/// </summary>
sealed class ContentCompiler(Project project)
{
    /// <summary>What a piece was made with and what came out of it. Without code it has to be compiled again.</summary>
    sealed record Done(string Code, Dictionary<string, string> Inputs, string[] Outputs);

    static readonly ICompiler[] compilers =
    [
        .. from type in typeof(ICompiler).Assembly.GetTypes()
           where type.IsClass && type.IsAssignableTo(typeof(ICompiler))
           let compiler = (ICompiler)Activator.CreateInstance(type)!
           orderby compiler.Order, type.Name
           select compiler,
    ];

    const long MuchMemory = 300 << 20;
    static readonly TimeSpan longestSilence = TimeSpan.FromSeconds(5);

    readonly string memory = project.Output + ".json";
    readonly DateTime start = DateTime.UtcNow;
    Dictionary<string, Done> done = [];

    /// <summary>Compiles, and answers how many pieces it had to.</summary>
    public int Run(ContentReport report)
    {
        using var turn = TakeTurn();
        Recall();
        var plan = Plan(report);
        Forget(plan);
        var codes = compilers.ToDictionary(c => c, c => c.GetType().Name + string.Concat(c.Code.Select(StampOfCode)));
        var count = 0;
        var seen = 0;
        var told = Stopwatch.StartNew();
        foreach (var group in plan.GroupBy(p => p.Compiler.Order))
        {
            project.Open(); // anew, with what the group before has made
            foreach (var (compiler, piece) in group)
            {
                var code = codes[compiler];
                seen++;
                if (IsFresh(piece, code))
                    continue;
                if (turn == null)
                    throw new UsageException($"The content has to be compiled, and {project.Output} can't be written to.");
                if (told.Elapsed > longestSilence)
                {
                    Console.Error.WriteLine($"Compiling content, {seen} of {plan.Count}: {piece.Name}");
                    Remember(); // whoever is interrupted goes on from here
                    told.Restart();
                }
                Compile(compiler, piece, code);
                if (GC.GetTotalMemory(false) > MuchMemory)
                    GC.Collect(); // what pictures and sounds leave behind would else grow to gigabytes
                piece.Mistakes.ForEach(report.Add);
                count++;
            }
        }
        if (turn == null)
            return count;
        Remember();
        if (project == Project.Here)
            BuildRecords.Write(project);
        return count;
    }

    /// <summary>
    /// Waits for whoever else compiles here. Null where nothing can be written: what is there already has to do.
    /// </summary>
    FileStream? TakeTurn()
    {
        try
        {
            Directory.CreateDirectory(project.Output);
            for (var isTold = false; ; isTold = true)
            {
                if (LockFile.TryHold(project.Output + ".lock") is { } turn)
                    return turn;
                if (!isTold)
                    Console.Error.WriteLine("Waiting for another program that compiles the content");
                Thread.Sleep(200);
            }
        }
        catch (Exception e) when (e is UnauthorizedAccessException or IOException)
        {
            return null;
        }
    }

    List<(ICompiler Compiler, Piece Piece)> Plan(ContentReport report)
    {
        var plan = new List<(ICompiler, Piece)>();
        var sources = new List<(ICompiler Compiler, string Piece, string Path)>();
        foreach (var file in Directory.EnumerateFiles(project.Sources, "*", SearchOption.AllDirectories)
            .Order(StringComparer.Ordinal))
        {
            var path = Path.GetRelativePath(project.Sources, file);
            if (Path.GetFileName(path) is "README.md" || path.Split('/').Any(part => part.StartsWith('.')))
                continue;
            if (Array.Find(compilers, c => c.PieceOf(path) != null) is { } compiler)
                sources.Add((compiler, compiler.PieceOf(path)!, path));
            else
                report.Add(new(path, 1), $"nothing here can turn a {Path.GetExtension(path)} file into content");
        }
        foreach (var piece in sources.GroupBy(s => (s.Compiler, s.Piece), s => s.Path)
            .OrderBy(p => p.Key.Compiler.Order))
            plan.Add((piece.Key.Compiler, new(project, piece.Key.Piece, [.. piece])));
        return plan;
    }

    bool IsFresh(Piece piece, string code) =>
        done.TryGetValue(piece.Name, out var last) && last.Code == code &&
        piece.Inputs.All(last.Inputs.ContainsKey) && last.Inputs.All(i => Stamp(i.Key) == i.Value) &&
        last.Outputs.All(o => File.Exists(Path.Combine(project.Output, o)));

    void Compile(ICompiler compiler, Piece piece, string code)
    {
        try
        {
            compiler.Compile(piece);
        }
        catch (ContentException e)
        {
            piece.Mistakes.Add(e);
        }
        foreach (var (name, other) in done)
            if (name != piece.Name && Array.Find(other.Outputs, piece.Outputs.ContainsKey) is { } both)
                piece.Mistakes.Add(new Place(piece.Sources[0], 1).Error($"{name} becomes {both} too; keep one of them"));

        var before = done.GetValueOrDefault(piece.Name) ?? new("", [], []);
        if (piece.Mistakes.Count > 0)
        {
            done[piece.Name] = before with { Code = "" };
            return;
        }
        foreach (var (path, bytes) in piece.Outputs)
            WriteChanged(Path.Combine(project.Output, path), bytes);
        foreach (var path in before.Outputs.Except(piece.Outputs.Keys))
            File.Delete(Path.Combine(project.Output, path));
        done[piece.Name] = new(code, piece.Inputs.ToDictionary(i => i, Stamp), [.. piece.Outputs.Keys]);
    }

    void Remember() => AtomicFile.Write(memory, JsonSerializer.SerializeToUtf8Bytes(done));

    void Recall()
    {
        try
        {
            done = JsonSerializer.Deserialize<Dictionary<string, Done>>(File.ReadAllBytes(memory))!;
        }
        catch (Exception e) when (e is IOException or JsonException)
        {
            // The first time, or another version's: everything is compiled.
        }
    }

    /// <summary>Removes what came from sources that are gone, and whatever else nobody here has made.</summary>
    void Forget(List<(ICompiler Compiler, Piece Piece)> plan)
    {
        foreach (var name in done.Keys.Except(plan.Select(p => p.Piece.Name)).ToArray())
            done.Remove(name);
        var kept = done.Values.SelectMany(d => d.Outputs).Concat(BuildRecords.Files).ToHashSet();
        foreach (var file in Directory.GetFiles(project.Output, "*", SearchOption.AllDirectories))
            if (!kept.Contains(Path.GetRelativePath(project.Output, file)))
                File.Delete(file);
    }

    /// <summary>What came out as before stays as it is, or whoever uses it would be compiled again.</summary>
    static void WriteChanged(string file, byte[] bytes)
    {
        if (new FileInfo(file) is not { Exists: true } there
            || there.Length != bytes.Length
            || !File.ReadAllBytes(file).AsSpan().SequenceEqual(bytes))
            AtomicFile.Write(file, bytes);
    }

    /// <summary>Tells one state of a folder of code from another.</summary>
    static string StampOfCode(string folder)
    {
        var files = new DirectoryInfo(Path.Combine(Project.Here.Sources, "..", folder)).GetFiles("*", SearchOption.AllDirectories);
        return $" {files.Length} {files.Sum(f => f.Length)} {files.Max(f => f.LastWriteTimeUtc).Ticks}";
    }

    /// <summary>Tells one state of a file from another, or of a folder: what is written into it replaces something.</summary>
    string Stamp(string path)
    {
        if (Directory.Exists(path))
            return $"{Directory.GetLastWriteTimeUtc(path).Ticks}";
        var file = new FileInfo(path);
        if (!file.Exists)
            return "gone";
        // A source that somebody saves while this runs may have been read before or after.
        if (file.LastWriteTimeUtc > start && path.StartsWith(project.Sources, StringComparison.Ordinal))
            return $"changing at {start.Ticks}";
        return $"{file.LastWriteTimeUtc.Ticks} {file.Length}";
    }
}
