using System.Text.RegularExpressions;

namespace Game.Tables;

/// <summary>
/// A Korean particle depends on how the word before it ends. After something that is filled in, a text gives both forms,
/// "{0}이(가)": the first follows a consonant, the second a vowel.
/// </summary>
public static partial class KoreanParticles
{
    const char FirstSyllable = '가';
    const int Endings = 28;

    /// <summary>Keeps the form that fits. After other letters, of which nobody knows how they are read, both stay.</summary>
    public static string Choose(string text) => !text.Contains('(') ? text : BothForms().Replace(text, static found =>
        found.Groups["word"].Value + found.Groups[(found.Value[0] - FirstSyllable) % Endings != 0 ? "consonant" : "vowel"].Value);

    [GeneratedRegex(@"(?<word>[가-힣](</\w+>|[)""])*)(?<consonant>[이을은과])\((?<vowel>[가를는와])\)")]
    private static partial Regex BothForms();
}
