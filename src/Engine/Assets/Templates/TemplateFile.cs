using System.Collections.Concurrent;
using Engine.Core;

namespace Engine.Assets.Templates;

/// <summary>Reads the files of object trees, with the theme and the cells that they share.</summary>
static class TemplateFile
{
    public const string CellFolder = "Cells/";

    static readonly ConcurrentDictionary<string, Node?> cells = [];
    static Lazy<Theme> theme = new(ReadTheme);

    public static Theme Theme => theme.Value;

    /// <summary>Any thread reads and expands the text; the main thread makes the objects.</summary>
    public static Func<GameObject> Read(AssetFile file)
    {
        var node = Expand(file);
        return () => new TemplateBuilder(Theme).Build(node, Path.GetFileName(file.Path));
    }

    public static Node Expand(AssetFile file) =>
        new Expander(Theme, FindCell, CellNames).Expand(Node.Read(file.FullPath, file.Path + ".xml"));

    public static void Forget()
    {
        cells.Clear();
        theme = new(ReadTheme);
    }

    static Theme ReadTheme() => Content.FindFile(Theme.FileName) is { } file ? Theme.Read(file) : Theme.None;

    static Node? FindCell(string name) => cells.GetOrAdd(name, static name =>
    {
        var file = CellFolder + name + ".xml";
        return Content.FindFile(file) is { } full ? Node.Read(full, file) : null;
    });

    static IEnumerable<string> CellNames() =>
        from folder in Content.Folders
        let cells = Path.Combine(folder, CellFolder)
        where Directory.Exists(cells)
        from file in Directory.EnumerateFiles(cells, "*.xml")
        select Path.GetFileNameWithoutExtension(file);
}
