/*
 * Says what the terms count: days, character levels, master levels or seconds.
 */
namespace Rules.Tables;

public enum TermsGetType
{
    NONE = 0,
    DAILY = 1,
    CHARACTER_LEVEL = 2,
    MASTER_LEVEL = 3,
    SECOND = 4,
}
