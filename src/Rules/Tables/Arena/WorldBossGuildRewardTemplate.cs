namespace Rules.Tables;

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
