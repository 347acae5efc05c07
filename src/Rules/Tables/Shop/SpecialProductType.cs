/*
 * Tells monthly cash and gold products from those for character and master levels.
 */
namespace Rules.Tables;

public enum SpecialProductType
{
    NONE = 0,
    MONTHLY_CASH = 1,
    MONTHLY_GOLD = 2,
    GROWTH_CHARACTER_LEVEL = 3,
    GROWTH_MASTER_LEVEL = 4,
}
