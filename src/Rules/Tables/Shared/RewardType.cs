/*
 * Says what a reward is, and so how the id beside it is read.
 */
namespace Rules.Tables;

public enum RewardType
{
    NONE = 0,
    MONEY = 1,
    MATERIAL = 2,
    ITEMEQUIP = 3,
    ITEMCOSTUME = 4,
    ITEMRUNE = 5,
    ITEMCORE = 6,
    SOULSTONE = 7,
    SPECIAL_SHOP = 8,
    POST = 9,
    ATTENDANCE_REWARD = 10,
}
