/*
 * Describes the pieces of costumes: how they look, who wears them and where, what may be done with
 * them and at what price. Their options come from a group in ItemCostumeOptionTemplate, and their
 * set from ItemCostumeAttributeTemplate.
 */
namespace Rules.Tables;

/// <summary>A piece of a costume.</summary>
public sealed class ItemCostumeInfo : BaseStandardContext
{
    public string m_szName = "";
    public CodexLineType m_eCodexLineType;
    /// <summary>
    /// Stands apart from the flags further down, where 1 forbids; don't read this one by their
    /// rule.
    /// </summary>
    public int m_iisDisplayBool;
    public uint m_uGroupID;
    public uint m_uNameStringTIDRef;
    public string m_szIcon = "";
    /// <summary>
    /// The model and the texture have different folders in their In attributes.
    /// </summary>
    [In("Player/")] public string m_szModelFile = "";
    public int m_iAddModelFile;
    [In("Player/Texture/")] public string m_szTextureName = "";
    public CharacterConstant m_eCharacter;
    public InventoryType m_eMainClass;
    public ItemType m_eSubClass;
    public ItemEquipSlotType m_eEquipSlot;
    public GradeType m_eGrade;
    public ItemAttribute m_eItemAttribute;
    public CodexType m_eCodexType;
    // At 1, each of these forbids what it names.
    public int m_iisSellBool;
    public int m_iisPromotionBool;
    public int m_iisAwakeBool;
    public int m_iisAwakeTransferBool;
    public int m_iisCustomizeBool;
    /// <summary>
    /// Names a group of options, not one row.
    /// </summary>
    [ToGroup(eTemplateType.eItemCostumeOption)] public uint m_uMainItemCostumeOptionTIDRef;
    public uint m_uItemCostumeAttributeTIDRef;
    public uint m_uPromotionItemCostumeTIDRef;
    public int m_iPromotionGold;
    public int m_iPromotionChance;
    public int m_iCustomizeGold;
    public int m_iSellGold;
    public uint m_uRewardChance;
    public uint m_uMaterialRootTIDRef;
}

public sealed class ItemCostumeTemplate : BaseStandardTemplate<ItemCostumeInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eItemCostume;
}
