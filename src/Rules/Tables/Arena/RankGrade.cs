/*
 * Orders the rank grades by rising number; RankInfo's grade columns hold these names as text, so
 * renaming breaks them.
 */
namespace Rules.Tables;

public enum RankGrade
{
    NONE = 0,
    BRONZE = 1,
    SILVER = 2,
    GOLD = 3,
    PLATINUM = 4,
    DIAMOND = 5,
    CRYSTAL = 6,
    MASTER = 7,
    LEGEND = 8,
    MAX = 9,
}
