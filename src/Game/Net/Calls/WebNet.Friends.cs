using Game.App;
using Game.Model;
using OvrinProtocol;

namespace Game.Net;

/// <summary>Friends, and who would like to be one.</summary>
partial class WebNet
{
    public void ReqFriendList(FriendCategoryType listType, int recommandPageCount, bool needWarpoint) => SendRequest(MsgID.MsgFriendList,
        new FriendListRequest { FriendListType = (E_FRIEND_LIST_TYPE)listType, RecommandPageCount = recommandPageCount, NeedWarPoint = needWarpoint },
        bLock: false);

    void ResFriendList(FriendListResponse reply)
    {
        VezDataManager.Hero.SetDicFriendList(reply.FriendListMap, reply.FriendListType);
        VezProxyManager.GetGameProxy()?.OnFriendRefresh();
    }
}
