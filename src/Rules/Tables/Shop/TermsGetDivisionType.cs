/*
 * Tells rewards given at once from those with terms to meet.
 */
namespace Rules.Tables;

public enum TermsGetDivisionType
{
    NONE = 0,
    IMMEDIATELY = 1,
    TERMS = 2,
}
