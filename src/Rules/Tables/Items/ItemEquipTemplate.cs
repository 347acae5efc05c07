/*
 * Describes gear: its looks, its place on the body, and what enchanting, promoting, breaking,
 * combining and selling it involve. Much of this is held as ids into other tables, and some of
 * those name a group of rows instead of one row. The lookups in TemplateExtension follow several
 * of these links, while BaseStandardTemplate stores and finds the rows.
 */
namespace Rules.Tables;

/// <summary>A piece of gear.</summary>
public sealed class ItemEquipInfo : BaseStandardContext
{
    public string m_szName = "";
    public CodexLineType m_eCodexLineType;
    public uint m_uGroupID;
    public uint m_uNameStringTIDRef;
    public string m_szIcon = "";
    [In("Player/")] public string m_szModelFile = "";
    /// <summary>Which of the model's parts are worn: 2 all, 1 the one whose name ends with a 1, 0 none.</summary>
    public int m_iAddModelFile;
    [In("Player/Texture/")] public string m_szTextureName = "";
    public string m_szBoxModelFile = "";
    public CharacterConstant m_eCharacter;
    public InventoryType m_eMainClass;
    public ItemType m_eSubClass;
    public ItemEquipSlotType m_eEquipSlot;
    public PossessionMonsterEquipSlot m_ePossessionEquipSlot;
    public GradeType m_eGrade;
    public ItemAttribute m_eAttribute;
    public CodexType m_eCodexType;
    // At 1, each of these forbids what it names.
    public int m_iisBreakBool;
    public int m_iisSellBool;
    public int m_iisEnchantBool;
    public int m_iisPromotionBool;
    public int m_iisCombineBool;
    public ImpossibleMsgType m_eImpossibleMsgType;
    public uint m_uMainItemOptionTIDRef;
    /// <summary>
    /// A group of options, not a single one: ItemOptionTemplate.FindGroup returns the rows that
    /// share such an id.
    /// </summary>
    [ToGroup(eTemplateType.eItemOption)] public uint m_uRandomItemOptionTIDRef;
    public int m_iRadOptionNum;
    /// <summary>
    /// 0 means that the item belongs to no set and isn't unique; GetEquipItemSet then returns null
    /// without searching.
    /// </summary>
    public uint m_uItemAttributeTIDRef;
    public int m_iEnchantExp;
    public int m_iEnchantGold;
    /// <summary>
    /// Names a whole enchant curve by its m_uGroupID. FindLevel takes this id with a level to find
    /// the one row that applies.
    /// </summary>
    [ToGroup(eTemplateType.eItemEnchant)] public uint m_uItemEnchantTIDRef;
    [To(eTemplateType.eStorage)] public uint m_uPromotionItemMaterialTIDRef;
    /// <summary>
    /// Leads to another row of this same table.
    /// </summary>
    [To(eTemplateType.eItemEquip)] public uint m_uPromotionItemBaseTIDRef;
    public int m_iPromotionNeedValue;
    public int m_iPromotionGold;
    [To(eTemplateType.eStorage)] public uint m_uBreakMainItemMaterialTIDRef;
    public int m_iBreakMainValue;
    [To(eTemplateType.eStorage)] public uint m_uBreakSubItemMaterialTIDRef;
    public int m_iBreakSubValue;
    public int m_iBreakSubValueChance;
    public int m_iOptionChangeGold;
    public float m_fOptionChangeAddValue;
    public uint m_uCombineStorageTIDRef;
    public int m_iCombineValue;
    public int m_iComposeGold;
    [Drawn] public uint m_uComposeRandomRewardTIDRef;
    public int m_iSellGold;
    public uint m_uMaterialRootTIDRef;
    public uint m_uRewardChance;
}

public sealed class ItemEquipTemplate : BaseStandardTemplate<ItemEquipInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eItemEquip;
}
