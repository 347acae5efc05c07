/*
 * Numbers the places for skills; PCInfo uses them as keys from a place to a skill id.
 */
namespace Rules.Tables;

public enum PCSkillSet
{
    NONE = 0,
    SKILL1_BASIC = 1,
    SKILL1_LINK1 = 2,
    SKILL1_LINK2 = 3,
    SKILL2_BASIC = 4,
    SKILL2_LINK1 = 5,
    SKILL2_LINK2 = 6,
    UNIQUE_BASIC = 7,
    UNIQUE_LINK = 8,
    DODGE = 9,
    DEFENCE = 10,
    TAG = 11,
    BLITZ_ATTACK = 12,
    PATTERN_SKILL_1 = 13,
    PATTERN_SKILL_2 = 14,
}
