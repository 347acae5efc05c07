/*
 * Says whether a subscription belongs to a hero or to the account.
 */
namespace Rules.Tables;

public enum SubscriptionType
{
    NONE = 0,
    HERO = 1,
    ACCOUNT = 2,
}
