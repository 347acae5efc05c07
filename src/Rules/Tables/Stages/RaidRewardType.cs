/*
 * Decides how the reward id of a RaidMissionInfo is read.
 */
namespace Rules.Tables;

public enum RaidRewardType
{
    NONE = 0,
    STORAGE = 1,
    MONEY = 2,
}
