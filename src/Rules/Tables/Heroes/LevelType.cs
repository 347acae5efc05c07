/*
 * Separates character from master levels; PCLevelTemplate keeps a list for each.
 */
namespace Rules.Tables;

public enum LevelType
{
    NONE = 0,
    CHARACTER = 1,
    MASTER = 2,
}
