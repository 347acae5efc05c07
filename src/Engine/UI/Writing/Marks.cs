using System.Globalization;
using Engine.Assets.Templates;
using Engine.Graphics;

namespace Engine.UI.Writing;

/// <summary>
/// Reads the marks of a text: &lt;color=gold&gt; or &lt;color=#f2c14e&gt;, &lt;size=28&gt;, and their ends.
/// </summary>
static class Marks
{
    // Those that a mark can name besides the theme's.
    static readonly Dictionary<string, Color> colors = new(StringComparer.OrdinalIgnoreCase)
    {
        ["white"] = new(1, 1, 1), ["black"] = new(0, 0, 0), ["silver"] = new(0.75f, 0.75f, 0.78f),
        ["grey"] = new(0.5f, 0.5f, 0.5f), ["gray"] = new(0.5f, 0.5f, 0.5f),
        ["red"] = new(1, 0.2f, 0.2f), ["green"] = new(0.25f, 0.85f, 0.35f), ["blue"] = new(0.3f, 0.5f, 1),
        ["yellow"] = new(1, 0.9f, 0.2f), ["gold"] = new(0.95f, 0.76f, 0.31f), ["orange"] = new(1, 0.6f, 0.15f),
        ["purple"] = new(0.65f, 0.35f, 0.95f), ["magenta"] = new(1, 0.3f, 1), ["cyan"] = new(0.25f, 0.95f, 1),
        ["lime"] = new(0.6f, 1, 0.2f), ["brown"] = new(0.6f, 0.4f, 0.25f), ["lightblue"] = new(0.68f, 0.85f, 1),
        ["darkblue"] = new(0.1f, 0.15f, 0.55f), ["navy"] = new(0.05f, 0.1f, 0.45f), ["teal"] = new(0.1f, 0.55f, 0.55f),
        ["olive"] = new(0.55f, 0.55f, 0.1f), ["maroon"] = new(0.5f, 0.1f, 0.15f),
    };

    /// <summary>Behind a "&lt;" it keeps a mark from being one, and nobody sees it.</summary>
    const char Guard = '\u2060';

    /// <summary>Makes a text of somebody else safe to stand among marks.</summary>
    public static string Escape(string text) => text.Replace("<", "<" + Guard);

    /// <summary>
    /// Reads the mark at the start of a text into the colours or sizes that hold now, and answers its
    /// length; 0 if there is none.
    /// </summary>
    public static int Read(ReadOnlySpan<char> text, Stack<Color> color, Stack<float> size)
    {
        var end = text.IndexOf('>');
        if (end < 0)
            return 0;
        var mark = text[1..end];
        if (mark.SequenceEqual("/color"))
            color.TryPop(out _);
        else if (mark.SequenceEqual("/size"))
            size.TryPop(out _);
        else if (mark.StartsWith("color=") && ReadColor(mark[6..].Trim('"')) is { } named)
            color.Push(named);
        else if (mark.StartsWith("size=")
            && float.TryParse(mark[5..], CultureInfo.InvariantCulture, out var number)
            && number is > 0 and < 1000)
            size.Push(number);
        else
            return 0;
        return end + 1;
    }

    /// <summary>
    /// What begins like a mark and is none, since its color or its size is unknown. Formulas may stand in it.
    /// </summary>
    public static string? FindUnknown(string text)
    {
        for (var at = text.IndexOf('<'); at >= 0; at = text.IndexOf('<', at + 1))
        {
            var rest = text.AsSpan(at);
            if (!rest.StartsWith("<color=") && !rest.StartsWith("<size="))
                continue;
            var end = rest.IndexOf('>');
            var mark = end < 0 ? rest : rest[..(end + 1)];
            var isFormula = end >= 0 && mark.Contains('{');
            if (!isFormula && Read(rest, [], []) == 0)
                return mark.ToString();
        }
        return null;
    }

    static Color? ReadColor(ReadOnlySpan<char> name)
    {
        if (Color.TryParse(name, out var color))
            return color;
        var key = name.ToString();
        return TemplateFile.Theme.Colors.TryGetValue(key, out color) || colors.TryGetValue(key, out color)
            ? color
            : null;
    }
}
