/*
 * Sorts console commands; zero is Internal, so an unset group isn't told apart.
 */
namespace Rules.Tables;

public enum CommandGroup
{
    Internal = 0,
    Ingame = 1,
    Server = 2,
    Proxy = 3,
}
