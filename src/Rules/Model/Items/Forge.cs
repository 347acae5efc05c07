using Rules.Tables;

namespace Rules.Model;

/// <summary>
/// What becomes of equipment and runes, and what that costs. Screens foretell it and the server does it by these rules.
/// </summary>
public static class Forge
{
    public const int TopLevel = 20, MostMaterials = 10, RunesToCompose = 3;

    /// <summary>The row of the next grade lies so far behind that of an item.</summary>
    internal const uint NextGrade = 1000;
    const float ShareOfLevel = 0.45f;

    /// <summary>So many percent off a price, and less, are none.</summary>
    const float LeastDiscount = 10;

    /// <summary>A level, and the experience on the way to the next.</summary>
    public readonly record struct Progress(int Level, int Exp);

    /// <summary>The experience that a piece gives to another that it is melted into.</summary>
    public static float WorthOf(ItemEquipInfo material, int level) =>
        level * ShareOfLevel * material.m_iEnchantExp + material.m_iEnchantExp;

    /// <summary>The gold that strengthening takes while so many percent are off.</summary>
    public static int Discounted(double gold, float percent) =>
        (int)Math.Min(int.MaxValue, percent > LeastDiscount ? gold * (100 - Math.Min(percent, 100)) / 100 : gold);

    /// <summary>What goes beyond the top level is lost.</summary>
    public static Progress Grow(ItemEquipInfo item, Progress from, float gain)
    {
        var curve = VezTemplateManager.itemEnchant.FindGroupContext(item.m_uItemEnchantTIDRef);
        var level = from.Level;
        var exp = from.Exp + (long)gain;
        while (level < curve.Count - 1 && exp >= curve[level].m_iEXP)
            exp -= curve[level++].m_iEXP;
        return new(level, level < curve.Count - 1 ? (int)exp : 0);
    }

    /// <summary>The experience that leads from a level to the next; 0 at the top.</summary>
    public static int ExpToLeave(ItemEquipInfo item, int level) =>
        VezTemplateManager.itemEnchant.FindLevel(item.m_uItemEnchantTIDRef, level)?.m_iEXP ?? 0;

    /// <summary>A value of an item's main option with what a level adds.</summary>
    public static float ValueAt(ItemEquipInfo item, float value, int level) => MathF.Floor(value + value * RateAt(item, level));

    /// <summary>What a level adds to an item's main option, as a share. 0 where the curve ends before that level.</summary>
    public static float RateAt(ItemEquipInfo item, int level) =>
        VezTemplateManager.itemEnchant.FindLevel(item.m_uItemEnchantTIDRef, level)?.m_fAddOptionValue ?? 0;

    /// <summary>What a promotion makes of an item; none at the highest grade.</summary>
    public static ItemEquipInfo? Promoted(ItemEquipInfo item) =>
        item.m_eGrade < GradeType.GRADE_ANCIENT
            ? VezTemplateManager.ItemEquip.FindContext(item.m_uID + NextGrade)
            : null;

    /// <summary>A promoted piece keeps half its levels, so that it is better at once.</summary>
    public static int LevelPromoted(int level) => level / 2;

    public static bool CanBePromoted(ItemEquipInfo item) =>
        item is { m_iisPromotionBool: not 1, m_eImpossibleMsgType: ImpossibleMsgType.NONE } && Promoted(item) != null;

    public static bool CanBeCombined(ItemEquipInfo item) =>
        item is { m_iisCombineBool: not 1, m_eImpossibleMsgType: ImpossibleMsgType.NONE };

    /// <summary>The gold for changing an option. It grows with every change that the item has had.</summary>
    public static int OptionChangePrice(ItemEquipInfo item, int changes)
    {
        var first = item.m_iOptionChangeGold;
        return (int)Math.Min(Bags.MostGold, (long)(item.m_fOptionChangeAddValue * first * changes + first));
    }

    /// <summary>A page without a price in gold is sold for cash.</summary>
    public static (MoneyType Money, int Price) PriceOfPage(ItemRunePageInfo page) =>
        page.m_iGoldOpen != 0 ? (MoneyType.GOLD, page.m_iGoldOpen) : (MoneyType.CASH, page.m_iCashOpen);

    /// <summary>Slots count from 1. NONE for one that the page doesn't have.</summary>
    public static RuneEquipSlot ColorOfSlot(uint pageId, int slot) =>
        VezTemplateManager.ItemRuneSlot.Collection.Values
            .FirstOrDefault(row => row.m_uGroupID == pageId && row.m_iSlotSequence == slot)?.m_eSlotType
        ?? RuneEquipSlot.NONE;

    /// <summary>Runes that can be composed with each other, or lent to each other's promotion.</summary>
    public static bool AreAlike(ItemRuneInfo a, ItemRuneInfo b) =>
        a.m_eSubClass == b.m_eSubClass && a.m_eGrade == b.m_eGrade;
}
