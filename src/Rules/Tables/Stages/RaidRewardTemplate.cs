/*
 * Holds what raids give: a soul stone by chance, in a number between two bounds, and a drawn
 * reward with four counts.
 */
namespace Rules.Tables;

/// <summary>What a raid gives.</summary>
public sealed class RaidRewardInfo : BaseStandardContext
{
    public int m_iSoulStoneChance;
    public uint m_uSoulStoneTIDRef;
    /// <summary>
    /// Lower bound of the number of soul stones; keep it no higher than m_iSoulStoneMax, or the
    /// range is empty.
    /// </summary>
    public int m_iSoulStoneMin;
    public int m_iSoulStoneMax;
    [Drawn] public uint m_uRandomRewardTGIDRef;
    public uint m_uRewardCount1;
    public uint m_uRewardCount2;
    public uint m_uRewardCount3;
    public uint m_uRewardCount4;
}

public sealed class RaidRewardTemplate : BaseStandardTemplate<RaidRewardInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eRaidReward;
}
