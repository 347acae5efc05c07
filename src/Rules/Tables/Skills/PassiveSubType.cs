/*
 * Tells base passives from two master kinds; MASTER1 is 2, not 1.
 */
namespace Rules.Tables;

public enum PassiveSubType
{
    NONE = 0,
    BASE = 1,
    MASTER1 = 2,
    MASTER2 = 3,
}
