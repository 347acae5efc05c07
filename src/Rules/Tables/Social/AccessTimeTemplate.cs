namespace Rules.Tables;

/// <summary>What staying in the game for so long gives.</summary>
public sealed class AccessTimeInfo : BaseStandardContext
{
    public int m_iTime;
    public RewardType m_eTimeRewardType;
    [By(nameof(m_eTimeRewardType))] public uint m_uTimeRewardTIDRef;
    public int m_iTimeRewardValue;
}

public sealed class AccessTimeTemplate : BaseStandardTemplate<AccessTimeInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eAccessTime;
}
