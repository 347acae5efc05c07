using Game.App;
using Google.Protobuf;
using Protocol.Packets;
using Rules.Model;
using Rules.Tables;
using Wire = OvrinCommon;

namespace Game.Net;

/// <summary>What most replies have in common, taken into the model in the order that the message needs.</summary>
public static class ReplyChanges
{
    /// <summary>
    /// Takes up the rewards, the totals of hero and account, materials, soul stones, the codex, quests, achievements,
    /// the journey, the main quest, play events and hot times: whichever the reply has. Rewards that lie deeper (in a
    /// record of its own, or box by box) are the caller's to give before this. It raises no event of a screen: that is
    /// the caller's, too.
    /// </summary>
    /// <param name="reply">Or any record that has such fields, like the result of a match.</param>
    /// <returns>A line for each reward, for whoever shows them.</returns>
    public static List<RewardInfo> TakeUp(IMessage reply)
    {
        var shape = ReplyShape.Of(reply.Descriptor);
        if (shape.HasTotalsFirst)
            TakeTotals();
        var lines = MyHero.ProcessRewardsData(All<Wire.RewardData>(), All<Wire.Material>(), All<Wire.Soul>());
        if (!shape.HasTotalsFirst)
            TakeTotals();
        Records.Each(All<Wire.AddCodexInfo>(), MyHero.AddCollectionInfo);
        if (!shape.FieldsOf<Wire.AddCodexInfo>().Any()
            && lines.Exists(line => line.SavedType is RewardType.ITEMEQUIP or RewardType.ITEMCOSTUME))
        {
            // It can't say what is new in the collection, which is asked anew.
            MyHero.IsSetCollectionInfo = false;
            MyHero.IsSetCollectionRewardInfo = false;
        }
        MyHero.BeginDueQuests();
        MyHero.UpdatePlayEventInfo(All<Wire.ContentPlayEvent>());
        MyHero.UpdateProgress(All<Wire.Quest>(), shape.FieldsOf<Wire.Achieve>().Any() ? All<Wire.Achieve>() : null,
            All<Wire.Journey>(), All<Wire.MainQuest>().LastOrDefault());
        foreach (var hotTimes in All<Wire.HotTimeEvents>())
            VezDataManager.HotTimeEvent.UpdateContentEvents(shape.HotTimeContent, hotTimes);
        return lines;

        IEnumerable<T> All<T>() => shape.Read<T>(reply);

        void TakeTotals()
        {
            foreach (var totals in All<Wire.HeroUpdateInfos>())
                (VezDataManager.User.GetHero(totals.HeroIdx) ?? MyHero).ApplyHeroUpdate(totals);
            foreach (var totals in All<Wire.UserUpdateInfos>())
                VezDataManager.User.ApplyUserUpdate(totals);
        }
    }
}
