/*
 * Tells the general, high rank and friend rankings apart.
 */
namespace Rules.Tables;

public enum RankingType
{
    NONE = 0,
    RANK_RANKING = 1,
    HIGH_RANK_RANKING = 2,
    FRIEND_RANKING = 3,
}
