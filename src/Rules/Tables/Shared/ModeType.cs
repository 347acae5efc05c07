/*
 * Numbers the modes of play; ZARN is 7 here but 2 in ContentType.
 */
namespace Rules.Tables;

public enum ModeType
{
    NONE = 0,
    STORY = 1,
    HIDDEN = 2,
    OFFENCE = 3,
    DEFENCE = 4,
    KILL = 5,
    SURVIVAL = 6,
    ZARN = 7,
    ZARN_HELL = 8,
    TUTORIAL = 9,
    TIMEATTACK = 10,
}
