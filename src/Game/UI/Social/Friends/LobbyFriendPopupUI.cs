using Engine.Core;
using Engine.UI;
using Game.App;
using Game.UI.Framework;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using static Game.UI.Social.SocialScreens;
using CommonOtherHeroInfoBase = OvrinCommon.CommonOtherHeroInfoBase;
using FriendInfo = OvrinCommon.FriendInfo;

namespace Game.UI.Social;

/// <summary>Friends, requests in both directions, and new faces: one list, and a page beside it for each.</summary>
public sealed class LobbyFriendPopupUI : UIPopup
{
    const uint Title = 217000002;
    const uint SentToOne = 217001007, SentToSeveral = 217001008, TookFromOne = 217001004, TookFromSeveral = 217001005;

    /// <summary>Seconds between two questions for the day's limits.</summary>
    const float waitTime = 600;

    /// <summary>Why the list of each page is empty.</summary>
    static readonly uint[] emptyTexts = [217000006, 217000019, 217000025, Texts.NobodyNewAround];

    /// <summary>In the order of <see cref="FriendCategoryType"/>.</summary>
    [Content] List<TabToggle> m_categoryToggles = [];
    [Content] FriendScrollModule m_scrollModule = new();
    [Content] RefreshGaurd m_refreshGaurd;
    [Content] MyFriendPage m_myFriendPage;
    [Content] AcceptFriendPage m_acceptFriendPage;
    [Content] RequestFriendPage m_requestFriendPage;
    [Content] RecommendFriendPage m_recommendFriendPage;
    [Content] Text m_txtZeroFriendList;

    FriendCategoryType m_friendCategory = FriendCategoryType.My_Friend;
    int m_recommandPageCount = 1;
    DateTime m_refreshTime;
    float m_culRetryTime;

    /// <summary>How those in the list stand to the hero.</summary>
    public E_FRIEND_LIST_TYPE Relation => (E_FRIEND_LIST_TYPE)m_scrollModule.m_scrollType;

    BaseFriendPage[] Pages => [m_myFriendPage, m_acceptFriendPage, m_requestFriendPage, m_recommendFriendPage];

    /// <summary>The list holds one whom a search has found, and who is in another list too.</summary>
    bool ShowsFound =>
        m_friendCategory == FriendCategoryType.Recommend && m_scrollModule.m_scrollType != FriendCategoryType.Recommend;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyFriendUI;

    protected override void OnShowPopup(object? obj)
    {
        GameObject.SetActive(true);
        m_recommandPageCount = 1;
        (m_refreshTime, m_culRetryTime) = (default, 0); // another hero has other limits
        m_scrollModule.OnEnter();
        m_categoryToggles.Number((int)FriendCategoryType.My_Friend, id => SetCategoryType((FriendCategoryType)id));
        m_categoryToggles.Choose((int)FriendCategoryType.My_Friend);
        ShowTitle(Title);
    }

    protected override void OnHidePopup()
    {
        m_scrollModule.OnDispose();
        m_refreshGaurd.ResetCoolTime();
    }

    protected override void OnFrame()
    {
        m_scrollModule.OnUpdate();
        if (m_culRetryTime > 0)
            m_culRetryTime -= Time.RealDelta;
        else if (VezDataManager.NetData.ServerTimeUTC > m_refreshTime)
        {
            m_culRetryTime = waitTime;
            Web?.ReqFriendLimitInfo();
        }
    }

    public override void OnResFriendLimitInfo(double receiveTime)
    {
        m_refreshTime = VezDataManager.NetData.LimitTime(receiveTime);
        m_culRetryTime = waitTime;
        SetTabBadge();
        var now = VezDataManager.NetData.ServerTimeUTC;
        if (now >= m_refreshTime)
            Web?.ReqClientErrorTxt("[ReqFriendLimitInfo]", $"서버 타임 UTC : {now} , 갱신 타임 : {m_refreshTime}");
    }

    // ---- The list

    void SetCategoryType(FriendCategoryType category, bool keepsPlace = false)
    {
        m_friendCategory = category;
        if (!keepsPlace) // or the friends would be back in their first order
            foreach (var (index, page) in Pages.Index())
                page.SetAtivePage(index + 1 == (int)category);
        Draw(category, keepsPlace);
        m_txtZeroFriendList.Show(false); // not known before the reply
        Web?.ReqFriendList(category, 1, false);
    }

    public void OnClickFriendRefresh()
    {
        if (m_friendCategory == FriendCategoryType.Recommend)
        {
            m_recommandPageCount++;
            m_recommendFriendPage.SetInputReset();
        }
        Web?.ReqFriendList(m_friendCategory, m_recommandPageCount, false);
        m_refreshGaurd.StartCoolTime();
    }

    public override void OnFriendRefresh() =>
        Draw(m_friendCategory, keepsPlace: m_friendCategory != FriendCategoryType.Recommend);

    /// <summary>Shows what a search has found, with the buttons of the list that it is in.</summary>
    public override void OnFriendRefresh(int categoryNum) => Draw((FriendCategoryType)categoryNum, keepsPlace: false);

    public override void OnFriendScrollSort(FriendSortType sortType)
    {
        m_scrollModule.m_sortType = sortType;
        Draw(m_friendCategory, keepsPlace: false);
    }

    void Draw(FriendCategoryType buttons, bool keepsPlace)
    {
        m_scrollModule.m_scrollType = buttons;
        m_scrollModule.ShowList(m_friendCategory, keepsPlace);
        m_txtZeroFriendList.Value = TemplateExtension.GetText(emptyTexts[(int)m_friendCategory - 1]);
        m_txtZeroFriendList.Show(m_scrollModule.m_scrollCount == 0);
        Pages[(int)m_friendCategory - 1].SetCount(m_scrollModule.m_scrollCount);
        SetTabBadge();
    }

    void SetTabBadge()
    {
        m_categoryToggles[0].SetBadgeActive(MyHero.friendList.Values.Any(friend => friend.IsSendable || friend.IsReceiveable));
        m_categoryToggles[1].SetBadgeActive(MyHero.FriendAcceptWaitCount > 0);
        m_categoryToggles[2].SetBadgeActive(MyHero.FriendRequestWaitCount > 0);
    }

    public override void OnResFriendSearch(FriendSearchRequest req, FriendSearchResponse res)
    {
        if (!IsOnTop(this))
            return; // a hero's card has asked
        if (res.ReturnCode == ErrorCode.SearchFailed || res.FriendInfo == null)
        {
            Tell(FriendTexts.NoSuchHero);
            return;
        }
        var isListed = res.FriendListType is > E_FRIEND_LIST_TYPE.FriendListNone and < E_FRIEND_LIST_TYPE.FriendListRecommand;
        MyHero.SetDicFriendList(res.FriendInfo, res.FriendListType);
        if (isListed)
            MyHero.SetDicFriendSearch(res.FriendInfo.Nickname, res.FriendListType);
        OnFriendRefresh(isListed ? (int)res.FriendListType : (int)FriendCategoryType.Recommend);
    }

    // ---- All at once

    public override void OnFriendSendAll() =>
        Web?.ReqFriendSendGold(Named(MyHero.friendList.Values.Where(friend => friend.IsSendable)));

    public override void OnFriendTakeAll() =>
        Web?.ReqFriendReceiveGold(Named(MyHero.friendList.Values.Where(friend => friend.IsReceiveable)));

    public override void OnFriendAcceptAll() =>
        Web?.ReqFriendRequest(E_FRIEND_REQUEST_TYPE.FriendAccept, Named(MyHero.friendAcceptList.Values));

    public override void OnFriendRejectionAll() =>
        Web?.ReqFriendRequest(E_FRIEND_REQUEST_TYPE.FriendReject, Named(MyHero.friendAcceptList.Values));

    public override void OnFriendCancelAll() =>
        Web?.ReqFriendRequest(E_FRIEND_REQUEST_TYPE.FriendCancel, Named(MyHero.friendRequestList.Values));

    public override void OnFriendRequestAll()
    {
        var left = FriendRules.RequestsADay - MyHero.FriendRequestLimitCount;
        var asked = Named(MyHero.friendRecommendList.Values.Take(left));
        if (asked.Count > 0)
            Web?.ReqFriendRequest(E_FRIEND_REQUEST_TYPE.FriendRequest, asked);
        else
            Tell(FriendTexts.AskedEnough);
    }

    static List<CommonOtherHeroInfoBase> Named(IEnumerable<FriendData> friends) =>
        [.. friends.Select(friend => friend.GetRequestData())];

    // ---- What came of it

    public override void OnResResultFriend(
        List<FriendInfo> succesList, List<FriendFailList> failList, E_FRIEND_REQUEST_TYPE reqType)
    {
        if (IsOnTop(this))
            FriendTexts.TellOutcome(succesList, failList, reqType, isInList: true);
        var isAllDone = m_friendCategory == FriendCategoryType.Recommend
            && succesList.Count > 0
            && (ShowsFound || MyHero.friendRecommendList.Count == 0);
        ShowWhatCameOfIt(isAllDone || FriendTexts.AreOutOfDate(failList));
    }

    void ShowWhatCameOfIt(bool isOutOfDate)
    {
        if (isOutOfDate)
            SetCategoryType(m_friendCategory, keepsPlace: true);
        else
            Draw(m_scrollModule.m_scrollType, keepsPlace: true);
    }

    public override void OnFriendSend(
        List<CommonOtherHeroInfoBase> succesList, List<FriendFailList> failList, int friendPoint)
    {
        if (succesList.Count == 0 && failList.FirstOrDefault()?.errorCode == nameof(ErrorCode.FriendSendGoldError))
            Tell(FriendTexts.NotSent);
        else
            TellGift(succesList, failList, SentToOne, SentToSeveral, friendPoint);
        ShowWhatCameOfIt(FriendTexts.AreOutOfDate(failList));
    }

    public override void OnFriendTake(
        List<CommonOtherHeroInfoBase> succesList, List<FriendFailList> failList, int reqListCount, int receiveGold)
    {
        TellGift(succesList, failList, TookFromOne, TookFromSeveral, receiveGold);
        ShowWhatCameOfIt(FriendTexts.AreOutOfDate(failList));
    }

    static void TellGift(
        List<CommonOtherHeroInfoBase> done, List<FriendFailList> failed, uint one, uint several, int amount)
    {
        if (done.Count == 1)
            Tell(one, done[0].Nickname, amount.ToString("N0"));
        else if (done.Count > 1)
            Tell(several, done.Count, amount.ToString("N0"));
        else if (failed.Count > 0)
            FriendTexts.TellFailure(failed[0], isInList: true);
    }

    public override void OnFriendPoint(int value)
    {
        MessagePopupExtension.OpenGetDlg(MoneyType.CASH, value);
        m_myFriendPage.SetFriendPointBar();
    }
}
