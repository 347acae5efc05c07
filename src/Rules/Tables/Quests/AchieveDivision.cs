/*
 * Numbers the divisions under which AchieveInfo rows are sorted.
 */
namespace Rules.Tables;

public enum AchieveDivision
{
    NONE = 0,
    COMBAT = 1,
    EQUIPMENT = 2,
    GROWTH = 3,
    RESOURCES = 4,
    SOCIAL = 5,
}
