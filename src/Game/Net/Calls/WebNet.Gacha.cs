using Game.UI.Framework;
using Google.Protobuf;
using Google.Protobuf.Collections;
using OvrinCommon;
using OvrinProtocol;
using Rules.Model;

namespace Game.Net;

/// <summary>
/// Wishes. One that may be blessed brings only the grades of its cards; the cards come with the blessing, or when they
/// are asked for.
/// </summary>
partial class WebNet
{
    public void ReqGachaStore(int uGachaID, GachaTicketType type) =>
        SendRequest(MsgID.MsgGachaStore, new GachaStoreRequest { GachaStoreID = uGachaID, GachaType = (int)type });

    void ResGachaStore(GachaStoreResponse reply)
    {
        if (reply is { IsFreeOpen: true, Gachafree: { } free })
            MyHero.TakeFreeDraw(free);
        if (reply.GachaPointData != null)
            MyHero.SetGachaPoints(reply.GachaPointData);
        MyHero.GachaGradelist.Clear();
        MyHero.GachaGradelist.AddRange(reply.GradeList.Select(card => new GachaGradeAttributeData(card)));
        MyHero.IsGradeGacha = reply.GradeList.Count > 0;
        // Who has left before the answer finds the cards at the next visit.
        MyHero.HaveGachaToTake = MyHero.IsGradeGacha && !Screens.FindActivePopupUI(PopupUIType.GachaResultPopupUI);
        if (MyHero.IsGradeGacha)
        {
            MyHero.blessClientTime = Time.RealNow;
            reply.RewardData.Clear();
            reply.SoulList.Clear();
        }
        reply.HotTimeEvents = null; // those of the lobby hold
        TakeCards(reply, reply.RewardData);
        Bus?.OnResGachaStore();
    }

    public void ReqGachaBless() => SendRequest(MsgID.MsgGachaBless, new GachaBlessRequest());

    void ResGachaBless(GachaBlessResponse reply)
    {
        TakeCards(reply, reply.RewardData);
        MyHero.HaveGachaToTake = MyHero.IsGradeGacha = false;
        if (MyHero.GachaGradelist.Count == 0)
        {
            VezLogManager.Debug("등급리스트가 없는데 축복응답이 왔다. 잘못된 상황이다.!");
            TellFailed(MsgID.MsgGachaBless, ErrorCode.YouCanNotGiveBlessings);
            return;
        }
        MyHero.IsBlessGacha = true;
        MyHero.GachaGradelist.Clear();
        Bus?.OnResGachaBless();
    }

    public void ReqGachaRewardGet() => SendRequest(MsgID.MsgGachaRewardGet, new GachaRewardGetRequest());

    void ResGachaRewardGet(GachaRewardGetResponse reply)
    {
        TakeCards(reply, reply.RewardData);
        MyHero.HaveGachaToTake = MyHero.IsGradeGacha = false;
        Bus?.OnResGachaRewardGet();
    }

    public void ReqGachaBonusGet(int gachaID) =>
        SendRequest(MsgID.MsgGachaBonusGet, new GachaBonusGetRequest { GachaBonusTemplateID = gachaID });

    void ResGachaBonusGet(GachaBonusGetResponse reply)
    {
        ReplyChanges.TakeUp(reply);
        if (reply.GachaPointData != null)
            MyHero.SetGachaPoints(reply.GachaPointData);
        Bus?.OnResultGachaBonusRewardData();
    }

    /// <summary>
    /// One by one, so that a reward which can't be shown leaves its own card empty and moves no other.
    /// </summary>
    static void TakeCards(IMessage reply, RepeatedField<RewardData> rewards)
    {
        var cards = rewards.ToList();
        rewards.Clear();
        ReplyChanges.TakeUp(reply);
        MyHero.GachaReward = [.. cards.Select(card => MyHero.ProcessRewardsData([card], [], []).FirstOrDefault())];
        Bus?.OnRefreshMoney();
    }
}
