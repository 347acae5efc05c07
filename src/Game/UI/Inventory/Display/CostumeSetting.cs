using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>How a costume is shown. Widgets that a screen lacks are left out.</summary>
public static class CostumeSetting
{
    public static void SetCostumeName(Costume costume, Text? target, bool isGradeColor)
    {
        target.SetText(costume.nameStringID);
        if (target && isGradeColor)
            target.Color = CommonUtil.GetGradeColor((GradeType)costume.Grade);
    }

    public static void SetMainOption(Costume costume, Text? optionName, Text? targetOption)
    {
        var row = GetMainOption(costume);
        optionName.SetText(row?.m_uNameStringTIDRef ?? 0);
        targetOption.SetText(row == null ? "" : OptionUtil.GetOptionStringAndValue(row.m_eOptionType, costume.Options[0].Value));
    }

    public static ItemCostumeOptionInfo? GetMainOption(Costume costume) =>
        costume.Options is [var first, ..] ? Tables.ItemCostumeOption.FindContext(first.OptionId) : null;
}
