/*
 * Numbers the tabs of the shop; the monthly and level tabs carry a number in their names.
 */
namespace Rules.Tables;

public enum ShopTapType
{
    NONE = 0,
    PACKAGE_TAP = 1,
    CASH_TAP = 2,
    GOLD_TAP = 3,
    STAMINA_TAP = 4,
    GENERAL_TAP = 5,
    HONOR_TAP = 6,
    MILEAGE_TAP = 7,
    MONTHLY_01_TAP = 8,
    MONTHLY_02_TAP = 9,
    CHARACTER_LEVEL_01_TAP = 10,
    MASTER_LEVEL_01_TAP = 11,
}
