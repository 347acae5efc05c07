using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.App;
using Game.UI.Framework;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using static Game.UI.Social.SocialScreens;

namespace Game.UI.Social;

/// <summary>Another player in a list of friends, with what can be done about them.</summary>
public sealed class FriendScrollItem : BaseScrollItem
{
    const uint HereNow = 200020047, ReallyPart = 217001001;

    [Content] UserInfoModule m_userInfoModule = new();
    [Content] GameObject m_friendDayRank;
    [Content] Image m_imgFriendRank;
    [Content] Text m_txtFriendDayCount, m_txtFriendDayValue, m_txtLoginLatestValue;
    [Content] ExtendedButton m_btnDeleteFriend, m_btnSendGold, m_btnTakeGold;
    [Content] ExtendedButton m_btnRejection, m_btnAcception, m_btnRequestCancel, m_btnFriendRequest;

    public FriendData m_scrollData { get; private set; } = null!;

    public override void SetInfo<T>(T data, IScrollReceiver? receiver)
    {
        if (data is not FriendScrollDataBase(var type, var friend))
            return;
        m_scrollData = friend;
        itemIDX = friend.HeroIdx;
        SetTypeActive(type);
        m_userInfoModule.SetInfo((CharacterConstant)friend.HeroId, friend.NickName,
            friend.HeroLevel, friend.FriendMasterLevel, 0, true);
        var now = VezDataManager.NetData.ServerTimeUTC;
        SetKeepDay((now - NetworkData.ReadDate(friend.FriendConfirmDateUtc)).Days, (FriendGradeType)friend.FriendGrade);
        SetLoginTime(now - NetworkData.ReadDate(friend.LastLoginUtcDate), friend.IsLogin);
        m_btnSendGold.interactable = friend.IsSendable;
        m_btnTakeGold.interactable = friend.IsReceiveable;
    }

    void SetTypeActive(FriendCategoryType type)
    {
        m_friendDayRank.SetActive(type == FriendCategoryType.My_Friend);
        m_btnDeleteFriend.SetActive(type == FriendCategoryType.My_Friend);
        m_btnSendGold.SetActive(type == FriendCategoryType.My_Friend);
        m_btnTakeGold.SetActive(type == FriendCategoryType.My_Friend);
        m_btnRejection.SetActive(type == FriendCategoryType.Accept);
        m_btnAcception.SetActive(type == FriendCategoryType.Accept);
        m_btnRequestCancel.SetActive(type == FriendCategoryType.Request);
        m_btnFriendRequest.SetActive(type == FriendCategoryType.Recommend);
    }

    void SetLoginTime(TimeSpan since, bool isLogin) =>
        m_txtLoginLatestValue.Value = isLogin ? $"<color=Good>{Words(HereNow)}</color>" : Ago(since);

    void SetKeepDay(int days, FriendGradeType gradeType)
    {
        m_txtFriendDayValue.Value = FriendTexts.DaysKept(Math.Max(0, days));
        if (Tables.FriendGrade.GetFriendRank(gradeType) is not { } grade)
            return;
        m_txtFriendDayCount.Value = TemplateExtension.GetText(grade.m_uRelationStringTIDRef);
        m_imgFriendRank.Sprite = Content.Load<Sprite>(grade.m_szIcon);
    }

    public void OnClickDetail()
    {
        if (m_scrollData.HeroIdx != 0)
            Web?.ReqCommonOtherHeroInfo(m_scrollData.HeroIdx, m_scrollData.HeroDbIdx, m_scrollData.NickName);
    }

    public void OnClickDelete()
    {
        var friend = m_scrollData; // the row may show another by the time of the answer
        if (MyHero.FriendDeleteLimitCount >= FriendRules.PartingsADay)
            Tell(FriendTexts.PartedEnough);
        else
            Ask(() => Send(E_FRIEND_REQUEST_TYPE.FriendDelete, friend), ReallyPart, friend.NickName);
    }

    public void OnClickSendGold() => Web?.ReqFriendSendGold([m_scrollData.GetRequestData()]);

    public void OnClickTakeGold() => Web?.ReqFriendReceiveGold([m_scrollData.GetRequestData()]);

    public void OnClickReject() => Send(E_FRIEND_REQUEST_TYPE.FriendReject, m_scrollData);

    public void OnClickCancel() => Send(E_FRIEND_REQUEST_TYPE.FriendCancel, m_scrollData);

    public void OnClickAccept()
    {
        if (FriendTexts.MayAccept())
            Send(E_FRIEND_REQUEST_TYPE.FriendAccept, m_scrollData);
    }

    public void OnClickRequest()
    {
        if (FriendTexts.MayAsk())
            Send(E_FRIEND_REQUEST_TYPE.FriendRequest, m_scrollData);
    }

    static void Send(E_FRIEND_REQUEST_TYPE type, FriendData friend) =>
        Web?.ReqFriendRequest(type, [friend.GetRequestData()]);
}
