/*
 * Numbers the craft results that a ManufactureInfo row can name.
 */
namespace Rules.Tables;

public enum CraftResultType
{
    NONE = 0,
    ENCHANT_SUCCEED = 1,
}
