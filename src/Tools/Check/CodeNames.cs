using System.Text.RegularExpressions;

namespace Tools.Check;

/// <summary>Finds names of assets that stand in the game's code although there is no such asset.</summary>
static partial class CodeNames
{
    /// <summary>A name that is put together at run time counts by its beginning.</summary>
    public static void Check(Project project, ContentReport report)
    {
        var code = Path.Combine(project.Sources, "../src");
        if (!Directory.Exists(code))
            return;
        var folders = Directory.GetDirectories(project.Sources).Select(Path.GetFileName).ToHashSet();
        var assets = Content.Folders.SelectMany(folder => Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(folder, file).Replace('\\', '/'))).Order(StringComparer.Ordinal).ToArray();
        foreach (var file in Directory.EnumerateFiles(code, "*.cs", SearchOption.AllDirectories)
            .Order(StringComparer.Ordinal))
            foreach (var (line, text) in File.ReadLines(file).Index())
                foreach (Match match in Quoted().Matches(text))
                    if (match.Groups[1].Value is var name
                        && folders.Contains(name[..name.IndexOf('/')])
                        && !IsBegun(name))
                        report.Add(new Place(Path.GetRelativePath(project.Sources, file), line + 1), $"there is no {name}");

        bool IsBegun(string name)
        {
            var at = Array.BinarySearch(assets, name, StringComparer.Ordinal);
            return at >= 0 || ~at < assets.Length && assets[~at].StartsWith(name, StringComparison.Ordinal);
        }
    }

    // Comments may give examples.
    [GeneratedRegex("""(?<!//.*)"(\w+/[^"{}]*)""")]
    private static partial Regex Quoted();
}
