using Rules.Social;

namespace Game.Tests;

public sealed class BannedWordTests
{
    [Theory]
    [InlineData("bc", "aBcD", "a**D", "bc")]
    [InlineData("ab bcd", "abcd", "**cd", "ab")] // what begins inside a masked word stays
    [InlineData("ab abc", "abcxab", "***x**", "abc")]
    [InlineData("fifteen_letters", "!Fifteen_Letters", "!***************", "fifteen_letters")]
    [InlineData("a sixteen__letters", "a sixteen__letters", "a sixteen__letters", "")]
    [InlineData("운영자", "나는운영자다", "나는***다", "운영자")]
    public void The_longest_word_that_begins_leftmost_is_found(string list, string text, string masked, string found)
    {
        HashSet<string> words = [.. list.Split(' ')];

        Assert.Equal(masked, BannedWords.FilterMethodType4(words, text));
        Assert.Equal(found, BannedWords.CheckMethodType2(words, text));
    }
}
