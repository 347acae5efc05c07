using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;

namespace Game.UI.Inventory;

/// <summary>How a rune is shown. Widgets that a screen lacks are left out.</summary>
public static class RuneSetting
{
    public static void SetRuneMainValue(RuneData rune, Text? targetName, Text? targetValue, Image? targetRank)
    {
        if (Tables.ItemOption.FindContext(rune.option_main.OptionId) is not { } row)
            return;
        targetName.SetText(OptionUtil.GetOptionString(row.m_eOption));
        targetValue.SetText(OptionUtil.GetOptionStringAndValue(row.m_eOption, rune.value));
        OptionUtil.SetOptionGrade(rune.option_main, targetRank);
    }

    public static void SetRuneSubValue(RuneData rune, List<RandomOptionItem> randomOption) =>
        RandomOptionItem.Fill(randomOption, rune.options);

    public static void SetEquip(RuneData rune, GameObject? targetObj) => targetObj.Show(rune.equipped);

    /// <summary>Between what the main option of such a rune lies, for a tooltip.</summary>
    public static string GetMainOptionRange(RuneData rune) =>
        Tables.ItemOption.FindContext(rune.option_main.OptionId) is { } row
            ? OptionUtil.GetRangeString(row.m_eOption, OptionUtil.GetLeast(row), row.m_fOption1stMax)
            : "";
}
