/*
 * Names the shapes of a hit area that SkillInfo measures out.
 */
namespace Rules.Tables;

public enum GridType
{
    NONE = 0,
    SECTOR = 1,
    CIRCLE = 2,
    QUAD = 3,
}
