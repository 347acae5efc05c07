/*
 * Describes sets of costumes: up to five kinds of piece that make up a set, then four blocks of
 * columns for what the set gives. A block begins with a number of pieces and goes on with an
 * option, references and a skill upgrade. ItemCostumeInfo names its set with
 * m_uItemCostumeAttributeTIDRef.
 */
namespace Rules.Tables;

/// <summary>A set of costumes, and what wearing so many of its pieces gives.</summary>
public sealed class ItemCostumeAttributeInfo : BaseStandardContext
{
    public GradeType m_eGradeType;
    public ItemAttribute m_eItemAttribute;
    public uint m_uNameStringTIDRef;
    public ItemType m_eSetGroup1;
    public ItemType m_eSetGroup2;
    public ItemType m_eSetGroup3;
    public ItemType m_eSetGroup4;
    public ItemType m_eSetGroup5;
    /// <summary>
    /// Columns with the same last digit form a block: m_iNeedNum1 is the number of pieces for
    /// m_eOptionType1, m_fOptionValue1 and the others up to m_iSkillUpgradeValue1. Code that takes
    /// a value must take the rest from the same block.
    /// </summary>
    public int m_iNeedNum1;
    public uint m_uStringTiDRef1;
    public OptionType m_eOptionType1;
    public float m_fOptionValue1;
    public uint m_uTermsOptionTIDRef1;
    public uint m_uConditionTIDRef1;
    public uint m_uSkillTIDRef1;
    public int m_iSkillUpgradeType1;
    public int m_iSkillUpgradeValue1;
    public int m_iNeedNum2;
    public uint m_uStringTiDRef2;
    public OptionType m_eOptionType2;
    public float m_fOptionValue2;
    public uint m_uTermsOptionTIDRef2;
    public uint m_uConditionTIDRef2;
    public uint m_uSkillTIDRef2;
    public int m_iSkillUpgradeType2;
    public int m_iSkillUpgradeValue2;
    public int m_iNeedNum3;
    public uint m_uStringTiDRef3;
    public OptionType m_eOptionType3;
    public float m_fOptionValue3;
    public uint m_uTermsOptionTIDRef3;
    public uint m_uConditionTIDRef3;
    public uint m_uSkillTIDRef3;
    public int m_iSkillUpgradeType3;
    public int m_iSkillUpgradeValue3;
    public int m_iNeedNum4;
    public uint m_uStringTiDRef4;
    public OptionType m_eOptionType4;
    public float m_fOptionValue4;
    public uint m_uTermsOptionTIDRef4;
    public uint m_uConditionTIDRef4;
    public uint m_uSkillTIDRef4;
    public int m_iSkillUpgradeType4;
    public int m_iSkillUpgradeValue4;
}

public sealed class ItemCostumeAttributeTemplate : BaseStandardTemplate<ItemCostumeAttributeInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eItemCostumeAttribute;
}
