/*
 * Gives the rank of a rune, for m_eSubClass of ItemRuneInfo.
 */
namespace Rules.Tables;

public enum RuneSubType
{
    NONE = 0,
    NORMAL = 1,
    RARE = 2,
    EPIC = 3,
}
