/*
 * Lists ways to extend a match; table files hold enum members by name, so a renamed one no longer
 * parses.
 */
namespace Rules.Tables;

public enum MatchExtendType
{
    NONE = 0,
    COUNT = 1,
    SECOND = 2,
}
