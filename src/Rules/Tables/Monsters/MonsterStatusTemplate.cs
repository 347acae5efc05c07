namespace Rules.Tables;

/// <summary>What a monster of a level has, before the factors of its own row.</summary>
public sealed class MonsterStatusInfo : BaseStandardContext
{
    public int m_iAttack;
    public int m_iDefence;
    public int m_iHealth;
}

public sealed class MonsterStatusTemplate : BaseStandardTemplate<MonsterStatusInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eMonsterStatus;
}
