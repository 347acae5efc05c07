using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>
/// How a piece of equipment is shown, and how it compares with what is worn. Widgets that a screen lacks are left out.
/// </summary>
public static class ItemSetting
{
    /// <param name="frontPlus">As "+7", and hidden at level 0.</param>
    public static void SetLevel(ItemData itemData, Text? target, bool frontPlus)
    {
        if (frontPlus)
            CommonUtil.SetPlus(itemData.level, target);
        else
            CommonUtil.SetLevel(itemData.level, target);
    }

    public static void SetEquip(ItemData itemData, GameObject? targetObj) => targetObj.Show(itemData.isEquip);

    public static void SetPosseesionEquip(ItemData itemData, GameObject? targetObj) =>
        targetObj.Show(itemData.possession_Idx != 0);

    public static void SetItemType(ItemData itemData, Text? goText) =>
        goText.SetText(CommonUtil.GetEquipTypeName(itemData.context.m_eSubClass));

    public static void SetExpProgress(ItemData itemData, Slider? slider, Text? targetText) =>
        SetExpProgress(itemData.context, new(itemData.level, itemData.exp), slider, targetText);

    /// <summary>The bar is full at the top level.</summary>
    public static void SetExpProgress(ItemEquipInfo row, Forge.Progress progress, Slider? slider, Text? targetText)
    {
        var need = progress.Level >= Forge.TopLevel ? 0 : Forge.ExpToLeave(row, progress.Level);
        if (slider)
            slider.Value = need > 0 ? (float)progress.Exp / need : 1;
        targetText.SetText(need > 0 ? $"{progress.Exp:n0}/{need:n0}" : TemplateExtension.GetText(Texts.TopLevelReached));
    }

    /// <summary>Shows how far a piece is on the way to its next level, with the share in words: "35%".</summary>
    public static void SetExp(ItemData item, Slider? slider, Text? targetText)
    {
        var need = item.level >= Forge.TopLevel ? 0 : Forge.ExpToLeave(item.context, item.level);
        SetExpProgress(item, slider, null);
        targetText.SetText($"{(need > 0 ? Math.Min(100, 100L * item.exp / need) : 100)}%");
    }

    // ---- Options

    public static string GetMainOptionName(ItemData data) => GetMainOptionName(data.context.m_eSubClass);

    public static string GetMainOptionName(ItemType kind) => TemplateExtension.GetText(kind switch
    {
        ItemType.ITEM_WEAPON => Texts.Attack,
        >= ItemType.ITEM_HELMET and <= ItemType.ITEM_SHOES => Texts.Defense,
        _ => Texts.Health,
    });

    public static void SetMainOption(ItemData item, Text? targetName, Text? targetValue, Image? targetRank = null)
    {
        targetName.SetText(GetMainOptionName(item));
        targetValue.SetText(CommonUtil.Amount(item.MainValue));
        OptionUtil.SetOptionGrade(item.option_main, targetRank);
    }

    /// <summary>Between what the main option of such a piece lies at its level, for a tooltip.</summary>
    public static string GetMainOptionRange(ItemData item)
    {
        var row = Tables.ItemOption.FindContext(item.option_main.OptionId, true)!;
        var growth = 1 + item.EnchantRate;
        return OptionUtil.GetRangeString(row.m_eOption, OptionUtil.GetLeast(row) * growth, row.m_fOption1stMax * growth);
    }

    public static void SetRandomOption(ItemData itemData, List<RandomOptionItem> objList) =>
        RandomOptionItem.Fill(objList, itemData.options);

    // ---- Against what is worn

    /// <summary>One of two labels says how much better or worse it is than what is worn in its place.</summary>
    public static void SetDamageCompare(ItemData? itemData, Text? targetUp, Text? targetDown)
    {
        if (!targetUp || !targetDown)
            return;
        var gain = itemData == null
            ? 0
            : itemData.MainValue - (MyHero.GetEquipItemData(itemData.context.m_eEquipSlot)?.MainValue ?? 0);
        targetUp.Show(gain > 0);
        targetDown.Show(gain < 0);
        (gain > 0 ? targetUp : targetDown).Value = CommonUtil.Amount(Math.Abs(gain));
    }

    /// <summary>The main option, and behind it what wearing the piece would change.</summary>
    /// <param name="isMine">Behind it stands what the worn piece has gained since it was last strengthened with stones.</param>
    public static void SetCompareValue(ItemData item, Text? targetName, Text? goText, bool isMine = false) =>
        SetCompared(item, MyHero.GetEquipItemData(item.context.m_eEquipSlot), targetName, goText, isMine);

    /// <summary>The main option, and behind it what it would change for the spirit to wear the piece.</summary>
    public static void SetComparePossessionEquipValue(ItemData item, Text? targetName, Text? goText, bool isMine = false) =>
        SetCompared(item, MyHero.GetPossessionEquipItemData(item.context.m_ePossessionEquipSlot), targetName, goText, isMine);

    static void SetCompared(ItemData item, ItemData? compairItem, Text? targetName, Text? goText, bool isMine)
    {
        var gain = 0f;
        if (compairItem != null)
            gain = isMine ? compairItem.MainValue - Now.IBeforeItemValue : item.MainValue - compairItem.MainValue;
        targetName.SetText(GetMainOptionName(item));
        var change = gain == 0 ? "" : $"<color={(gain > 0 ? "cyan" : "red")}> ({gain:+#,0;-#,0})</color>";
        goText.SetText(CommonUtil.Amount(item.MainValue) + change);
    }
}
