using System.Text;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Tools.Compile.Pictures;

/// <summary>
/// The text of an SVG file. Its colours may be names, as in <c>var(--Gold, #f2c14e)</c>: a browser shows the one behind
/// the comma, the game that of the theme or of the variant being drawn.
/// </summary>
sealed partial class Drawing
{
    readonly string text;

    public Drawing(Piece piece, string source)
    {
        Place = new(source, 1);
        text = Encoding.UTF8.GetString(piece.Read(source));
        try
        {
            Root = XDocument.Parse(text, LoadOptions.SetLineInfo).Root!;
        }
        catch (XmlException e)
        {
            throw new Place(source, e.LineNumber).Error(e.Message);
        }
        CheckColors();
    }

    void CheckColors()
    {
        foreach (var element in Root.DescendantsAndSelf())
            foreach (var attribute in element.Attributes())
                if (attribute.Name.LocalName is "fill" or "stroke" or "stop-color" or "flood-color"
                    && !Color().IsMatch(attribute.Value))
                {
                    var place = Place with { Line = ((IXmlLineInfo)attribute).LineNumber };
                    throw place.Error($"{attribute.Value} is no color, and would be black: "
                        + "write #rrggbb, a name of the theme as var(--Gold), or none");
                }
    }

    public Place Place { get; }

    public XElement Root { get; }

    public string With(IReadOnlyDictionary<string, string> colors) => Variable().Replace(text, match =>
    {
        var name = match.Groups["name"].Value;
        if (colors.TryGetValue(name, out var color))
            return color;
        if (match.Groups["else"] is { Success: true } other)
            return other.Value;
        var line = 1 + text.AsSpan(0, match.Index).Count('\n');
        throw (Place with { Line = line }).Error($"there is no colour {name}{Nearest.Hint(name, colors.Keys)}");
    });

    [GeneratedRegex(@"var\(--(?<name>[\w-]+)(\s*,\s*(?<else>[^()]+))?\)")]
    private static partial Regex Variable();

    [GeneratedRegex(@"^(none|url\(#.+\)|var\(.+\)|#([0-9a-fA-F]{3,4}|[0-9a-fA-F]{6}|[0-9a-fA-F]{8}))$")]
    private static partial Regex Color();
}
