/*
 * Tells main calendars from those of events.
 */
namespace Rules.Tables;

public enum AttendanceType
{
    NONE = 0,
    MAIN = 1,
    EVENT = 2,
}
