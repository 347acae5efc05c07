/*
 * Tells normal, set and unique items apart.
 */
namespace Rules.Tables;

public enum ItemAttribute
{
    NONE = 0,
    NORMAL = 1,
    SET = 2,
    UNIQUE = 3,
}
