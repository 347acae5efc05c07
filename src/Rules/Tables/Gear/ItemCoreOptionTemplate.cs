/*
 * Describes the options for cores, with a chance and a range of values at each of five grades.
 * ItemCoreInfo doesn't point to a single row but to a group, the rows that share m_uGroupID.
 */
namespace Rules.Tables;

/// <summary>An option that a core may have, with its range at each grade from D (5th) to S (1st).</summary>
public sealed class ItemCoreOptionInfo : BaseStandardContext
{
    public uint m_uGroupID;
    /// <summary>
    /// Leads to one row, not to a group.
    /// </summary>
    [To(eTemplateType.eItemCoreEnchant)] public uint m_uCoreEnchantTIDRef;
    public uint m_uCoreOptionStringTIDRef;
    public int m_iCoreChoiceChance;
    public uint m_uOptionSkillTIDRef;
    public GrowthOption m_eOption;
    public int m_iOptionGradeChance5th;
    public int m_iOptionGradeChance4th;
    public int m_iOptionGradeChance3rd;
    public int m_iOptionGradeChance2nd;
    public int m_iOptionGradeChance1st;
    /// <summary>
    /// Min and Max of the same grade belong together, and so does the chance above with that
    /// ending: 5th is grade D.
    /// </summary>
    public float m_fOption5thMin;
    public float m_fOption5thMax;
    public float m_fOption4thMin;
    public float m_fOption4thMax;
    public float m_fOption3rdMin;
    public float m_fOption3rdMax;
    public float m_fOption2ndMin;
    public float m_fOption2ndMax;
    public float m_fOption1stMin;
    public float m_fOption1stMax;
}

public sealed class ItemCoreOptionTemplate : BaseStandardTemplate<ItemCoreOptionInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eItemCoreOption;
}
