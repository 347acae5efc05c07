using Game.App;
using Game.UI.Social;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using CommonOtherHeroInfoBase = OvrinCommon.CommonOtherHeroInfoBase;

namespace Game.Net;

/// <summary>Friends, and who would like to be one.</summary>
partial class WebNet
{
    /// <param name="isAside">No screen waits for it.</param>
    public void ReqFriendList(FriendCategoryType listType, int recommandPageCount, bool needWarpoint,
        bool isAside = false)
    {
        var request = new FriendListRequest
        {
            FriendListType = (E_FRIEND_LIST_TYPE)listType,
            RecommandPageCount = recommandPageCount,
            NeedWarPoint = needWarpoint,
        };
        if (isAside)
            SendAside(MsgID.MsgFriendList, request);
        else
            SendRequest(MsgID.MsgFriendList, request, bLock: false);
    }

    /// <summary>Asks for what lights dots: who has sent a gift, and who would like to be a friend.</summary>
    public void CheckFriends()
    {
        ReqFriendList(FriendCategoryType.My_Friend, 1, needWarpoint: false, isAside: true);
        ReqFriendList(FriendCategoryType.Accept, 1, needWarpoint: false, isAside: true);
    }

    void ResFriendList(FriendListResponse reply)
    {
        MyHero.SetDicFriendList(reply.FriendListMap, reply.FriendListType);
        Bus?.OnFriendRefresh();
    }

    public void ReqFriendRequest(E_FRIEND_REQUEST_TYPE requestType, List<CommonOtherHeroInfoBase> requestList) =>
        SendRequest(MsgID.MsgFriendRequest,
            new FriendRequestRequest { RequestType = requestType, RequestList = { requestList } }, bLock: false);

    void ResFriendRequest(FriendRequestResponse reply)
    {
        ReplyChanges.TakeUp(reply);
        MyHero.RefreshFriendData(reply.SuccessList, reply.RequestType);
        var added = reply.InstantFriendList.Where(MyHero.AddFriend).ToList();
        Bus?.OnResResultFriend([.. reply.SuccessList.UnionBy(added, friend => friend.HeroIdx)],
            Failures(reply.FailList, reply.FailErrorList), reply.RequestType);
    }

    static List<FriendFailList> Failures(IEnumerable<CommonOtherHeroInfoBase> heroes, IEnumerable<ErrorCode> reasons) =>
        [.. heroes.Zip(reasons, (other, reason) => new FriendFailList(other.Nickname, reason.ToString()))];

    public void ReqFriendSearch(string nickName) =>
        SendRequest(MsgID.MsgFriendSearch, new FriendSearchRequest { NickName = nickName }, bLock: false);

    void ResFriendSearch(FriendSearchResponse reply, FriendSearchRequest? request) =>
        Bus?.OnResFriendSearch(request ?? new(), reply);

    public void ReqFriendLimitInfo() =>
        SendRequest(MsgID.MsgFriendLimitInfo, new FriendLimitInfoRequest(), bLock: false);

    void ResFriendLimitInfo(FriendLimitInfoResponse reply)
    {
        MyHero.FriendRequestLimitCount = reply.FriendReqeustLimitDaily;
        MyHero.FriendDeleteLimitCount = reply.FriendDeleteLimit;
        MyHero.FriendRequestWaitCount = reply.FriendRequestWaitCount;
        MyHero.FriendAcceptWaitCount = reply.FriendReceiveWaitCount;
        Bus?.OnResFriendLimitInfo(reply.NextFriendLimitRefreshDateUtc);
    }

    // ---- Gifts. Their replies tell what is added, not what there is.

    public void ReqFriendSendGold(List<CommonOtherHeroInfoBase> requestList) =>
        SendRequest(MsgID.MsgFriendSendGold, new FriendSendGoldRequest { RequestList = { requestList } }, bLock: false);

    void ResFriendSendGold(FriendSendGoldResponse reply)
    {
        foreach (var friend in reply.SuccessList)
            MyHero.friendList.GetValueOrDefault(friend.HeroIdx)?.IsSendable = false;
        MyHero.UpdateGoods(MoneyType.FRIEND_POINT, reply.ObtainFriendPoint, true);
        var failures = Failures(reply.FailList, reply.FailErrorList);
        Bus?.OnFriendSend([.. reply.SuccessList], failures, reply.ObtainFriendPoint);
        Bus?.OnRefreshMoney();
    }

    public void ReqFriendReceiveGold(List<CommonOtherHeroInfoBase> requestList) =>
        SendRequest(MsgID.MsgFriendReceiveGold,
            new FriendReceiveGoldRequest { RequestList = { requestList } }, bLock: false);

    void ResFriendReceiveGold(FriendReceiveGoldResponse reply, FriendReceiveGoldRequest? request)
    {
        MyHero.UpdateGoods(MoneyType.GOLD, reply.ObtainGold, true);
        ReplyChanges.TakeUp(reply);
        foreach (var friend in reply.SuccessList)
            MyHero.friendList.GetValueOrDefault(friend.HeroIdx)?.IsReceiveable = false;
        var failures = Failures(reply.FailList, reply.FailErrorList);
        Bus?.OnFriendTake([.. reply.SuccessList], failures, request?.RequestList.Count ?? 0, reply.ObtainGold);
        Bus?.OnRefreshMoney();
    }

    public void ReqFriendUseFriendPoint() =>
        SendRequest(MsgID.MsgFriendUseFriendPoint, new FriendUseFriendPointRequest(), bLock: false);

    void ResFriendUseFriendPoint(FriendUseFriendPointResponse reply)
    {
        var before = VezDataManager.User.cash_point;
        ReplyChanges.TakeUp(reply);
        Bus?.OnFriendPoint(Math.Max(0, VezDataManager.User.cash_point - before));
        Bus?.OnRefreshMoney();
    }

    // ---- Anybody's hero

    /// <summary>Asks for anybody's hero. The reply opens the screen that shows it.</summary>
    public void ReqCommonOtherHeroInfo(long heroIdx, int heroDbIdx, string nickName) =>
        SendRequest(MsgID.MsgCommonOtherHeroInfo, new CommonOtherHeroInfoRequest
        {
            OtherHeroInfo = new() { HeroIdx = heroIdx, HeroDbIdx = heroDbIdx, Nickname = nickName },
        });

    void ResCommonOtherHeroInfo(CommonOtherHeroInfoResponse reply, CommonOtherHeroInfoRequest? request)
    {
        if (reply.Otherhero is { } record)
            CharacterDetailPopupUI.Open(new(record) { HeroDbIdx = request?.OtherHeroInfo?.HeroDbIdx ?? 0 });
    }
}
