/*
 * Numbers the places for gear: 1 to 9 for common gear, 10 to 14 for costumes, 15 to 17 for runes,
 * 18 for a follower.
 */
namespace Rules.Tables;

public enum ItemEquipSlotType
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
    TITLE = 9,
    COSTUME_WEAPON = 10,
    COSTUME_HELMET = 11,
    COSTUME_ARMOR = 12,
    COSTUME_GLOVES = 13,
    COSTUME_SHOES = 14,
    RUNE_YELLOW = 15,
    RUNE_BLUE = 16,
    RUNE_RED = 17,
    FOLLOWER = 18,
}
