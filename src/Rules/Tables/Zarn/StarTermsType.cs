/*
 * Tells whether a condition on time looks at time used or time left.
 */
namespace Rules.Tables;

public enum StarTermsType
{
    NONE = 0,
    CONSUME_TIME = 1,
    REMAIN_TIME = 2,
}
