using OvrinCommon;
using OvrinProtocol;

namespace Rules.Model;

/// <summary>Friends, and who would like to be one.</summary>
partial class HeroData
{
    // By the indexes of their heroes.
    public readonly OrderedDictionary<long, FriendData> friendList = [];
    public readonly OrderedDictionary<long, FriendData> friendAcceptList = [];
    public readonly OrderedDictionary<long, FriendData> friendRequestList = [];

    /// <summary>Recommended players, or what a search has found.</summary>
    public readonly OrderedDictionary<long, FriendData> friendRecommendList = [];

    public int FriendPoint;

    /// <summary>Requests and removals of today.</summary>
    public int FriendRequestLimitCount;
    public int FriendDeleteLimitCount;

    /// <summary>Requests that the hero has sent, and those that wait for an answer by the hero.</summary>
    public int FriendRequestWaitCount;
    public int FriendAcceptWaitCount;

    OrderedDictionary<long, FriendData> ListOf(E_FRIEND_LIST_TYPE type) => type switch
    {
        E_FRIEND_LIST_TYPE.FriendList => friendList,
        E_FRIEND_LIST_TYPE.FriendListAcceptWait => friendAcceptList,
        E_FRIEND_LIST_TYPE.FriendListRequestWait => friendRequestList,
        _ => friendRecommendList,
    };

    public void SetDicFriendList(IEnumerable<KeyValuePair<long, FriendInfo>> friends, E_FRIEND_LIST_TYPE type)
    {
        var list = ListOf(type);
        list.Clear();
        foreach (var (id, friend) in friends)
            list[id] = new(friend);
        if (list == friendAcceptList)
            FriendAcceptWaitCount = list.Count;
        else if (list == friendRequestList)
            FriendRequestWaitCount = list.Count;
    }

    /// <summary>No request between the two waits any more. False if they were friends before.</summary>
    public bool AddFriend(FriendInfo record)
    {
        friendAcceptList.Remove(record.HeroIdx);
        friendRequestList.Remove(record.HeroIdx);
        return friendList.TryAdd(record.HeroIdx, new(record));
    }

    /// <summary>What a search has found, and where it belongs besides.</summary>
    public void SetDicFriendList(FriendInfo record, E_FRIEND_LIST_TYPE type)
    {
        friendRecommendList.Clear();
        var friend = new FriendData(record);
        ListOf(type).TryAdd(friend.HeroIdx, friend);
        friendRecommendList.TryAdd(friend.HeroIdx, friend);
    }

    /// <summary>Searches a list that is here already. False when the server has to be asked.</summary>
    public bool SetDicFriendSearch(string nickName, E_FRIEND_LIST_TYPE type)
    {
        var list = ListOf(type);
        var found = list == friendRecommendList
            ? null
            : list.Values.FirstOrDefault(friend => friend.NickName == nickName);
        friendRecommendList.Clear();
        if (found != null)
            friendRecommendList.Add(found.HeroIdx, found);
        return found != null;
    }

    /// <summary>A request about some players has succeeded, so they leave the list that it was made in.</summary>
    public void RefreshFriendData(IReadOnlyCollection<FriendInfo> succesList, E_FRIEND_REQUEST_TYPE type)
    {
        var list = type switch
        {
            E_FRIEND_REQUEST_TYPE.FriendRequest => friendRecommendList,
            E_FRIEND_REQUEST_TYPE.FriendCancel => friendRequestList,
            E_FRIEND_REQUEST_TYPE.FriendAccept or E_FRIEND_REQUEST_TYPE.FriendReject => friendAcceptList,
            E_FRIEND_REQUEST_TYPE.FriendDelete => friendList,
            _ => null,
        };
        foreach (var friend in succesList)
            list?.Remove(friend.HeroIdx);
    }
}
