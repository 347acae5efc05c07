/*
 * Marks a tower floor as normal or special; an unset field reads NONE.
 */
namespace Rules.Tables;

public enum InfiniteTowerSubType
{
    NONE = 0,
    NORMAL = 1,
    SPECIAL = 2,
}
