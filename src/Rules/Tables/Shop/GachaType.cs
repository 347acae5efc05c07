/*
 * Tells single from multiple wishes; the values 1 and 11 leave a gap.
 */
namespace Rules.Tables;

public enum GachaType
{
    NONE = 0,
    SINGLE = 1,
    MULTIPLE = 11,
}
