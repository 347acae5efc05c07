using System.Globalization;
using System.Text.RegularExpressions;

namespace Engine.Assets.Templates;

/// <summary>
/// Turns a file as written into plain elements: cells are copied in, repeats unrolled, styles applied. Works on text
/// alone, so any thread can do it.
/// </summary>
sealed partial class Expander(
    Theme theme, Func<string, Node?> findCell, Func<IEnumerable<string>> cellNames, Problems problems)
{
    const int MostRepeats = 1000;

    /// <summary>What {name} stands for, and where that was written if it was not here.</summary>
    readonly record struct Given(string Value, Place? Place);

    /// <summary>What the elements of a file or a cell can use: values, and what goes into the slot.</summary>
    sealed record Around(string Cell, Dictionary<string, Given> Values, List<Node> Slot, Around? Outer);

    /// <summary>
    /// The one element of the file; null after a mistake that left none. A cell by itself has the values that it has
    /// when nobody gives it others.
    /// </summary>
    public Node? Expand(Node root)
    {
        var file = root.Place.File;
        if (root.Tag == "Cell" && file.StartsWith(TemplateFile.CellFolder, StringComparison.Ordinal))
        {
            var cell = file[TemplateFile.CellFolder.Length..^".xml".Length];
            root = new("Use", root.Place) { Settings = [new("cell", cell, root.Place)] };
        }
        if (root.Find("repeat") is { } repeat)
            problems.Add(repeat.Place.Error("a file holds one object at its top, so repeat has no place there"));
        return ExpandOne(root, new("", [], [], null));
    }

    IEnumerable<Node> Expand(Node node, Around around)
    {
        if (node.Tag == "Slot")
            return around.Slot;
        var made = new List<Node>();
        if (node.Find("repeat") is not { } repeat)
            Add(around);
        else if (Fill(repeat, around.Values) is not { } times)
            return [];
        else if (int.TryParse(times.Value, out var count) && count is >= 0 and <= MostRepeats)
            for (var i = 0; i < count; i++)
                Add(around with { Values = new(around.Values) { ["i"] = new(i.ToString(), null) } });
        else
            problems.Add(repeat.Place.Error($"repeat: \"{times.Value}\" is not a number from 0 to {MostRepeats}"));
        return made;

        void Add(Around inside)
        {
            if (ExpandOne(node, inside) is { } one)
                made.Add(one);
        }
    }

    Node? ExpandOne(Node node, Around around)
    {
        var made = new Node(node.Tag, node.Place);
        foreach (var setting in node.Settings)
            if (setting.Name != "repeat" && Fill(setting, around.Values) is { } filled)
                made.Settings.Add(filled);
        foreach (var child in node.Children)
            made.Children.AddRange(Expand(child, around));
        if (made.Tag == "Use")
            return problems.Try(() => CopyCell(made, around));
        problems.Try(() => theme.Apply(made));
        return made;
    }

    Node? CopyCell(Node use, Around around)
    {
        var wanted = use.Find("cell") ?? throw use.Error("Use needs cell=\"NAME\"");
        var name = wanted.Value;
        var cell = findCell(name)
            ?? throw wanted.Place.Error($"there is no cell {name}{Nearest.Hint(name, cellNames())}");
        if (cell.Tag != "Cell" || cell.Children is not [{ Tag: not "Slot" } inside] || inside["repeat"] != null)
            throw cell.Error("the file of a cell is a Cell with its parameters, and one element in it");
        for (var outer = around; outer != null; outer = outer.Outer)
            if (outer.Cell == name)
                throw wanted.Place.Error($"cell {name} uses itself");

        // What is no parameter goes to the cell's own element, before styles, so that it can choose another one.
        var values = cell.Settings.ToDictionary(s => s.Name, s => new Given(s.Value, null));
        var top = new Node(inside.Tag, inside.Place) { Settings = [.. inside.Settings], Children = inside.Children };
        foreach (var setting in use.Settings)
            if (values.ContainsKey(setting.Name))
                values[setting.Name] = new(setting.Value, setting.Place);
            else if (setting.Name != "cell")
                top.Set(setting with { Value = setting.Value.Replace("{", "{{") });
        if (ExpandOne(top, new(name, values, use.Children, around)) is not { } made)
            return null;
        if (use.Children.Count > 0 && !HasSlot(inside))
            made.Children.AddRange(use.Children);
        return new(made.Tag, made.Place) { UsedAt = use.Place, Settings = made.Settings, Children = made.Children };
    }

    static bool HasSlot(Node node) => node.Tag == "Slot" || node.Children.Exists(HasSlot);

    /// <summary>
    /// Puts in the values for {name}, and what {name*40+5} comes to. Numbers in braces are formats of the game's and
    /// stay. A mistake in a value that a cell was given is one of the file that gave it.
    /// </summary>
    Setting? Fill(Setting setting, Dictionary<string, Given> values)
    {
        if (!setting.Value.Contains('{'))
            return setting;
        var place = setting.Place;
        string? problem = null;
        var filled = Parameter().Replace(setting.Value, match =>
        {
            if (match.Value == "{{")
                return "{";
            var name = match.Groups[1].Value;
            if (!values.TryGetValue(name, out var given))
            {
                problem = $"there is no value {{{name}}} here{Nearest.Hint(name, values.Keys)}";
                return "";
            }
            place = given.Place ?? place;
            if (!match.Groups[2].Success && !match.Groups[3].Success)
                return given.Value;
            var result = Calculate(given.Value, match.Groups[2].Value, match.Groups[3].Value);
            if (result == null)
                problem = $"\"{given.Value}\" is not a number, so nothing can be worked out with it";
            return result ?? "";
        });
        if (problem == null)
            return setting with { Value = filled, Place = place };
        problems.Add(place.Error($"{setting.Name}: {problem}"));
        return null;
    }

    /// <summary>
    /// The value times a factor plus a sum, either of which may be ""; null if the value is no number.
    /// </summary>
    static string? Calculate(string value, string factor, string sum)
    {
        if (!double.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out var number))
            return null;
        if (factor != "")
            number *= double.Parse(factor, CultureInfo.InvariantCulture);
        if (sum != "")
            number += double.Parse(sum, CultureInfo.InvariantCulture);
        return number.ToString("0.######", CultureInfo.InvariantCulture);
    }

    [GeneratedRegex(@"\{\{|\{([A-Za-z_]\w*)(?:\*(-?\d+(?:\.\d+)?))?([+-]\d+(?:\.\d+)?)?\}")]
    private static partial Regex Parameter();
}
