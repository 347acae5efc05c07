namespace Rules.Model;

/// <summary>How the next draw is paid.</summary>
public enum GachaTicketType
{
    NONE = 0,
    FREE = 1,
    MONEY = 2,
    CHOICE = 3,
    TICKET = 4,
}
