/*
 * Numbers the finer craft kinds that ManufactureInfo holds beside CraftMainType, under different
 * numbers: ARMOR is 3 here, 2 there.
 */
namespace Rules.Tables;

public enum CraftSubType
{
    NONE = 0,
    WEAPON = 1,
    HELMET = 2,
    ARMOR = 3,
    GLOVES = 4,
    SHOES = 5,
    PENDANT = 6,
    RING = 7,
    DECO = 8,
    MATERIAL = 9,
    DESIGN = 10,
    CONSUME = 11,
    SKILLBOOK = 12,
    EVENT = 13,
}
