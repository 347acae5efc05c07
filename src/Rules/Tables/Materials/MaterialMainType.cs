/*
 * Numbers the main kinds of material that StorageInfo rows carry.
 */
namespace Rules.Tables;

public enum MaterialMainType
{
    NONE = 0,
    COMMON = 1,
    MANUFACTURE = 2,
    ENCHANT = 3,
    SKILL = 4,
    RANDOM_BOX = 5,
    CORE_ENCHANT = 6,
    SELL = 7,
    EVENT_MONEY = 8,
}
