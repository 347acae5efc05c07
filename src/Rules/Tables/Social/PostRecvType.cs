/*
 * Says whether a hero or the account receives the post.
 */
namespace Rules.Tables;

public enum PostRecvType
{
    NONE = 0,
    HERO = 1,
    ACCOUNT = 2,
}
