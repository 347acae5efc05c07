/*
 * Tells the general, special and event shops apart.
 */
namespace Rules.Tables;

public enum ShopType
{
    NONE = 0,
    GENERAL_SHOP = 1,
    SPECIAL_SHOP = 2,
    EVENT_SHOP = 3,
}
