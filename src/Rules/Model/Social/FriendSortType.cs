/*
 * Keys for sorting friends; an unset value means FriendShip.
 */
namespace Rules.Model;

public enum FriendSortType
{
    FriendShip = 0,
    LoginTime = 1,
    Level = 2,
}
