/*
 * Gives the colour of a rune, for m_eMainClass of ItemRuneInfo.
 */
namespace Rules.Tables;

public enum RuneMainType
{
    NONE = 0,
    RED = 1,
    BLUE = 2,
    YELLOW = 3,
}
