/*
 * Difficulty of a raid row, from NORMAL up to MASTER.
 */
namespace Rules.Tables;

public enum RaidLevel
{
    NONE = 0,
    NORMAL = 1,
    EXPERT = 2,
    MASTER = 3,
}
