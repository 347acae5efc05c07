/*
 * Guild ranks, cast directly from the server's numbers, so values must match.
 */
namespace Rules.Model;

public enum GuildPosition
{
    MASTER = 0,
    SECOND_MASTER = 1,
    MEMBER = 2,
}
