/*
 * Tells whether a raid is selected, random or hidden.
 */
namespace Rules.Tables;

public enum RaidType
{
    NONE = 0,
    SELECT = 1,
    RANDOM = 2,
    HIDDEN = 3,
}
