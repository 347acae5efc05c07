/*
 * Difficulty of Zarn, shared by chapters, spawn plans and star rewards.
 */
namespace Rules.Tables;

public enum ZarnLevel
{
    NONE = 0,
    NORMAL = 1,
    EXPERT = 2,
    MASTER = 3,
}
