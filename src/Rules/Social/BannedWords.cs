using Rules.Tables;

namespace Rules.Social;

/// <summary>Words that nobody may write.</summary>
public static class BannedWords
{
    /// <summary>Shorter and longer entries of the table never match.</summary>
    const int FILTER_WORD_MIN_LENGTH = 2, FILTER_WORD_MAX_LENGTH = 15;

    public static HashSet<string> WordsOf(BannedWordDbType type) => VezTemplateManager.BannedWord.GetDB(type) ?? [];

    /// <summary>Masks from left to right; a word that begins inside a masked one is not seen.</summary>
    public static string FilterMethodType4(HashSet<string> words, string contents)
    {
        var lower = contents.ToLowerInvariant();
        var masked = contents.ToCharArray();
        for (var at = 0; at < masked.Length;)
        {
            var length = LongestAtStart(words, lower.AsSpan(at));
            masked.AsSpan(at, length).Fill('*');
            at += Math.Max(length, 1);
        }
        return new(masked);
    }

    /// <summary>Of the words that begin leftmost, the longest.</summary>
    public static string CheckMethodType2(HashSet<string> words, string? word)
    {
        if (string.IsNullOrEmpty(word))
        {
            VezLogManager.Error("Banned word check failed : Theinput word is null or empty.");
            return "";
        }
        var lower = word.ToLowerInvariant();
        for (var at = 0; at < lower.Length; at++)
            if (LongestAtStart(words, lower.AsSpan(at)) is > 0 and var length)
                return lower.Substring(at, length);
        return "";
    }

    /// <returns>How long the word is that the text begins with; 0 for none.</returns>
    static int LongestAtStart(HashSet<string> words, ReadOnlySpan<char> text)
    {
        var lookup = words.GetAlternateLookup<ReadOnlySpan<char>>();
        for (var length = Math.Min(text.Length, FILTER_WORD_MAX_LENGTH); length >= FILTER_WORD_MIN_LENGTH; length--)
            if (lookup.Contains(text[..length]))
                return length;
        return 0;
    }
}
