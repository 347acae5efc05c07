/*
 * Ranks cores; both ItemCoreInfo and ItemCoreEnchantInfo have a column of it.
 */
namespace Rules.Tables;

public enum CoreType
{
    NONE = 0,
    NORMAL = 1,
    RARE = 2,
    EPIC = 3,
}
