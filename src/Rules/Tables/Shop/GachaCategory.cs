/*
 * Groups wishes by what they bring; names and numbers match GachaPoint.
 */
namespace Rules.Tables;

public enum GachaCategory
{
    NONE = 0,
    EQUIP = 1,
    COSTUME = 2,
    SOUL_STONE_AND_MATERIAL = 3,
}
