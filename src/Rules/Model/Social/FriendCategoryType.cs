namespace Rules.Model;

/// <summary>The lists of friends, numbered as the server numbers them.</summary>
public enum FriendCategoryType
{
    None = 0,
    My_Friend = 1,
    Accept = 2,
    Request = 3,
    Recommend = 4,
    MAX = 5,
}
