namespace Engine.UI.Writing;

/// <summary>
/// Joins the letters of a Korean keyboard to syllables, as somebody types them. A syllable that is still being written
/// is kept as the letters that were struck for it.
/// </summary>
static class Hangul
{
    const char First = '가';

    // In the order in which all syllables are numbered. No closing letter comes first of its kind.
    const string Opening = "ㄱㄲㄴㄷㄸㄹㅁㅂㅃㅅㅆㅇㅈㅉㅊㅋㅌㅍㅎ";
    const string Vowels = "ㅏㅐㅑㅒㅓㅔㅕㅖㅗㅘㅙㅚㅛㅜㅝㅞㅟㅠㅡㅢㅣ";
    const string Closing = " ㄱㄲㄳㄴㄵㄶㄷㄹㄺㄻㄼㄽㄾㄿㅀㅁㅂㅄㅅㅆㅇㅈㅊㅋㅌㅍㅎ";

    /// <summary>What two strokes make that has no key of its own.</summary>
    static readonly Dictionary<(char, char), char> pairs = new()
    {
        [('ㅗ', 'ㅏ')] = 'ㅘ', [('ㅗ', 'ㅐ')] = 'ㅙ', [('ㅗ', 'ㅣ')] = 'ㅚ', [('ㅜ', 'ㅓ')] = 'ㅝ', [('ㅜ', 'ㅔ')] = 'ㅞ', [('ㅜ', 'ㅣ')] = 'ㅟ',
        [('ㅡ', 'ㅣ')] = 'ㅢ', [('ㄱ', 'ㅅ')] = 'ㄳ', [('ㄴ', 'ㅈ')] = 'ㄵ', [('ㄴ', 'ㅎ')] = 'ㄶ', [('ㄹ', 'ㄱ')] = 'ㄺ', [('ㄹ', 'ㅁ')] = 'ㄻ',
        [('ㄹ', 'ㅂ')] = 'ㄼ', [('ㄹ', 'ㅅ')] = 'ㄽ', [('ㄹ', 'ㅌ')] = 'ㄾ', [('ㄹ', 'ㅍ')] = 'ㄿ', [('ㄹ', 'ㅎ')] = 'ㅀ', [('ㅂ', 'ㅅ')] = 'ㅄ',
    };

    /// <summary>
    /// The letters of the syllable that a further stroke leaves behind, which may be none, and those of
    /// the one being written now.
    /// </summary>
    public static (string Done, string Open) Add(string open, char letter)
    {
        if (Join(open + letter) != null)
            return ("", open + letter);
        // What seemed to close a syllable opens the next one as soon as a vowel follows.
        var keeps = Vowels.Contains(letter) && open.Length > 1 && !Vowels.Contains(open[^1])
            ? open.Length - 1
            : open.Length;
        return (open[..keeps], open[keeps..] + letter);
    }

    /// <summary>The one character that these letters make, if they do.</summary>
    public static char? Join(string letters)
    {
        var at = 0;
        var opening = Take(Opening, pairs: false);
        var vowel = Take(Vowels);
        var closing = Take(Closing);
        if (at == 0 || at < letters.Length)
            return null;
        if (opening >= 0 && vowel >= 0)
            return (char)(First + (opening * Vowels.Length + vowel) * Closing.Length + Math.Max(closing, 0));
        if (closing >= 0)
            return null;
        return opening >= 0 ? Opening[opening] : Vowels[vowel];

        // The place of the next letter among those of a kind; -1 if it is none of them.
        int Take(string kind, bool pairs = true)
        {
            if (at == letters.Length)
                return -1;
            if (pairs
                && at + 1 < letters.Length
                && Hangul.pairs.TryGetValue((letters[at], letters[at + 1]), out var both)
                && kind.IndexOf(both) is >= 0 and var pair)
            {
                at += 2;
                return pair;
            }
            var found = kind.IndexOf(letters[at]);
            if (found >= 0)
                at++;
            return found;
        }
    }
}
