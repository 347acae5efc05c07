using Game.App;
using Game.UI.Account;
using Game.UI.Framework;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;

namespace Game.Net;

/// <summary>Followers, their soul stones and their errands.</summary>
partial class WebNet
{
    const uint WalksWithYou = 207040016, AtTheDoor = 214001014, NewErrands = 214001015;

    public void ReqSummonFollower(int iFollowerID) =>
        SendRequest(MsgID.MsgSummonFollower, new SummonFollowerRequest { FollowerId = iFollowerID });

    void ResSummonFollower(SummonFollowerResponse reply)
    {
        var power = WarPointNotice.Begin();
        ReplyChanges.TakeUp(reply);
        if (Records.One(reply.FollowerInfo, TakeFollower))
        {
            Bus?.ShowHighPopupUI(PopupUIType.LobbyFollowerResultPopupUI);
            Bus?.OnResultFollowSummon(Follower.Create(reply.FollowerInfo));
        }
        Bus?.OnEquipUpdate([]);
        EndFollowerResult(power);
    }

    public void ReqPromotionFollower(long followerIdx) =>
        SendQuietly(MsgID.MsgPromotionFollower, new PromotionFollowerRequest { FollowerIdx = followerIdx });

    void ResPromotionFollower(PromotionFollowerResponse reply)
    {
        var power = WarPointNotice.Begin();
        ReplyChanges.TakeUp(reply);
        if (Records.One(reply.FollowerInfo, TakeFollower))
        {
            if (MyHero.GetFollower((uint)reply.FollowerInfo.FollowerId) is { } follower)
                Bus?.OnFollowerPromotion(follower);
            Bus?.ShowHighPopupUI(PopupUIType.LobbyFollowerResultPopupUI);
            Bus?.OnResultFollowPromotion(Follower.Create(reply.FollowerInfo));
        }
        EndFollowerResult(power);
    }

    static void TakeFollower(OvrinCommon.Follower record) => MyHero.AddFollower(Follower.Create(record));

    static void EndFollowerResult(WarPointNotice power)
    {
        VezSoundManager.Instance.PlayUISound("button_enhance 1");
        Bus?.OnLobbyInfoRefresh();
        Bus?.OnRefreshMoney();
        power.Remember();
    }

    public void ReqEquipFollower(long idx, bool bIsEquip) =>
        SendRequest(MsgID.MsgEquipFollower, new EquipFollowerRequest { FollowerIdx = idx, IsEquip = bIsEquip });

    void ResEquipFollower(EquipFollowerResponse reply, EquipFollowerRequest? request)
    {
        var power = WarPointNotice.Begin();
        ReplyChanges.TakeUp(reply);
        if (request is { IsEquip: true } && MyHero.GetFollower(request.FollowerIdx) is { FollowerInfo: var row })
        {
            var name = TemplateExtension.GetText(row.m_uNameStringTIDRef);
            MessagePopupExtension.OpenGetDlg(TemplateExtension.GetTextFormat(WalksWithYou, name), row.m_szBigIcon);
        }
        Bus?.OnEquipUpdate([]);
        power.Show();
    }

    public void ReqSellSoul(long soulIDX, int sellCount) =>
        SendQuietly(MsgID.MsgSellSoul, new SellSoulRequest { SoulIdx = soulIDX, SellCount = sellCount });

    void ResSellSoul(SellSoulResponse reply)
    {
        ReplyChanges.TakeUp(reply);
        MessagePopupExtension.OpenGetDlg(MoneyType.GOLD, reply.EarnGold);
        Bus?.OnFollowerSoulStoneSellRefresh();
        Bus?.OnLobbyInfoRefresh();
        Bus?.OnRefreshMoney();
    }

    // ---- Errands

    public void ReqExtendRequestForFollowerList() =>
        SendQuietly(MsgID.MsgExtendRequestForFollowerList, new ExtendRequestForFollowerListRequest());

    void ResExtendRequestForFollowerList(ExtendRequestForFollowerListResponse reply)
    {
        VezDataManager.User.cash_point = reply.CashPoint;
        ReplyChanges.TakeUp(reply);
        TakeErrand(reply.ReqForFollower);
        Bus?.OnRefreshRequestFollower();
        Bus?.OnRefreshMoney();
    }

    public void ReqRenewalRequestForFollower() =>
        SendQuietly(MsgID.MsgRenewalRequestForFollower, new RenewalRequestForFollowerRequest());

    void ResRenewalRequestForFollower(RenewalRequestForFollowerResponse reply)
    {
        VezDataManager.User.cash_point = reply.CashPoint;
        MyHero.followerRequestRenewalCount = reply.RenewalCount;
        ReplyChanges.TakeUp(reply);
        Records.Each(reply.RenewalList, TakeErrand);
        Bus?.OnRequestFollowerRefreshUpdate();
        Bus?.OnRefreshMoney();
        MessagePopupExtension.SystemDlg(NewErrands);
    }

    public void ReqStartRequestForFollower(long requestIdx, List<long> listFollowerIdx) =>
        SendQuietly(MsgID.MsgStartRequestForFollower, new StartRequestForFollowerRequest
        {
            RequestForFollowerIdx = requestIdx,
            FollowerIdxList = { listFollowerIdx },
        });

    void ResStartRequestForFollower(StartRequestForFollowerResponse reply)
    {
        foreach (var follower in reply.FollowerList)
            MyHero.UpdateRequestFollower(follower.FollowerIdx, follower.Requesting);
        TakeErrand(reply.ReqForFollower);
        Bus?.OnRefreshRequestFollower();
        PlanErrandNotice();
    }

    /// <param name="IsCash">Before its time, for cash.</param>
    public void ReqClearRequestForFollower(long requestIdx, bool IsCash) =>
        SendQuietly(MsgID.MsgClearRequestForFollower,
            new ClearRequestForFollowerRequest { RequestForFollowerIdx = requestIdx, UseCashOpen = IsCash });

    void ResClearRequestForFollower(ClearRequestForFollowerResponse reply)
    {
        ReplyChanges.TakeUp(reply).ForEach(MessagePopupExtension.OpenGetDlg);
        TakeErrand(reply.ReqForFollower);
        Release(reply.ClearFollowerIDXList);
        Bus?.OnClearRequestFollower();
        Bus?.OnRefreshMoney();
        PlanErrandNotice();
    }

    public void ReqCancelRequestForFollower(long idx) => SendRequest(MsgID.MsgCancelRequestForFollower,
        new CancelRequestForFollowerRequest { RequestForFollowerIdx = idx }, bLock: false, isLoadingIconView: false);

    void ResCancelRequestForFollower(OvrinWebResponse? cResponse)
    {
        if (cResponse?.ErrorCode is ErrorCode.Ok or ErrorCode.CanNotBeCanceldFollowerRequest)
        {
            var reply = ParseFrom<CancelRequestForFollowerResponse>(cResponse);
            TakeErrand(reply.ReqForFollower);
            if (cResponse.ErrorCode == ErrorCode.Ok)
                Release(reply.CancelFollowerIDXList);
            else
                MessagePopupExtension.SystemDlg(AtTheDoor);
        }
        Bus?.OnRefreshRequestFollower();
        PlanErrandNotice();
    }

    static void TakeErrand(OvrinCommon.RequestForFollower? place)
    {
        if (place != null)
            MyHero.UpdateRequestFollower(RequestForFollower.Create(place));
    }

    static void Release(IEnumerable<long> followers) =>
        Records.Each(followers, idx => MyHero.UpdateRequestFollower(idx, false));

    /// <summary>Has the device tell when the last follower is back from his errand.</summary>
    static void PlanErrandNotice()
    {
        VezGameServicesManager.Instance.CancelLocalPushAll();
        if (MyHero.GetSortFollowerRequestRemainTime() is > 0 and var seconds)
            VezGameServicesManager.Instance.LocalPushRegister(LocalPushType.FLLOWER_REQUEST_COMPLETE, (long)seconds);
    }
}
