/*
 * Says how a product is paid for; GOLD is 3 here but 4 in MoneyType.
 */
namespace Rules.Tables;

public enum PurchasePriceType
{
    NONE = 0,
    INAPP = 1,
    CASH = 2,
    GOLD = 3,
    MILEAGE = 4,
    HONOR_POINT = 5,
    EVENT_MONEY = 6,
    AUTO_PURCHASE = 7,
}
