namespace Rules.Model;

/// <summary>Which names heroes and guilds may have, and how they follow each other.</summary>
partial class GameSession
{
    internal const int Least = 2, MostOfHero = 12, MostOfGuild = (int)GuildLimitType.GUILD_NAME_LENGTH_MAX;

    /// <summary>Whether a hero may be called so.</summary>
    public static bool IsHeroName(string name) => name.Length is >= Least and <= MostOfHero && name.All(IsOfName);

    public static bool IsGuildName(string name) => name.Length is >= Least and <= MostOfGuild && name.All(IsOfName);

    /// <summary>Digits and letters of the languages that the game is played in.</summary>
    internal static bool IsOfName(char c) => char.IsAsciiLetterOrDigit(c) || c is
        >= '\uac00' and <= '\ud7a3' or // Korean
        >= '\u0e00' and <= '\u0e7f' or // Thai
        >= '\u3040' and <= '\u30ff' or // Japanese
        >= '\u2e80' and <= '\u2eff' or >= '\u31c0' and <= '\u31ef' or >= '\u3200' and <= '\u32ff' or // Chinese
        >= '\u3400' and <= '\u4dbf' or >= '\u4e00' and <= '\u9fbf' or >= '\uf900' and <= '\ufaff';

    /// <summary>
    /// The order that readers of the player's language expect. The runtime carries no data of languages, and names need
    /// few.
    /// </summary>
    public static Comparer<string> NameOrder { get; } = Comparer<string>.Create(static (a, b) =>
    {
        var isKorean = LocalizeSetting.CurrentLanguage == SystemLanguage.Korean;
        for (var i = 0; i < Math.Min(a.Length, b.Length); i++)
            if (PlaceOf(a[i], isKorean).CompareTo(PlaceOf(b[i], isKorean)) is not 0 and var order)
                return order;
        return a.Length != b.Length ? a.Length - b.Length : string.CompareOrdinal(b, a); // small letters first
    });

    /// <summary>
    /// Digits, then the player's own script, then the others. Korean syllables are numbered as a dictionary has them.
    /// </summary>
    static int PlaceOf(char c, bool isKorean) =>
        char.IsAsciiDigit(c) || isKorean && c is >= '\uac00' and <= '\ud7a3'
            ? c
            : char.MaxValue + char.ToLowerInvariant(c);
}
