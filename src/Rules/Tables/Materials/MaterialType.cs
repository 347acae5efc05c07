/*
 * Numbers the material types, from NONE at 0 to AWAKE_TRANSFER_COSTUME at 8.
 */
namespace Rules.Tables;

public enum MaterialType
{
    NONE = 0,
    ENCHANT = 1,
    PROMOTION_WEAPON = 2,
    PROMOTION_ARMOR = 3,
    PROMOTION_ACCESSORY = 4,
    LEARN_SKILL = 5,
    MAKING = 6,
    FREE_OPTION = 7,
    AWAKE_TRANSFER_COSTUME = 8,
}
