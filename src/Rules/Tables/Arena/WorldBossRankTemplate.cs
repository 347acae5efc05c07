/*
 * Defines the rewards by rank for the world boss, where the meaning of the reward id changes from
 * row to row with the kind beside it.
 */
namespace Rules.Tables;

/// <summary>What a place in the week's list of the world boss gives.</summary>
public sealed class WorldBossRankInfo : BaseStandardContext
{
    public string m_szName = "";
    public uint m_uNameStringTIDRef;
    public ContentType m_eContents;
    public RangeType m_eRangeType;
    public int m_iRankMin;
    public int m_iRankMax;
    public RewardType m_eRewardType;
    /// <summary>
    /// Reference.Of answers null here, so a reader takes m_eRewardType from the same row and asks
    /// Reference.OfKind: MATERIAL gives a row of eStorage, SOULSTONE one of eSoulStone. A kind
    /// missing there gives null.
    /// </summary>
    [By(nameof(m_eRewardType))] public uint m_uRewardTIDRef;
    public int m_iRewardValue;
}

public sealed class WorldBossRankTemplate : BaseStandardTemplate<WorldBossRankInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eWorldBossRank;
}
