/*
 * Numbers how an event resets: not at all, or daily.
 */
namespace Rules.Tables;

public enum EventResetType
{
    NONE = 0,
    DAILY_RESET = 1,
}
