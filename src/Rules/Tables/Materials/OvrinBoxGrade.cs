/*
 * Numbers the grades that an OvrinBoxInfo row can have.
 */
namespace Rules.Tables;

public enum OvrinBoxGrade
{
    NONE = 0,
    OLD = 1,
    BASIC = 2,
    WELL = 3,
    GOLDEN = 4,
    MYSTIC = 5,
}
