/*
 * Numbers the kinds of battle that BattleInfo and BattleDailyRewardInfo refer to.
 */
namespace Rules.Tables;

public enum BattleType
{
    NONE = 0,
    DUEL = 1,
    TEAM = 2,
    SYNC_DUEL = 3,
    WORLDBOSS = 4,
    MAX = 5,
}
