/*
 * Tells apart the reminders of LocalPushInfo; a field left unset reads as NONE.
 */
namespace Rules.Tables;

public enum LocalPushType
{
    NONE = 0,
    ATTENDANCE = 1,
    SET_TIME = 2,
    INDUCE_CONNECTION_NEWBIE = 3,
    INDUCE_CONNECTION_CASH = 4,
    INDUCE_CONNECTION_GOLD = 5,
    FLLOWER_REQUEST_COMPLETE = 6,
}
