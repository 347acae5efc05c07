/*
 * Names the kinds of wishing points; names and numbers match GachaCategory.
 */
namespace Rules.Tables;

public enum GachaPoint
{
    NONE = 0,
    EQUIP = 1,
    COSTUME = 2,
    SOUL_STONE_AND_MATERIAL = 3,
}
