using System.Text.RegularExpressions;

namespace Rules.Tables;

/// <summary>
/// A Korean particle depends on how the word before it ends. After something that is filled in, a text gives both forms,
/// "{0}이(가)": the first follows a consonant, the second a vowel. "{0}(으)로" has its 으 after consonants other than ㄹ.
/// </summary>
public static partial class KoreanParticles
{
    const char FirstSyllable = '가';
    const int Endings = 28, Rieul = 8;

    /// <summary>The last syllable of each digit when it is read aloud. What ends with zeros ends with a consonant, too.</summary>
    const string Digits = "영일이삼사오육칠팔구";

    /// <summary>Keeps the form that fits. After other letters, of which nobody knows how they are read, both stay.</summary>
    public static string Choose(string text) => !text.Contains('(') ? text : BothForms().Replace(text, static found =>
        found.Groups["word"].Value + EndingOf(found.Value[0]) switch
        {
            var ending when found.Groups["way"].Success => ending is 0 or Rieul ? "로" : "으로",
            0 => found.Groups["vowel"].Value,
            _ => found.Groups["consonant"].Value,
        });

    /// <summary>What is wrong with the particles of a text whose braces are still to be filled; null if nothing is.</summary>
    public static string? MistakeIn(string text)
    {
        if (LoneForm().Match(text) is { Success: true } lone)
        {
            var mended = lone.Groups["place"].Value + BothFormsOf(lone.Groups["form"].Value);
            return $"\"{lone.Value}\" fits only some of what can stand there; write \"{mended}\"";
        }
        foreach (Match word in ObjectOrCompany().Matches(text))
            if (EndingOf(word.Value[^2]) != 0)
                return $"\"{word.Value}\" has the particle of a vowel after a consonant";
        return null;
    }

    static int EndingOf(char last) => ((char.IsAsciiDigit(last) ? Digits[last - '0'] : last) - FirstSyllable) % Endings;

    static string BothFormsOf(string form) => form switch
    {
        "이" or "가" => "이(가)",
        "을" or "를" => "을(를)",
        "은" or "는" => "은(는)",
        "과" or "와" => "과(와)",
        _ => "(으)로",
    };

    [GeneratedRegex(@"(?<word>[가-힣\d](</\w+>|[)\]""'])*)((?<consonant>[이을은과])\((?<vowel>[가를는와])\)|(?<way>\(으\)로))")]
    private static partial Regex BothForms();

    [GeneratedRegex(@"(?<place>\{[^{}]+\}(</\w+>|[)\]""'])*)(?<form>[이가을를은는과와]|으?로)(?![가-힣(])")]
    private static partial Regex LoneForm();

    [GeneratedRegex(@"[가-힣]+[를와](?![가-힣])")]
    private static partial Regex ObjectOrCompany();
}
