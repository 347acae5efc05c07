using Engine.Core;
using Game.App;
using Game.Tables;
using Game.UI.Framework;

namespace Game.UI.Social;

/// <summary>Keeps the words of the table of banned words out of what players write. Each screen that needs it has one.</summary>
public sealed class BannedWordFillter : Component
{
    /// <summary>Shorter and longer entries of the table never match.</summary>
    const int FILTER_WORD_MIN_LENGTH = 2, FILTER_WORD_MAX_LENGTH = 15;

    const uint WontDoAsName = 200020127;

    /// <summary>Puts a star for each letter of a banned word.</summary>
    public void BannedWordFilter(BannedWordDbType type, string org, out string result) => result = FilterMethodType4(WordsOf(type), org);

    /// <returns>The first banned word in it, in lower case; "" if there is none.</returns>
    public string BannedWordCheck(BannedWordDbType type, string? org) => CheckMethodType2(WordsOf(type), org);

    /// <summary>Whether a name is free of banned words. If it isn't, the player is told which one it has.</summary>
    public bool AcceptsName(string name)
    {
        var word = BannedWordCheck(BannedWordDbType.Nickname, name);
        if (word != "")
            MessagePopupExtension.SystemDlg(TemplateExtension.GetTextFormat(WontDoAsName, word), 3);
        return word == "";
    }

    public static HashSet<string> WordsOf(BannedWordDbType type) => VezTemplateManager.BannedWord.GetDB(type) ?? [];

    /// <summary>Masks from left to right; a word that begins inside a masked one is not seen.</summary>
    public static string FilterMethodType4(HashSet<string> words, string contents)
    {
        var (lower, masked) = (contents.ToLowerInvariant(), contents.ToCharArray());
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
