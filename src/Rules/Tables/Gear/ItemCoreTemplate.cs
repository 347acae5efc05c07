/*
 * Describes the cores themselves: their kind, the gear and character they are for, their options
 * and their sale. The options are in ItemCoreOptionTemplate, and their levels one table further,
 * in ItemCoreEnchantTemplate.
 */
namespace Rules.Tables;

/// <summary>A core.</summary>
public sealed class ItemCoreInfo : BaseStandardContext
{
    public string m_szName = "";
    public uint m_uNameStringTIDRef;
    public string m_szIcon = "";
    public InventoryType m_eMainClass;
    public CoreType m_eCoreType;
    public CoreSlotType m_eCoreSlotType;
    public CharacterConstant m_eCharacter;
    /// <summary>
    /// Each of the three names a group of options, matched with m_uGroupID there, not a row.
    /// </summary>
    [ToGroup(eTemplateType.eItemCoreOption)] public uint m_uCoreOptionTIDRef1;
    [ToGroup(eTemplateType.eItemCoreOption)] public uint m_uCoreOptionTIDRef2;
    [ToGroup(eTemplateType.eItemCoreOption)] public uint m_uCoreOptionTIDRef3;
    // At 1, each of these forbids what it names.
    public int m_iisEnchantBool;
    public int m_iisSellBool;
    public int m_iSellGold;
    public uint m_uRewardChance;
}

public sealed class ItemCoreTemplate : BaseStandardTemplate<ItemCoreInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eItemCore;
}
