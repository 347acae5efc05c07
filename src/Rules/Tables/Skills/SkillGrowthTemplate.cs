namespace Rules.Tables;

/// <summary>What a level of a skill costs and adds.</summary>
public sealed class SkillGrowthInfo : BaseStandardContext
{
    public uint m_uSkillTIDRef;
    public int m_iSkillLv;
    public int m_iConsumeSkillPoint;
    public float m_fAddDamage;
    public uint m_uActiveOptionTIDRef1;
    public uint m_uActiveOptionTIDRef2;
    /// <summary>At the last level, the skill that can be learned instead of this one.</summary>
    public uint m_uNextSkillTIDRef;
}

public sealed class SkillGrowthTemplate : BaseStandardTemplate<SkillGrowthInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eSkillGrowth;
}
