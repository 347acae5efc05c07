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
        var written = Node.Read(file.FullPath, file.Path + ".xml");
        var node = new Expander(Theme, FindCell, CellNames, problems).Expand(written)!;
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
                if (Member.Find(type, name) is { } member && !value.StartsWith('.'))
                    AddNeeds(member, value, found);
        foreach (var child in node.Children)
            Needs(child, found);
        return found;
    }

    static void AddNeeds(Member member, string value, HashSet<(Type, string)> found)
    {
        var kind = member.ElementType ?? member.Type;
        if (kind == typeof(string) || !Content.IsKind(kind))
            return;
        foreach (var path in member.ElementType == null ? [value] : Values.Split(value))
            if (path.Length > 0)
                found.Add((kind, path));
    }

    /// <summary>Reads theme and cells anew when they are needed next.</summary>
    public static void Forget()
    {
        cells.Clear();
        theme = new(ReadTheme);
    }

    static Theme ReadTheme() => Content.FindFile(Theme.FileName) is { } file ? Theme.Read(file, new()) : Theme.None;

    /// <summary>The file of a cell as it is written; null if there is none.</summary>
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
