/*
 * Sorts conditions by use; MAX is one past the last use, EXPLORE.
 */
namespace Rules.Tables;

public enum UseType
{
    NONE = 0,
    BUFF = 1,
    DEBUFF = 2,
    DOT_BUFF = 3,
    DOT_DEBUFF = 4,
    EXPLORE = 5,
    MAX = 6,
}
