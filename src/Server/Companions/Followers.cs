using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using Server.Deeds;
using Server.Web;
using Follower = OvrinCommon.Follower;

namespace Server.Companions;

/// <summary>Calling followers, raising them, and selling the soul stones that they no longer need.</summary>
[Family]
static class Followers
{
    public static SummonFollowerResponse Summon(Call call, SummonFollowerRequest request)
    {
        Call.Require(Tables.FollowerBase.Collection.TryGetValue((uint)request.FollowerId, out var row),
            ErrorCode.DoNotHaveFollower);
        Call.Require(call.Hero.FollowerList.Values.All(own => own.FollowerId != request.FollowerId),
            ErrorCode.AlreadyHaveFollower);
        var souls = Bag.UseSouls(call, row.m_uSoulStoneTIDRef, row.m_iSummonSoulStone);
        Wallet.Pay(call, MoneyType.GOLD, row.m_iSummonGold);
        var follower = new Follower
        {
            FollowerIdx = call.NextIndex(), FollowerId = request.FollowerId,
            Grade = (int)new FollowerData(row.m_uID).Grade,
        };
        call.Hero.FollowerList.Add(follower.FollowerIdx, follower);
        Progress.Count(call, AchieveType.FOLLOWER_SUMMONS, reference: row.m_uID);
        return call.Tell(new SummonFollowerResponse { FollowerInfo = follower, SoulInfo = souls });
    }

    public static PromotionFollowerResponse Promote(Call call, PromotionFollowerRequest request)
    {
        var follower = AtHome(call, request.FollowerIdx);
        var row = RowOf(follower);
        var price = row.GetPromotionInfo((GradeType)follower.Grade);
        Call.Require(follower.Grade < (int)GradeType.GRADE_ANCIENT && price != null, ErrorCode.AlreadyMaximumGrade);
        var souls = Bag.UseSouls(call, row.m_uSoulStoneTIDRef, price.m_iPromotionSoulStone);
        Wallet.Pay(call, MoneyType.GOLD, price.m_iPromotionGold);
        follower.Grade++;
        Progress.Count(call, AchieveType.FOLLOWER_PROMOTION, reference: row.m_uID);
        return call.Tell(new PromotionFollowerResponse { FollowerInfo = follower, SoulInfo = souls });
    }

    public static EquipFollowerResponse Equip(Call call, EquipFollowerRequest request)
    {
        var follower = AtHome(call, request.FollowerIdx);
        Call.Require(request.IsEquip || call.Hero.EquipFollowerIdx == follower.FollowerIdx,
            ErrorCode.NotEquippedFollower);
        call.Hero.EquipFollowerIdx = request.IsEquip ? follower.FollowerIdx : 0;
        foreach (var own in call.Hero.FollowerList.Values)
            own.Equipped = own.FollowerIdx == call.Hero.EquipFollowerIdx;
        return call.Tell(new EquipFollowerResponse());
    }

    public static SellSoulResponse Sell(Call call, SellSoulRequest request)
    {
        Call.Require(call.Hero.SoulInventory.TryGetValue(request.SoulIdx, out var souls) && request.SellCount > 0,
            ErrorCode.NotEnoughSoul);
        var called = Tables.FollowerBase.Collection.Values
            .FirstOrDefault(row => row.m_uSoulStoneTIDRef == souls.SoulId)?.m_uID;
        var follower = call.Hero.FollowerList.Values.FirstOrDefault(own => own.FollowerId == called);
        Call.Require(follower is { Grade: (int)GradeType.GRADE_ANCIENT }, ErrorCode.DoNotHaveFollower);
        var row = Tables.SoulStone.FindContext((uint)souls.SoulId, true)!;
        var gold = (long)request.SellCount * row.m_iSellGold;
        Call.Require(Bags.HasRoomForGold(call.Hero.Gold, gold), ErrorCode.NotEnoughSoul);
        var left = Bag.UseSouls(call, (uint)souls.SoulId, request.SellCount);
        Wallet.Earn(call, MoneyType.GOLD, (int)gold);
        return call.Tell(new SellSoulResponse { SoulInfo = left, EarnGold = (int)gold });
    }

    /// <summary>Refuses the request unless the follower is the hero's, and not out on an errand.</summary>
    internal static Follower AtHome(Call call, long index)
    {
        Call.Require(call.Hero.FollowerList.TryGetValue(index, out var follower), ErrorCode.DoNotHaveFollower);
        Call.Require(!follower.Requesting, ErrorCode.ItIsFollowerWhoIsRequesting);
        return follower;
    }

    static FollowerBaseInfo RowOf(Follower follower) =>
        Tables.FollowerBase.FindContext((uint)follower.FollowerId, true)!;
}
