/*
 * Says what a mail brings or where it comes from; MONEY is 3 here but 1 in RewardType.
 */
namespace Rules.Tables;

public enum MailType
{
    NONE = 0,
    ATTENDANCE_REWARD = 1,
    SHOP_PRODUCT = 2,
    MONEY = 3,
    MATERIAL = 4,
    SPECIAL_PRODUCT = 5,
    ITEM_EQUIP = 6,
    ITEM_COSTUME = 7,
    ITEM_CORE = 8,
    ITEM_SOUL_STONE = 9,
    REWARD_PUSH = 10,
    CONTENT_PLAY_EVENT = 11,
    JOURNEY_EVENT = 12,
}
