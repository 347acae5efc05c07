/*
 * Tells the two gift places of an arena apart.
 */
namespace Rules.Tables;

public enum BuffNode
{
    NONE = 0,
    NODE1 = 1,
    NODE2 = 2,
}
