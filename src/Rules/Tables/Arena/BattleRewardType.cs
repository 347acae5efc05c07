/*
 * Tells daily from league rewards in the rows of BattleDailyRewardInfo.
 */
namespace Rules.Tables;

public enum BattleRewardType
{
    NONE = 0,
    DAILY = 1,
    LEAGUE = 2,
    MAX = 3,
}
