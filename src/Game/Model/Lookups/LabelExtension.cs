/*
 * Puts table texts on labels; each overload ends in the plain string SetText, which alone tests
 * for a missing label.
 */
using Engine.UI;
using Rules.Tables;

namespace Game.Model;

/// <summary>Texts of the tables on a label, which a screen may do without.</summary>
public static class LabelExtension
{
    public static void SetText(this Text? label, string text)
    {
        if (label)
            label.Value = text;
    }

    /// <summary>
    /// The text is looked up before the label is tested, so a missing label does not spare the
    /// lookup.
    /// </summary>
    public static void SetText(this Text? label, uint stringTID) => label.SetText(TemplateExtension.GetText(stringTID));

    public static void SetTextFormat(this Text? label, string format, params object?[] args) =>
        label.SetText(TemplateExtension.GetTextFormat(format, args));

    public static void SetTextFormat(this Text? label, uint stringTID, params object?[] args) =>
        label.SetText(TemplateExtension.GetTextFormat(stringTID, args));
}
