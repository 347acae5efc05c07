using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using Server.Deeds;
using Server.Web;

namespace Server.Social;

/// <summary>
/// A gift a day to each friend. It costs nothing: the friend gets gold,
/// the giver points, and both grow with the friendship.
/// </summary>
[Family]
static class FriendGifts
{
    public static FriendSendGoldResponse Send(Call call, FriendSendGoldRequest request)
    {
        var reply = new FriendSendGoldResponse();
        var before = call.Hero.FriendPoint;
        Friends.ForAll(call, request.RequestList, reply.FailList, reply.FailErrorList, other =>
        {
            if (Give(call, other) is not { } grade)
                return ErrorCode.FriendSendGoldError;
            Wallet.Earn(call, MoneyType.FRIEND_POINT, grade.m_iFriendPoint);
            reply.SuccessList.Add(OtherHeroes.Name(other));
            return ErrorCode.Ok;
        });
        reply.ObtainFriendPoint = call.Hero.FriendPoint - before;
        return reply;
    }

    /// <summary>
    /// One that wasn't taken gives way to the new one. Null if the two
    /// aren't friends, or it was given today, or enough were.
    /// </summary>
    static FriendGradeInfo? Give(Call giver, Call taker)
    {
        var own = Friendships.Of(giver);
        var gifts = Friendships.Of(taker).Friends.GetValueOrDefault(giver.Hero.HeroIdx);
        if ((gifts ?? own.Friends.GetValueOrDefault(taker.Hero.HeroIdx)) is not { } friendship
            || !own.MayGiveTo(taker.Hero.HeroIdx))
            return null;
        own.GivenToday.Add(taker.Hero.HeroIdx);
        var grade = Friends.GradeOf(friendship);
        gifts?.Gift = grade.m_iGold;
        return grade;
    }

    /// <summary>Has a made-up friend give today's gift. They never forget a day.</summary>
    internal static void TakeFromMadeUp(Call call, Call other)
    {
        var givers = Friendships.Of(call).MadeUpGiversToday;
        if (other.Account.IsMadeUp && !givers.Contains(other.Hero.HeroIdx) && Give(other, call) != null)
            givers.Add(other.Hero.HeroIdx);
    }

    public static FriendReceiveGoldResponse Receive(Call call, FriendReceiveGoldRequest request)
    {
        var reply = new FriendReceiveGoldResponse();
        var before = call.Hero.Gold;
        var own = Friendships.Of(call);
        Friends.ForAll(call, request.RequestList, reply.FailList, reply.FailErrorList, other =>
        {
            if (own.Friends.GetValueOrDefault(other.Hero.HeroIdx) is not { } friendship || !own.MayTake(friendship))
                return ErrorCode.FriendReceiveGoldError;
            own.TakenToday++;
            Wallet.Earn(call, MoneyType.GOLD, friendship.Gift);
            friendship.Gift = 0;
            reply.SuccessList.Add(OtherHeroes.Name(other));
            return ErrorCode.Ok;
        });
        reply.ObtainGold = call.Hero.Gold - before;
        return call.Tell(reply);
    }

    public static FriendUseFriendPointResponse Exchange(Call call, FriendUseFriendPointRequest request)
    {
        Wallet.Pay(call, MoneyType.FRIEND_POINT, FriendRules.PointsToExchange);
        Wallet.Earn(call, MoneyType.CASH, FriendRules.CashForPoints);
        return call.Tell(new FriendUseFriendPointResponse { UsedFriendPoint = FriendRules.PointsToExchange });
    }
}
