/*
 * Kinds of chat line; a new ChattingBase starts as None.
 */
namespace Rules.Model;

public enum eChattingType
{
    None = 0,
    Notice = 1,
    PickUp = 2,
    Public = 3,
    Guild = 4,
    Party = 5,
    Private = 6,
    Max = 7,
}
