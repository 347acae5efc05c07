namespace Rules.Model;

/// <summary>Which names heroes and guilds may have.</summary>
partial class GameData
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
}
