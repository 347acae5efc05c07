/*
 * Kinds of hidden goal that a ReverseStoryInfo row pairs with m_iHiddenMissionValue.
 */
namespace Rules.Tables;

public enum HiddenMission
{
    NONE = 0,
    HIT_COUNT = 1,
    DAMAGED_LIMIT = 2,
    TIME_LIMIT = 3,
    HIT_COMBO = 4,
}
