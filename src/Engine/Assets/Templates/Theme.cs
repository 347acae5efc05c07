using System.Collections.Frozen;
using Engine.Graphics;

namespace Engine.Assets.Templates;

/// <summary>
/// The file Theme.xml: colours by name, and styles, which are attributes that many elements share. A style without a name
/// goes for every element of its tag.
/// </summary>
public sealed class Theme
{
    public const string FileName = "Theme.xml";

    public static readonly Theme None = new();

    readonly Dictionary<(string Tag, string Name), Node> styles = [];

    public FrozenDictionary<string, Color> Colors { get; private init; } = FrozenDictionary<string, Color>.Empty;

    public static Theme Read(string fullPath)
    {
        var root = Node.Read(fullPath, FileName);
        var colors = new Dictionary<string, Color>();
        foreach (var node in root.Children.Where(n => n.Tag == "Color"))
        {
            var name = node["name"] ?? throw node.Error("a colour needs a name");
            if (!Color.TryParse(node["value"] ?? "", out var color))
                throw node.Error($"\"{node["value"]}\" is no colour like #f2c14e");
            if (!colors.TryAdd(name, color))
                throw node.Error($"there are two colours {name}");
        }
        var theme = new Theme { Colors = colors.ToFrozenDictionary() };
        foreach (var node in root.Children.Where(n => n.Tag != "Color"))
        {
            if (node.Tag != "Style")
                throw node.Error($"a theme holds Color and Style, not {node.Tag}");
            var tag = node["for"] ?? throw node.Error("a style needs for=\"TAG\"");
            if (!theme.styles.TryAdd((tag, node["name"] ?? ""), node))
                throw node.Error($"there are two styles {node["name"]} for {tag}");
        }
        return theme;
    }

    /// <summary>Adds what the styles of an element say and the element itself does not.</summary>
    internal void Apply(Node node)
    {
        var named = node["style"];
        node.Attributes.RemoveAll(a => a.Name == "style");
        if (named != null)
        {
            if (!styles.TryGetValue((node.Tag, named), out var style))
                throw node.Error($"there is no style {named} for {node.Tag}" +
                    Nearest.Hint(named, styles.Keys.Where(k => k.Tag == node.Tag).Select(k => k.Name)));
            Add(style);
        }
        if (styles.TryGetValue((node.Tag, ""), out var common))
            Add(common);

        void Add(Node style)
        {
            // In front, so that an element's own values, which may build on them, are set last.
            var at = 0;
            foreach (var (name, value) in style.Attributes)
                if (name is not ("for" or "name") && node[name] == null)
                    node.Attributes.Insert(at++, (name, value));
        }
    }
}
