namespace Rules.Tables;

/// <summary>Gold for each member of a guild that has hurt the world boss so much together.</summary>
public sealed class WorldBossGuildRewardInfo : BaseStandardContext
{
    public uint m_uNameStringTIDRef;
    public ContentType m_eContents;
    public int m_iNeedValue;
    public int m_iGold;
}

public sealed class WorldBossGuildRewardTemplate : BaseStandardTemplate<WorldBossGuildRewardInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eWorldBossGuildReward;
}
