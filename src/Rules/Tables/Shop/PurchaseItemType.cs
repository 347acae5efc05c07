/*
 * Says whether a bought thing is money or material; the numbers match RewardType.
 */
namespace Rules.Tables;

public enum PurchaseItemType
{
    NONE = 0,
    MONEY = 1,
    MATERIAL = 2,
}
