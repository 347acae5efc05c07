/*
 * Tells normal, comeback, newbie and event calendars apart.
 */
namespace Rules.Tables;

public enum AttendanceSubType
{
    NONE = 0,
    NORMAL = 1,
    COMEBACK = 2,
    NEWBIE = 3,
    EVENT = 4,
}
