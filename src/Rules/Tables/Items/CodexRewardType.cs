/*
 * Names the kinds of codex rewards; unset fields read as NONE.
 */
namespace Rules.Tables;

public enum CodexRewardType
{
    NONE = 0,
    TITLE = 1,
    GOLD = 2,
    CASH_BONUS = 3,
}
