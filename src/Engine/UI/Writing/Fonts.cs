using System.Text;
using SkiaSharp;

namespace Engine.UI.Writing;

/// <summary>Finds, for each letter, the first of the system's fonts that has it.</summary>
static class Fonts
{
    // What a system has of these comes before its other fonts. The first that is there sets the tone.
    static readonly string[] wanted =
    [
        "Noto Sans", "Segoe UI", "Helvetica Neue", "Roboto", "DejaVu Sans",
        "Noto Sans CJK KR", "Noto Sans KR", "Malgun Gothic", "Apple SD Gothic Neo",
        "Noto Sans Thai", "Leelawadee UI", "Thonburi",
        "Noto Sans Symbols", "Noto Sans Symbols2", "Segoe UI Symbol",
    ];

    static readonly Lazy<string[]> others =
        new(() => [.. SKFontManager.Default.FontFamilies.Except(wanted).Order(StringComparer.Ordinal)]);
    static readonly Dictionary<(string Family, FontStyle Style), Font?> fonts = [];
    static readonly Dictionary<(int Letter, FontStyle Style), Font> found = [];

    /// <summary>The font for a letter; one that draws its sign for what is missing if none has it.</summary>
    public static Font Find(Rune letter, FontStyle style)
    {
        if (found.TryGetValue((letter.Value, style), out var known))
            return known;
        return found[(letter.Value, style)] = Search(letter.Value, style);
    }

    static Font Search(int letter, FontStyle style)
    {
        foreach (var family in wanted)
            if (Get(family, style) is { } font && font.Has(letter))
                return font;
        if (SKFontManager.Default.MatchCharacter(letter) is { FamilyName: { Length: > 0 } named }
            && Get(named, style) is { } matched
            && matched.Has(letter))
            return matched;
        foreach (var family in others.Value)
            if (Get(family, style) is { } font && font.Has(letter))
                return font;
        return First(style); // draws its sign for what is missing
    }

    static Font First(FontStyle style)
    {
        foreach (var family in wanted)
            if (Get(family, style) is { } font)
                return font;
        return Get(others.Value.FirstOrDefault() ?? "", style) ?? throw new InvalidOperationException(
            "this system has no fonts; on Debian, apt-get install fonts-noto-core fonts-noto-cjk brings some");
    }

    static Font? Get(string family, FontStyle style)
    {
        if (fonts.TryGetValue((family, style), out var font))
            return font;
        var weight = style.HasFlag(FontStyle.Bold) ? SKFontStyleWeight.Bold : SKFontStyleWeight.Normal;
        var slant = style.HasFlag(FontStyle.Italic) ? SKFontStyleSlant.Italic : SKFontStyleSlant.Upright;
        var face = SKFontManager.Default.MatchFamily(family, new SKFontStyle(weight, SKFontStyleWidth.Normal, slant));
        // A system may answer with another font than the one asked for.
        return fonts[(family, style)] = face?.FamilyName == family ? new(face, style) : null;
    }
}
