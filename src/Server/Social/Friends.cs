using OvrinProtocol;
using Server.Web;

namespace Server.Social;

/// <summary>Nobody can ask another to be friends here yet, so all lists are empty.</summary>
[Family]
static class Friends
{
    public static FriendListResponse List(Call call, FriendListRequest request) => new() { FriendListType = request.FriendListType };
}
