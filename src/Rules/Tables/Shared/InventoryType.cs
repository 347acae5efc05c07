/*
 * Numbers the kinds of inventory; cores and core materials have separate values, 6 and 11.
 */
namespace Rules.Tables;

public enum InventoryType
{
    NONE = 0,
    WEAPON = 1,
    ARMOR = 2,
    ACCESSORY = 3,
    RUNE = 4,
    RUNE_PAGE = 5,
    CORE = 6,
    CONSUME = 7,
    MATERIAL = 8,
    COS_WEAPON = 9,
    COS_ARMOR = 10,
    CORE_MATERIAL = 11,
}
