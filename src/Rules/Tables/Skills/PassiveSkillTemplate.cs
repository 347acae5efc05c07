/*
 * Holds passive skills, a row for each level, with the option it raises, by how much, and the gold
 * it takes. PassiveSkillTemplate binds the rows to ePassiveSkill.
 */
namespace Rules.Tables;

/// <summary>A level of a passive skill.</summary>
public sealed class PassiveSkillInfo : BaseStandardContext
{
    public uint m_uNameStringTIDRef;
    public uint m_uDescStringTIDRef;
    public string m_szSkillIcon = "";
    public PassiveType m_ePassiveType;
    public PassiveSubType m_ePassiveSubType;
    public int m_iMasterLevel;
    public OptionType m_eOption;
    public int m_iSkillLv;
    public int m_iLevelMax;
    /// <summary>
    /// Means nothing without m_eOption, which says what is raised.
    /// </summary>
    public float m_fOptionValue;
    public int m_iConsumeGold;
}

public sealed class PassiveSkillTemplate : BaseStandardTemplate<PassiveSkillInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.ePassiveSkill;
}
