/*
 * Says which kind of experience an EnchantMaterialInfo gives; 0 is none.
 */
namespace Rules.Tables;

public enum ExpType
{
    NONE = 0,
    LEVEL = 1,
    ENCHANT = 2,
    WEAPON_PROMOTION = 3,
    ARMOR_PROMOTION = 4,
    ACCESSORY_PROMOTION = 5,
}
