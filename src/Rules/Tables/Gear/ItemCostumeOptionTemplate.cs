/*
 * Lists options for costumes in groups: ItemCostumeInfo refers to a m_uGroupID, and
 * m_iOptionChance belongs to the single option in that group.
 */
namespace Rules.Tables;

/// <summary>An option that a costume may have.</summary>
public sealed class ItemCostumeOptionInfo : BaseStandardContext
{
    public uint m_uGroupID;
    public OptionType m_eOptionType;
    public uint m_uNameStringTIDRef;
    public int m_iOptionChance;
    public float m_fOptionGrade1stValue;
}

public sealed class ItemCostumeOptionTemplate : BaseStandardTemplate<ItemCostumeOptionInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eItemCostumeOption;
}
