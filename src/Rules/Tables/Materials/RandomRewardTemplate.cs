namespace Rules.Tables;

/// <summary>One of the things that boxes, draws and stages may hold. Only the server reads these.</summary>
public sealed class RandomRewardInfo : BaseStandardContext
{
    public uint m_uGroupID;
    /// <summary>How often it comes, beside the others of its group.</summary>
    public int m_iChance;
    public RewardType m_eRewardType;
    [By(nameof(m_eRewardType))] public uint m_uRewardTIDRef;
    public int m_iValueMin;
    public int m_iValueMax;
}

/// <summary>What chance gives. The game itself knows the groups by their ids alone, and has no place for this table.</summary>
public sealed class RandomRewardTemplate : BaseStandardTemplate<RandomRewardInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eMax;
}
