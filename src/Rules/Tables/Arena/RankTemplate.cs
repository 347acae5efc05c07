/*
 * Defines the table of league ranks, in which each row links to its neighbours by id. The fields
 * of RankInfo are the file's columns, m_uID first and then in the order written here, so moving a
 * field means changing the file as well.
 */
namespace Rules.Tables;

/// <summary>A rank of a league, with what it pays each week.</summary>
public sealed class RankInfo : BaseStandardContext
{
    public string m_szName = "";
    public string m_szIcon = "";
    public uint m_uNameStringTIDRef;
    public RankGrade m_eViewRankGrade;
    public RankGrade m_eRankGrade;
    public int m_iTier;
    public BattleType m_eBattleType;
    /// <summary>
    /// Points back into this same table: Reference.Of cuts off "TIDRef", finds "Rank" at the end
    /// and answers eRank. An id of 0 names no row.
    /// </summary>
    public uint m_uPreviousRankTIDRef;
    public uint m_uNextRankTIDRef;
    public int m_iStandardPoint;
    public int m_iWeeklyPlayCount;
    public uint m_uWeeklyPenaltyRankTIDRef;
    public string m_szBattleDailyRewardIcon = "";
    public uint m_uBattleDailyRewardTIDRef;
    public int m_iRankPointMin;
    public int m_iRankPointMax;
    public int m_iRankMin;
    public int m_iRankMax;
    public int m_iGold;
    public int m_iHonorPoint;
    public int m_iCashBonus;
}

/// <summary>
/// FileName is the name of the class, so the rows come from "Template/RankTemplate"; renaming the
/// class changes the file it asks for.
/// </summary>
public sealed class RankTemplate : BaseStandardTemplate<RankInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eRank;
}
