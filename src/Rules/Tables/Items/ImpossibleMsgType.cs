/*
 * Gives ItemEquipInfo a kind of refusal message; 0 is none.
 */
namespace Rules.Tables;

public enum ImpossibleMsgType
{
    NONE = 0,
    CRAFT = 1,
    EVENT = 2,
}
