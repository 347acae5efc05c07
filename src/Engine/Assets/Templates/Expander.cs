using System.Text.RegularExpressions;

namespace Engine.Assets.Templates;

/// <summary>
/// Turns a file as written into plain elements: cells are copied in, repeats unrolled, styles applied. Works on text
/// alone, so any thread can do it.
/// </summary>
sealed partial class Expander(Theme theme, Func<string, Node?> findCell, Func<IEnumerable<string>> cellNames)
{
    const int DeepestUse = 16;

    static readonly Dictionary<string, string> nothing = [];

    public Node Expand(Node root)
    {
        var made = Expand(root, nothing, [], 0).ToList();
        return made.Count == 1 ? made[0] : throw root.Error("a file holds one object at its top; repeat has no place there");
    }

    IEnumerable<Node> Expand(Node node, Dictionary<string, string> values, List<Node> slot, int depth)
    {
        if (node.Tag == "Slot")
            return slot;
        if (node["repeat"] is not { } written)
            return [ExpandOne(node, values, slot, depth)];
        var filled = Fill(written, node, values);
        if (!int.TryParse(filled, out var count) || count is < 0 or > 1000)
            throw node.Error($"repeat takes a number up to 1000, not \"{filled}\"");
        var made = new List<Node>();
        for (var i = 0; i < count; i++)
            made.Add(ExpandOne(node, new(values) { ["i"] = i.ToString() }, slot, depth));
        return made;
    }

    Node ExpandOne(Node node, Dictionary<string, string> values, List<Node> slot, int depth)
    {
        var made = new Node(node.Tag, node.File, node.Line);
        foreach (var (name, value) in node.Attributes)
            if (name != "repeat")
                made.Attributes.Add((name, Fill(value, node, values)));
        foreach (var child in node.Children)
            made.Children.AddRange(Expand(child, values, slot, depth));
        if (made.Tag == "Use")
            return CopyCell(made, depth);
        theme.Apply(made);
        return made;
    }

    Node CopyCell(Node use, int depth)
    {
        var name = use["cell"] ?? throw use.Error("Use needs cell=\"NAME\"");
        var cell = findCell(name) ?? throw use.Error($"there is no cell {name}{Nearest.Hint(name, cellNames())}");
        if (cell.Tag != "Cell" || cell.Children.Count != 1)
            throw cell.Error("a cell's file is a Cell with its parameters and one element in it");
        if (depth > DeepestUse)
            throw use.Error($"cell {name} uses itself");

        var values = cell.Attributes.ToDictionary(a => a.Name, a => a.Value);
        var others = new List<(string Name, string Value)>();
        foreach (var (key, value) in use.Attributes)
            if (values.ContainsKey(key))
                values[key] = value;
            else if (key != "cell")
                others.Add((key, value));

        // What is no parameter goes to the cell's own element, before styles, so that it can choose another one.
        var inside = cell.Children[0];
        var top = new Node(inside.Tag, inside.File, inside.Line) { Attributes = [.. inside.Attributes], Children = inside.Children };
        foreach (var (key, value) in others)
            top.Set(key, value.Replace("{", "{{"));
        var made = ExpandOne(top, values, use.Children, depth + 1);
        if (use.Children.Count > 0 && !HasSlot(inside))
            made.Children.AddRange(use.Children);
        // Where the element was asked for is where a mistake in its place or wiring is.
        return new(made.Tag, use.File, use.Line) { Attributes = made.Attributes, Children = made.Children };
    }

    static bool HasSlot(Node node) => node.Tag == "Slot" || node.Children.Exists(HasSlot);

    /// <summary>Puts in the values for {name}. Numbers in braces are formats of the game's and stay.</summary>
    static string Fill(string text, Node node, Dictionary<string, string> values) =>
        !text.Contains('{') ? text : Parameter().Replace(text, match =>
        {
            if (match.Value == "{{")
                return "{";
            var name = match.Groups[1].Value;
            return values.TryGetValue(name, out var value)
                ? value
                : throw node.Error($"there is no value {{{name}}} here{Nearest.Hint(name, values.Keys)}");
        });

    [GeneratedRegex(@"\{\{|\{([A-Za-z_]\w*)\}")]
    private static partial Regex Parameter();
}
