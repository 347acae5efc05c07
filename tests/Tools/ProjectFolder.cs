/*
 * Gives a test a temporary project on disk, with sources under content and results under compiled.
 * The constructor writes the first sources; a test may then write or delete others, and must
 * compile before it reads a result. Compile and Check each start with a new report, while the
 * project and its output stay, so a later Compile meets what an earlier one left. Dispose removes
 * the whole folder.
 */
using Engine.Assets.Templates;
using Tools.Check;
using Tools.Compile;

namespace Tools.Tests;

/// <summary>A project of its own for one test.</summary>
sealed class ProjectFolder : IDisposable
{
    readonly string root = Directory.CreateTempSubdirectory("project-").FullName;
    readonly Project project;

    public ProjectFolder(params ReadOnlySpan<(string Name, string Text)> sources)
    {
        TypeNames.Add(typeof(ProjectFolder).Assembly);
        project = new(Path.Combine(root, "content"), Path.Combine(root, "compiled"));
        foreach (var (name, text) in sources)
            Write(name, text);
    }

    /// <summary>
    /// Overwrites a file that is there already, which is how tests change a source between two
    /// compilations. Folders within the name are made as needed.
    /// </summary>
    public void Write(string name, string text)
    {
        var full = Path.Combine(project.Sources, name);
        Directory.CreateDirectory(Path.GetDirectoryName(full)!);
        File.WriteAllText(full, text);
    }

    /// <summary>
    /// Takes away the source only; what was compiled from it stays until something else removes it.
    /// </summary>
    public void Delete(string name) => File.Delete(Path.Combine(project.Sources, name));

    /// <summary>How many pieces were compiled, and what was wrong.</summary>
    public (int Count, string Mistakes) Compile()
    {
        var report = new ContentReport();
        var count = new ContentCompiler(project).Run(report);
        // Without breaches the joined text is "", so callers can compare with that to say that
        // nothing was wrong.
        return (count, string.Join('\n', report.Breaches));
    }

    public IReadOnlyList<string> Check()
    {
        var report = new ContentReport();
        new ContentChecker(project, report).Run();
        return report.Breaches;
    }

    /// <summary>What the game would read; null if there is no such file.</summary>
    public string? Compiled(string name) =>
        Path.Combine(project.Output, name) is var full && File.Exists(full) ? File.ReadAllText(full) : null;

    /// <summary>
    /// Unlike Compiled, this throws if the file doesn't exist.
    /// </summary>
    public byte[] CompiledBytes(string name) => File.ReadAllBytes(Path.Combine(project.Output, name));

    public void Dispose()
    {
        // Content is static and tests load through it, so it is opened anew before the folder
        // goes.
        Content.Open();
        Directory.Delete(root, recursive: true);
    }
}
