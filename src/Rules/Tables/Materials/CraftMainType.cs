/*
 * Numbers the main kinds of craft that ManufactureInfo rows carry.
 */
namespace Rules.Tables;

public enum CraftMainType
{
    NONE = 0,
    WEAPON = 1,
    ARMOR = 2,
    ACCESSORY = 3,
    ETC = 4,
    EVENT = 5,
}
