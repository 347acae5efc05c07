using System.Collections;
using Engine.Core;

namespace Engine.Assets.Templates;

/// <summary>
/// A file of an object tree as the checks read it: by the code that the game uses, but with all mistakes instead of the
/// first. A cell is tried with the values that it has by itself, the theme by an element for each style.
/// </summary>
sealed class StrictTemplate
{
    readonly List<ContentException> mistakes = [];
    readonly HashSet<string> files = [];
    GameObject? top;
    List<(Component Owner, Member Property, Setting Setting)> filled = [];

    /// <summary>Reads the file at a path without its ending, from the folders of <see cref="Content"/>.</summary>
    public StrictTemplate(string path)
    {
        var problems = new Problems(mistakes);
        var name = path + ".xml";
        IsPart = name == Theme.FileName || name.StartsWith(TemplateFile.CellFolder, StringComparison.Ordinal);
        problems.Try(() =>
        {
            if (name == Theme.FileName)
                ReadTheme(problems);
            else
                ReadTree(path, problems);
        });
    }

    /// <summary>What is wrong, by its place.</summary>
    public IEnumerable<ContentException> Mistakes =>
        mistakes.OrderBy(m => m.Place.File, StringComparer.Ordinal).ThenBy(m => m.Place.Line);

    /// <summary>The full paths of the files that went into it, or would if they were there.</summary>
    public IReadOnlySet<string> Files => files;

    /// <summary>A cell or the theme: nothing that the game copies as it is.</summary>
    public bool IsPart { get; }

    public IReadOnlyList<(Component Component, Node Node)> Components { get; private set; } = [];

    void ReadTheme(Problems problems)
    {
        Use(Theme.FileName);
        var theme = Theme.Read(Content.FindFile(Theme.FileName)!, problems);
        foreach (var sample in theme.Samples())
            Build(theme, sample, problems);
    }

    void ReadTree(string path, Problems problems)
    {
        Use(path + ".xml");
        Use(Theme.FileName);
        var theme = TemplateFile.Theme;
        var written = Node.Read(Content.FindFile(path + ".xml")!, path + ".xml");
        if (new Expander(theme, FindCell, TemplateFile.CellNames, problems).Expand(written) is { } root)
            Build(theme, root, problems);
    }

    void Build(Theme theme, Node root, Problems problems)
    {
        var builder = new TemplateBuilder(theme, problems);
        top = builder.Build(root, root.Tag, IsPart ? Scope.Unknown : null);
        filled = builder.Written;
        Components = builder.Made;
        files.UnionWith(builder.Files);
    }

    /// <summary>
    /// The properties whose values a copy does not inherit, which is a fault of the component's class.
    /// </summary>
    public IEnumerable<(Type Class, string Property, Place Place)> FindLost()
    {
        if (filled.Count == 0)
            yield break;
        var originals = top!.GetAllBelow<Component>(inactive: true);
        var copies = Copier.CopyTree(top, top).Root.GetAllBelow<Component>(inactive: true);
        foreach (var (owner, property, setting) in filled)
            if (!AreSame(property.Get(owner), property.Get(copies[originals.IndexOf(owner)])))
                yield return (owner.GetType(), property.Name, setting.Place);
    }

    static bool AreSame(object? a, object? b) => a is IEnumerable many and not string && b is IEnumerable others
        ? many.Cast<object>().SequenceEqual(others.Cast<object>())
        : Equals(a, b);

    Node? FindCell(string name)
    {
        Use(TemplateFile.CellFolder + name + ".xml");
        return TemplateFile.FindCell(name);
    }

    void Use(string file) => files.Add(Content.FindFile(file) ?? Path.Combine(Content.Folders[0], file));
}
