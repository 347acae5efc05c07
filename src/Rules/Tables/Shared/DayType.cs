/*
 * Counts Monday as 1 and Sunday as 7, unlike System.DayOfWeek, where Sunday is 0.
 */
namespace Rules.Tables;

public enum DayType
{
    NONE = 0,
    MONDAY = 1,
    TUESDAY = 2,
    WEDNESDAY = 3,
    THURSDAY = 4,
    FRIDAY = 5,
    SATURDAY = 6,
    SUNDAY = 7,
    ALLDAY = 8,
}
