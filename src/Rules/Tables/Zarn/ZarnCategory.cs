/*
 * Parts of Zarn from zero; MAX is their count, not a part.
 */
namespace Rules.Tables;

public enum ZarnCategory
{
    FIRST = 0,
    SECOND = 1,
    THIRD = 2,
    MAX = 3,
}
