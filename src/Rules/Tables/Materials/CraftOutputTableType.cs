/*
 * Numbers the output kinds that ManufactureInfo pairs with its output reference id.
 */
namespace Rules.Tables;

public enum CraftOutputTableType
{
    NONE = 0,
    ITEMEQUIP = 1,
    COMMONMATERIAL = 2,
    MANUFACTUREMATERIAL = 3,
    ENCHANTMATERIAL = 4,
    COREENCHANTMATERIAL = 5,
    SKILLMATERIAL = 6,
    RANDOM_BOX = 7,
}
