/*
 * Numbers characters in two runs, from 1 and from 1001, with 9999 for all.
 */
namespace Rules.Tables;

public enum CharacterConstant
{
    NONE = 0,
    RESIAK = 1,
    SINA = 2,
    RAI = 3,
    TOOTH = 1001,
    SHADOW = 1002,
    WISE = 1003,
    ALL = 9999,
}
