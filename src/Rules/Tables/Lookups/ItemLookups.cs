/*
 * Follows the links between items, options, enchant curves, followers and possessions, so that
 * callers needn't know which column refers to which table. Most lookups walk through a table's
 * rows from the start, which costs time in proportion to its size; keep a result instead of asking
 * again in a loop. Where nothing matches they return null, an empty list, or a plain default such
 * as 0 or NONE.
 */
namespace Rules.Tables;

public static partial class TemplateExtension
{
    /// <summary>What a hero wears where it wears nothing; none for places that have no such thing.</summary>
    public static ItemEquipInfo? GetBaseEquipInfo(this PCTemplate template, CharacterConstant eHero, ItemEquipSlotType eSlot) =>
        template.GetPCInfo((uint)eHero) is { } hero ? GetBaseEquipInfo(hero, eSlot) : null;

    /// <summary>
    /// Takes the row directly, for callers that already have it; the overload above finds it first.
    /// </summary>
    public static ItemEquipInfo? GetBaseEquipInfo(this PCInfo hero, ItemEquipSlotType eSlot)
    {
        // Null marks a slot that has no default gear, which differs from an id of 0: that one is
        // still looked up.
        uint? item = eSlot switch
        {
            ItemEquipSlotType.WEAPON => hero.m_uiBaseWeaponID,
            ItemEquipSlotType.HELMET => hero.m_uiBaseHelmetID,
            ItemEquipSlotType.ARMOR => hero.m_uiBaseClothID,
            ItemEquipSlotType.GLOVES => hero.m_uiBaseGlovesID,
            ItemEquipSlotType.SHOES => hero.m_uiBaseShoesID,
            ItemEquipSlotType.PENDANT => hero.m_uiBaseNecklaceID,
            ItemEquipSlotType.RING => hero.m_uiBaseRingID,
            ItemEquipSlotType.DECO => hero.m_uiBaseDecoID,
            _ => null,
        };
        return item is { } id ? VezTemplateManager.ItemEquip.FindContext(id, true) : null;
    }

    /// <summary>The set of an item, or what makes it unique.</summary>
    public static ItemAttributeInfo? GetEquipItemSet(this ItemEquipTemplate template, uint itemID) =>
        template.FindContext(itemID) is { m_uItemAttributeTIDRef: not 0 and var attribute }
            ? VezTemplateManager.itemAttribute.FindContext(attribute)
            : null;

    /// <summary>
    /// A new list on each call, empty for an unknown group, so callers may sort or trim it.
    /// </summary>
    public static List<ItemOptionInfo> FindGroup(this ItemOptionTemplate template, uint groupID) =>
        [.. template.Collection.Values.Where(option => option.m_uGroupID == groupID)];

    /// <summary>
    /// Needs both type and group to match. If no row does, the text returned says so, and it can't
    /// be told from a real name by type.
    /// </summary>
    public static string FindOptionType(this ItemOptionTemplate template, OptionType type, uint groupID) =>
        template.Collection.Values.FirstOrDefault(o => o.m_eOption == type && o.m_uGroupID == groupID) is { } option
            ? GetText(option.m_uStringTIDRef) : $"Not Find OptionType {type} in ItemOptionTemplate";

    /// <summary>
    /// The range is checked before the cast, because a cast would cut off the upper bits:
    /// 4294967296 would turn into 0 and could find a wrong row.
    /// </summary>
    public static string FindOptionString(this ItemOptionTemplate template, long optionID) =>
        optionID is >= 0 and <= uint.MaxValue && template.Collection.TryGetValue((uint)optionID, out var option)
            ? GetText(option.m_uStringTIDRef) : $"Not Find OptionID {optionID} in ItemOptionTemplate";

    /// <summary>
    /// Takes the first row of that type in whichever group it stands.
    /// </summary>
    public static string FindOptionString(this ItemOptionTemplate template, OptionType type) =>
        template.Collection.Values.FirstOrDefault(o => o.m_eOption == type) is { } option
            ? GetText(option.m_uStringTIDRef) : $"Not Find OptionID {type} in ItemOptionTemplate";

    /// <summary>A whole enchant curve: the entry at a position is for that level.</summary>
    public static List<ItemEnchantInfo> FindGroupContext(this ItemEnchantTemplate template, uint groupID) =>
        template.Collection.FindAll(level => level.m_uGroupID == groupID);

    /// <summary>The entry of a curve for a level; none where it ends before that.</summary>
    public static ItemEnchantInfo? FindLevel(this ItemEnchantTemplate template, uint groupID, int level)
    {
        // Counts only the rows of this curve, because place++ is reached only when the group
        // matches. If a curve fills rows 3, 4 and 5 of the table, level 1 skips row 3 at place 0
        // and returns row 4 at place 1. The row's own m_iLevel is not read, so the order of the
        // rows decides. A negative level finds nothing.
        var place = 0;
        foreach (var row in template.Collection)
            if (row.m_uGroupID == groupID && place++ == level)
                return row;
        return null;
    }

    /// <summary>
    /// A price of 0 can also mean that no row exists for that type and level.
    /// </summary>
    public static float GetCoreEnchantPrice(this ItemCoreEnchantTemplate template, CoreType type, int level) =>
        template.Collection.Values.FirstOrDefault(row => row.m_eCoreType == type && row.m_iLevel == level)?.m_iEnchantGold ?? 0;

    /// <summary>
    /// NONE for an unknown id, so callers need no check for null.
    /// </summary>
    public static MaterialSubType GetMaterialType(this StorageTemplate template, uint storageID) =>
        template.FindContext(storageID)?.m_eMaterialSubType ?? MaterialSubType.NONE;

    /// <summary>
    /// The follower's reference names a group with a row for each grade, so the grade is needed to
    /// pick one.
    /// </summary>
    public static FollowerPromotionInfo? GetPromotionInfo(this FollowerBaseInfo follower, GradeType grade) =>
        VezTemplateManager.FollowerPromotion.Collection.Values
            .FirstOrDefault(row => row.m_uGroupID == follower.m_uFollowerPromotionTIDRef && row.m_eGrade == grade);

    /// <summary>
    /// Works as GetPromotionInfo does, but through the follower's buff group.
    /// </summary>
    public static FollowerBuffInfo? GetBuffInfo(this FollowerBaseInfo follower, GradeType grade) =>
        VezTemplateManager.FollowerBuff.Collection.Values
            .FirstOrDefault(row => row.m_uGroupID == follower.m_uFollowerBuffTIDRef && row.m_eGrade == grade);

    /// <summary>
    /// If several rows fit, the last one counts, unlike in the other lookups here, which take the
    /// first.
    /// </summary>
    public static PossessionInfo? GetPossessionInfoThroughPCID(this PossessionTemplate template, uint pcID, GradeType grade) =>
        template.Collection.Values.LastOrDefault(spirit => spirit.m_uPCTIDRef == pcID && spirit.m_eGradeType == grade);

    /// <summary>A step of awakening; the group's first for step 0.</summary>
    public static PossessionAwakeInfo? GetPossessionAwakeInfo(this PossessionAwakeTemplate template, uint groupID, int step) =>
        template.Collection.Values.FirstOrDefault(awake => awake.m_uGroupID == groupID && (step <= 0 || awake.m_iStep == step));
}
