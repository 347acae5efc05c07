using Engine.UI;

namespace Game.Tables;

/// <summary>Questions to the data tables, asked of the table itself: VezTemplateManager.Zarn.GetZarnStages(…).</summary>
public static partial class TemplateExtension
{
    /// <summary>The words of a text id in the player's language; empty if there are none.</summary>
    public static string GetText(uint stringTID) => VezTemplateManager.String?.FindContext(stringTID)?.m_szData.Replace(@"\n", "\n") ?? "";

    public static string GetText(string idName) => idName;

    /// <summary>The words with {0}, {1} … filled in.</summary>
    public static string GetTextFormat(uint stringID, params object?[] args) => GetTextFormat(GetText(stringID), args);

    public static string GetTextFormat(string format, params object?[] args) => KoreanParticles.Choose(string.Format(format, args));

    // ---- On a label, which a screen may do without

    public static void SetText(this Text? label, string text)
    {
        if (label)
            label.Value = text;
    }

    public static void SetText(this Text? label, uint stringTID) => label.SetText(GetText(stringTID));

    public static void SetTextFormat(this Text? label, string format, params object?[] args) => label.SetText(GetTextFormat(format, args));

    public static void SetTextFormat(this Text? label, uint stringTID, params object?[] args) => label.SetText(GetTextFormat(stringTID, args));
}
