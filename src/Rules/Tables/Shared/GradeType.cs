/*
 * Ranks grades from normal to ancient, so a higher number is a better grade.
 */
namespace Rules.Tables;

public enum GradeType
{
    NONE = 0,
    GRADE_NORMAL = 1,
    GRADE_MAGIC = 2,
    GRADE_RARE = 3,
    GRADE_HERO = 4,
    GRADE_LEGENDARY = 5,
    GRADE_ANCIENT = 6,
}
