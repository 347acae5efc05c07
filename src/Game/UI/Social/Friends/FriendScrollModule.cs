using Game.UI.Framework;
using Rules.Model;

namespace Game.UI.Social;

/// <summary>Somebody in a list of friends.</summary>
/// <param name="FriendScrollType">Decides which buttons the row has.</param>
public sealed record FriendScrollDataBase(FriendCategoryType FriendScrollType, FriendData FriendScrollData);

/// <summary>The one list that all pages of the friends share.</summary>
public sealed class FriendScrollModule : ListModule<FriendScrollDataBase>
{
    public FriendCategoryType m_scrollType = FriendCategoryType.My_Friend;
    public FriendSortType m_sortType;

    public int m_scrollCount { get; private set; }

    /// <param name="category">Who is shown; the buttons are those of <see cref="m_scrollType"/>.</param>
    public void ShowList(FriendCategoryType category, bool keepsPlace)
    {
        var friends = category switch
        {
            FriendCategoryType.My_Friend => MyHero.friendList,
            FriendCategoryType.Accept => MyHero.friendAcceptList,
            FriendCategoryType.Request => MyHero.friendRequestList,
            _ => MyHero.friendRecommendList,
        };
        m_scrollCount = friends.Count;
        var sorted = ScrollSort(friends.Values, m_sortType);
        Show([.. sorted.Select(friend => new FriendScrollDataBase(m_scrollType, friend))], keepsPlace);
    }

    /// <summary>Where an order can't tell two apart, the next one does.</summary>
    public static IEnumerable<FriendData> ScrollSort(IEnumerable<FriendData> friends, FriendSortType order) => friends
        .OrderBy(friend => order == FriendSortType.FriendShip ? friend.FriendConfirmDateUtc : 0)
        .ThenByDescending(friend => order != FriendSortType.Level ? friend.LastLoginUtcDate : 0)
        .ThenByDescending(friend => friend.HeroLevel);
}
