/*
 * Sorts missions into daily, weekly, monthly and guild ones.
 */
namespace Rules.Tables;

public enum QuestDivision
{
    NONE = 0,
    DAILY = 1,
    WEEKLY = 2,
    MONTHLY = 3,
    GUILD = 4,
}
