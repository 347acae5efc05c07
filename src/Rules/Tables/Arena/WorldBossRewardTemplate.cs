namespace Rules.Tables;

/// <summary>What a fight against the world boss gives, by the place among those who fought, and by how far it went.</summary>
public sealed class WorldBossRewardInfo : BaseStandardContext
{
    public uint m_uGroupID;
    public int m_iClearRank;
    public uint m_uPhase1RewardStorageTIDRef;
    public int m_iPhase1RewardCount;
    public uint m_uPhase2RewardStorageTIDRef;
    public int m_iPhase2RewardCount;
    public uint m_uPhase3RewardInfoTGIDRef;
    public int m_iPhase3RewardCount;
    [Drawn] public int m_iPhase3FirstRandomRewardTGIDRef;
    [Drawn] public int m_iPhase3SecondRandomRewardTGIDRef;
    public uint m_uPhase3SpecialRewardInfoTGIDRef;
    public int m_iPhase3SpecialRewardCount;
    [Drawn] public int m_iPhase3SpecialRandomRewardTGIDRef;
}

public sealed class WorldBossRewardTemplate : BaseStandardTemplate<WorldBossRewardInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eWorldBossReward;
}
