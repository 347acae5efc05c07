/*
 * Holds rage skills by level: when they open, whether and for how much cash they are bought, and
 * what enchanting takes. PatternSkillTemplate binds the rows to ePatternSkill.
 */
namespace Rules.Tables;

/// <summary>A level of a rage skill.</summary>
public sealed class PatternSkillInfo : BaseStandardContext
{
    public uint m_uGroupID;
    public uint m_uGradeStringTIDRef;
    public uint m_uNameStringTIDRef;
    public string m_szIcon = "";
    public uint m_uDescStringTIDRef;
    public int m_iOpenLv;
    public GradeType m_eGrade;
    /// <summary>
    /// Points at a row of SkillTemplate, not of this table as the name suggests.
    /// </summary>
    [To(eTemplateType.eSkill)] public uint m_uPatternSkillTIDRef;
    public bool m_bisBuy;
    public int m_iCashForBuy;
    public int m_iEnchantLevel;
    public uint m_uEnchantStorageTIDRef;
    public int m_iEnchantMaterialValue;
    public int m_iEnchantGold;
    public string m_szPreview = "";
}

public sealed class PatternSkillTemplate : BaseStandardTemplate<PatternSkillInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.ePatternSkill;
}
