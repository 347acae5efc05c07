/*
 * Lists the kinds of range; WorldBossRankInfo picks one per row for its m_iRankMin and m_iRankMax.
 */
namespace Rules.Tables;

public enum RangeType
{
    NONE = 0,
    RANK_FIX = 1,
    RANK_PER = 2,
    PLAY_SCORE = 3,
}
