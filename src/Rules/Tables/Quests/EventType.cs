/*
 * Numbers the event kinds; attendance values repeat the number in their names.
 */
namespace Rules.Tables;

public enum EventType
{
    NONE = 0,
    POINT_EXCHANGE = 1,
    ATTENDANCE_7 = 7,
    ATTENDANCE_14 = 14,
    ATTENDANCE_21 = 21,
    JOURNEY_EVENT = 101,
    PLAY_EVENT = 102,
}
