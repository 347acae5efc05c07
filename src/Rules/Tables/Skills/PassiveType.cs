/*
 * Splits passive skills into attack and defence.
 */
namespace Rules.Tables;

public enum PassiveType
{
    NONE = 0,
    ATTACK = 1,
    DEFENCE = 2,
}
