using System.Text.RegularExpressions;
using Engine.UI;

namespace Game.UI.Framework;

static partial class TextChecks
{
    /// <summary>Ids of texts have nine digits; whatever is shorter is a number to show.</summary>
    const uint FirstText = 100_000_000;

    [ContentRule]
    static void HaveWords(Text text, ContentReport report)
    {
        if (uint.TryParse(text.Words, out var id)
            && id >= FirstText
            && !Tables.String.IsEmpty()
            && Tables.String.FindContext(id) == null)
            report.Add($"there is no text {id}");
    }

    /// <summary>The gallery and the console are seen by developers alone.</summary>
    [ContentRule]
    static void SpeakTheLanguageOfThePlayer(Text text, ContentReport report)
    {
        if (Word().IsMatch(text.Words)
            && !report.Place.File.Contains("Gallery")
            && !report.Place.File.Contains("Console"))
            report.Add($"every language would show \"{text.Words}\": put it into Template/Text, and its number here");
    }

    // Signs and numerals are the same everywhere, and so are the marks that name a key.
    [GeneratedRegex(@"(?<!<[^>]*)[\p{Ll}\p{Lo}]{2}")]
    private static partial Regex Word();
}
