/*
 * Says what a product gives, and so how its m_uProductID is read.
 */
namespace Rules.Tables;

public enum ShopProductType
{
    NONE = 0,
    PACKAGE = 1,
    MONEY = 2,
    MATERIAL = 3,
    MONTHLY = 4,
    CHARACTER_LEVEL = 5,
    MASTER_LEVEL = 6,
}
