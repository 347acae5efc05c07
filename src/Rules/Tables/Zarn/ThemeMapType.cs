/*
 * Lands shared by chapters, Zarn maps, spawn plans and Zarn monsters.
 */
namespace Rules.Tables;

public enum ThemeMapType
{
    NONE = 0,
    THEME_MAP_DESERT = 1,
    THEME_MAP_FLAME = 2,
    THEME_MAP_PIRATE = 3,
    THEME_MAP_DARKNESS = 4,
    THEME_MAP_LIGHT = 5,
}
