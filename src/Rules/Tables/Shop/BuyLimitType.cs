/*
 * Says over what span, or by what rule, a buying limit counts.
 */
namespace Rules.Tables;

public enum BuyLimitType
{
    NONE = 0,
    DAILY = 1,
    WEEKLY = 2,
    MONTHLY = 3,
    ETERNITY = 4,
    NOT_DUPLICATION = 5,
}
