/*
 * Goals of raid missions; numbers differ from HiddenMission, where DAMAGED_LIMIT is 2, not 3.
 */
namespace Rules.Tables;

public enum RaidMission
{
    NONE = 0,
    HIT_COUNT = 1,
    CLEAR_COUNT = 2,
    DAMAGED_LIMIT = 3,
    TIME_LIMIT = 4,
    ALL_CLEAR = 5,
}
