/*
 * Orders a basic skill and its links; LINK_1ST is 2, not 1.
 */
namespace Rules.Tables;

public enum SkillSequence
{
    NONE = 0,
    BASIC = 1,
    LINK_1ST = 2,
    LINK_2ND = 3,
}
