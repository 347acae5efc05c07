/*
 * Says whether a buying limit counts per hero or per account.
 */
namespace Rules.Tables;

public enum BuyLimitApply
{
    NONE = 0,
    HERO = 1,
    ACCOUNT = 2,
}
