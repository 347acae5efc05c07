/*
 * Holds the rows of daily battle rewards as plain fields, while the template class names their
 * table, eBattleDailyReward, and leaves all other work to its generic base class.
 */
namespace Rules.Tables;

/// <summary>What so many matches a day give at a rank.</summary>
public sealed class BattleDailyRewardInfo : BaseStandardContext
{
    public uint m_uGroupID;
    public BattleType m_eBattleType;
    public uint m_uNextBattleDailyRewardTIDRef;
    public RankGrade m_eRankGrade;
    public BattleRewardType m_eBattleRewardType;
    public int m_iPlayValue;
    public int m_iGold;
    public int m_iHonorPoint;
    public int m_iCashBonus;
}

public sealed class BattleDailyRewardTemplate : BaseStandardTemplate<BattleDailyRewardInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eBattleDailyReward;
}
