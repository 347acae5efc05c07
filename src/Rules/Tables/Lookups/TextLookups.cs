namespace Rules.Tables;

/// <summary>Questions to the data tables, asked of the table itself: VezTemplateManager.Zarn.GetZarnStages(…).</summary>
public static partial class TemplateExtension
{
    /// <summary>The words of a text id in the player's language; empty if there are none.</summary>
    public static string GetText(uint stringTID) =>
        VezTemplateManager.String?.FindContext(stringTID)?.m_szData.Replace(@"\n", "\n") ?? "";

    public static string GetText(string idName) => idName;

    /// <summary>The name of a hero or a partner; "" for anybody else. In the texts each partner follows its hero.</summary>
    public static string GetCharacterName(CharacterConstant who) => who switch
    {
        >= CharacterConstant.RESIAK and <= CharacterConstant.RAI =>
            GetText(300000001 + 2 * (uint)(who - CharacterConstant.RESIAK)),
        >= CharacterConstant.TOOTH and <= CharacterConstant.WISE =>
            GetText(300000002 + 2 * (uint)(who - CharacterConstant.TOOTH)),
        _ => "",
    };

    /// <summary>The words with {0}, {1} … filled in.</summary>
    public static string GetTextFormat(uint stringID, params object?[] args) => GetTextFormat(GetText(stringID), args);

    public static string GetTextFormat(string format, params object?[] args) =>
        KoreanParticles.Choose(string.Format(format, args));
}
