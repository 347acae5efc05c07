/*
 * Sorts skills by how they are used; PATTERN_SKILL is the kind PatternSkillInfo is named for.
 */
namespace Rules.Tables;

public enum SkillType
{
    NONE = 0,
    ACTIVE_SKILL = 1,
    PASSIVE_SKILL = 2,
    STACK_SKILL = 3,
    DEFENCE_SKILL = 4,
    DODGE_SKILL = 5,
    TAG_SKILL = 6,
    MONSTER_SKILL = 7,
    PATTERN_SKILL = 8,
    BLITZ_ATTACK = 9,
}
