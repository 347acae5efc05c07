/*
 * Numbers the play types that an AchieveInfo row can have.
 */
namespace Rules.Tables;

public enum AchievePlayType
{
    NONE = 0,
    COMPLETE = 1,
    SPECIFIC = 2,
}
