namespace Rules.Tables;

/// <summary>A monster that joins the others of a Zarn stage now and then.</summary>
public sealed class SpecialMonsterInfo : BaseStandardContext
{
    public uint m_uGroupID;
    public int m_iGroupChance;
    public uint m_uSpawnStringTIDRef;
    public uint m_uMonsterResourceTIDRef;
    public int m_iSpawnMin;
    public int m_iSpawnMax;
    public int m_iRewardChance;
    public int m_iGoldMin;
    public int m_iGoldMax;
    [Drawn] public uint m_uRandomRewardTGIDRef;
}

public sealed class SpecialMonsterTemplate : BaseStandardTemplate<SpecialMonsterInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eSpecialMonster;
}
