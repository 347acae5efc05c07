using System.Collections.Frozen;
using Engine.Graphics;

namespace Engine.Assets.Templates;

/// <summary>
/// The file Theme.xml: colours by name, and styles, which are attributes that many elements share. A style without a
/// name goes for every element of its tag.
/// </summary>
public sealed class Theme
{
    public const string FileName = "Theme.xml";

    public static readonly Theme None = new();

    Dictionary<(string Tag, string Name), Node> styles = [];

    public FrozenDictionary<string, Color> Colors { get; private init; } = FrozenDictionary<string, Color>.Empty;

    internal static Theme Read(string fullPath, Problems problems)
    {
        var colors = new Dictionary<string, Color>();
        var styles = new Dictionary<(string, string), Node>();
        foreach (var node in Node.Read(fullPath, FileName).Children)
            problems.Try(() =>
            {
                if (node.Tag == "Color")
                    AddColor(node);
                else if (node.Tag == "Style")
                    AddStyle(node);
                else
                    throw node.Error($"a theme holds Color and Style, not {node.Tag}");
            });
        return new() { Colors = colors.ToFrozenDictionary(), styles = styles };

        void AddColor(Node node)
        {
            var name = node["name"] ?? throw node.Error("a colour needs a name");
            if (!Color.TryParse(node["value"] ?? "", out var color))
                throw node.Error($"colour {name} needs a value like #f2c14e");
            if (!colors.TryAdd(name, color))
                throw node.Error($"there are two colours {name}");
        }

        void AddStyle(Node node)
        {
            var tag = node["for"] ?? throw node.Error("a style needs for=\"TAG\"");
            if (!styles.TryAdd((tag, node["name"] ?? ""), node))
                throw node.Error($"{tag} has two styles {node["name"] ?? "without a name"}");
        }
    }

    /// <summary>An element for each style, by which a check sees whether its settings fit.</summary>
    internal IEnumerable<Node> Samples()
    {
        foreach (var ((tag, _), style) in styles)
        {
            var sample = new Node(tag, style.Place);
            Add(style, sample);
            yield return sample;
        }
    }

    /// <summary>Adds what the styles of an element say and the element itself does not.</summary>
    internal void Apply(Node node)
    {
        styles.TryGetValue((node.Tag, ""), out var common);
        if (node.Find("style") is { } named)
        {
            node.Settings.Remove(named);
            if (styles.TryGetValue((node.Tag, named.Value), out var style))
                Add(style, node);
            else
                throw named.Place.Error($"there is no style {named.Value} for {node.Tag}" +
                    Nearest.Hint(named.Value, styles.Keys.Where(k => k.Tag == node.Tag).Select(k => k.Name)));
        }
        if (common != null)
            Add(common, node);
    }

    static void Add(Node style, Node to)
    {
        // In front, so that an element's own values, which may build on them, are set last.
        var at = 0;
        foreach (var setting in style.Settings)
            if (setting.Name is not ("for" or "name") && to[setting.Name] == null)
                to.Settings.Insert(at++, setting);
    }
}
