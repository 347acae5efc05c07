/*
 * Says for which kind of gear an ItemCoreInfo row is meant.
 */
namespace Rules.Tables;

public enum CoreSlotType
{
    NONE = 0,
    WEAPON = 1,
    ARMOR = 2,
    ACCESSORY = 3,
}
