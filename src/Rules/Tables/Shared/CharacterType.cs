/*
 * Tells heroes, spirits, spirit mobs and possessions apart.
 */
namespace Rules.Tables;

public enum CharacterType
{
    NONE = 0,
    HERO = 1,
    SPIRIT = 2,
    SPIRIT_MOB = 3,
    POSSESSION = 4,
}
