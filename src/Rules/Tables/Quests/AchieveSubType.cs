/*
 * Numbers three Zarn kinds for achievements, with NONE at 0.
 */
namespace Rules.Tables;

public enum AchieveSubType
{
    NONE = 0,
    ZARN_OF_ILLUSIONS = 1,
    ZARN_OF_ETERNITY = 2,
    ZARN_OF_CHAOS = 3,
}
