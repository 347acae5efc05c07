/*
 * Lists ticket charge kinds; NONE is 0, the value of a field nobody has set.
 */
namespace Rules.Tables;

public enum TicketChargeType
{
    NONE = 0,
    UNLIMITED = 1,
    DAILY = 2,
}
