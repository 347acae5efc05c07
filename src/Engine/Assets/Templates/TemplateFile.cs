using System.Collections.Concurrent;

namespace Engine.Assets.Templates;

/// <summary>Reads the files of object trees, with the theme and the cells that they share.</summary>
static class TemplateFile
{
    public const string CellFolder = "Cells/";

    static readonly ConcurrentDictionary<string, Node?> cells = [];
    static Lazy<Theme> theme = new(ReadTheme);

    public static Theme Theme => theme.Value;

    /// <summary>Any thread reads and expands the text; the main thread makes the objects.</summary>
    public static AssetWork Read(AssetFile file)
    {
        var problems = new Problems();
        var node = new Expander(Theme, FindCell, CellNames, problems).Expand(Node.Read(file.FullPath, file.Path + ".xml"))!;
        return new(() => new TemplateBuilder(Theme, problems).Build(node, Path.GetFileName(file.Path)))
        {
            Needs = () => Needs(node, []),
        };
    }

    /// <summary>The assets that the values of a tree name.</summary>
    public static HashSet<(Type, string)> Needs(Node node, HashSet<(Type, string)> found)
    {
        if (TypeNames.Find(node.Tag == "With" ? node["is"] ?? "" : node.Tag) is { } type)
            foreach (var (name, value, _) in node.Settings)
                if (Member.Find(type, name) is { } member && (member.ElementType ?? member.Type) is var kind &&
                    kind != typeof(string) && Content.IsKind(kind) && !value.StartsWith('.'))
                    foreach (var path in member.ElementType == null ? [value] : Values.Split(value))
                        if (path.Length > 0)
                            found.Add((kind, path));
        foreach (var child in node.Children)
            Needs(child, found);
        return found;
    }

    public static void Forget()
    {
        cells.Clear();
        theme = new(ReadTheme);
    }

    static Theme ReadTheme() => Content.FindFile(Theme.FileName) is { } file ? Theme.Read(file, new()) : Theme.None;

    public static Node? FindCell(string name) => cells.GetOrAdd(name, static name =>
    {
        var file = CellFolder + name + ".xml";
        return Content.FindFile(file) is { } full ? Node.Read(full, file) : null;
    });

    public static IEnumerable<string> CellNames() =>
        from folder in Content.Folders
        let cells = Path.Combine(folder, CellFolder)
        where Directory.Exists(cells)
        from file in Directory.EnumerateFiles(cells, "*.xml")
        select Path.GetFileNameWithoutExtension(file);
}
