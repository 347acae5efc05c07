/*
 * Reads the theme's colours into a dictionary from name to value, in which a later colour replaces
 * an earlier one of the same name.
 */
using System.Xml.Linq;
using Engine.Assets.Templates;

namespace Tools.Compile.Pictures;

/// <summary>The colours of the theme, as pictures name them.</summary>
static class ThemeColors
{
    public static Dictionary<string, string> Read(Piece piece)
    {
        // Stays empty without a theme file; names are then kept as written.
        var colors = new Dictionary<string, string>();
        if (piece.Has(Theme.FileName))
            foreach (var color in XDocument.Load(new MemoryStream(piece.Read(Theme.FileName))).Root!.Elements("Color"))
                if (color.Attribute("name") is { } name && color.Attribute("value") is { } value)
                    colors[name.Value] = value.Value;
        return colors;
    }
}
