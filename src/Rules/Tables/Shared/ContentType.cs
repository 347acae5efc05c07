/*
 * Numbers the contents differently from ePreLoadContentsType: ZARN is 2 here, 4 there.
 */
namespace Rules.Tables;

public enum ContentType
{
    NONE = 0,
    SCENARIO = 1,
    ZARN = 2,
    RAID = 3,
    DAILY = 4,
    BATTLE = 5,
    WORLDBOSS = 6,
    TUTORIAL = 7,
    INFINITE_TOWER = 8,
    REVERSE_STORY = 9,
}
