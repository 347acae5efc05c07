using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using Server.Deeds;
using Server.Web;
using RequestForFollower = OvrinCommon.RequestForFollower;

namespace Server.Companions;

/// <summary>When the running errands of a hero end, in seconds since 1970, by their places' indexes.</summary>
sealed class ErrandEnds
{
    public Dictionary<long, long> Of = [];
}

/// <summary>Followers are sent out, and come back by the server's clock.</summary>
[Family]
static class ErrandBoard
{
    // A client counts down by a clock of its own.
    const int Grace = 3;

    /// <summary>What opened the places that the board had in earlier versions, by their numbers.</summary>
    static readonly Dictionary<int, int> formerPlaces = new() { [4] = 200, [5] = 300 };

    [At(Moment.Login)]
    static void Fill(Call call)
    {
        var board = call.Hero.RequestForFollowerMap;
        var places = Tables.FollowerRequestList;
        foreach (var place in board.Values.Where(place => !places.Contains((uint)place.SlotId)).ToList())
            Close(call, place);
        foreach (var terms in places.Collection.Values)
        {
            if (board.Values.Any(place => place.SlotId == terms.m_uID))
                continue;
            var place = new RequestForFollower { FollowerRequestIdx = call.NextIndex(), SlotId = (int)terms.m_uID };
            board.Add(place.FollowerRequestIdx, place);
            if (terms.m_iExtendCash == 0 && terms.m_iExtendLevel <= call.Hero.Level)
                Offer(call, place);
        }
        foreach (var place in board.Values)
        {
            if (!place.Opened || Tables.FollowerRequest.Contains((uint)place.RequestId))
                continue;
            Log.Warning($"{call.Hero.Nickname} had errand {place.RequestId}, which no table knows. "
                + "Whoever was out on it is back, and there is another.");
            Release(call, place);
            Offer(call, place);
        }
        foreach (var place in board.Values)
            place.RequestEndTime = SecondsLeft(call, place);
        call.Hero.FollowerRequestRenewalCountResetTimeSec = Calendar.SecondsOfDay;
    }

    /// <summary>
    /// The board no longer has this place. What it cost comes back by
    /// mail, with what those who are out from there bring home.
    /// </summary>
    static void Close(Call call, RequestForFollower place)
    {
        var owed = new List<Reward>();
        if (place.Opened && formerPlaces.GetValueOrDefault(place.SlotId) is > 0 and var price)
            owed.Add(Reward.Money(MoneyType.CASH, price));
        if (place.Requesting)
        {
            if (Tables.FollowerRequest.FindContext((uint)place.RequestId) is { } errand
                && Draw(call, place, errand) is (not 0 and var material, var count))
                owed.Add(Reward.Material(material, count));
            Release(call, place);
        }
        if (owed.Count > 0)
            Rewards.Promise(call, owed);
        call.Hero.RequestForFollowerMap.Remove(place.FollowerRequestIdx);
    }

    [At(Moment.ClockSetBack)]
    static void WaitFromNow(Call call)
    {
        foreach (var place in call.Hero.RequestForFollowerMap.Values.Where(place => place.Requesting))
        {
            var left = (long)Math.Min(SecondsLeft(call, place), RowOf(place).m_iRequestTime);
            call.State<ErrandEnds>().Of[place.FollowerRequestIdx] = Calendar.UnixSeconds + left;
        }
    }

    [At(Moment.NewDay)]
    static void ForgetRenewals(Call call) => call.Hero.FollowerRequestRenewalCount = 0;

    public static ExtendRequestForFollowerListResponse Open(Call call, ExtendRequestForFollowerListRequest request)
    {
        var place = call.Hero.RequestForFollowerMap.Values.Where(one => !one.Opened).MinBy(one => one.SlotId);
        var terms = Tables.FollowerRequestList.Collection.GetValueOrDefault((uint)(place?.SlotId ?? 0));
        Call.Require(place != null && terms != null && terms.m_iExtendLevel <= call.Hero.Level,
            ErrorCode.NotExistRenewalDataAvailable);
        Wallet.Pay(call, MoneyType.CASH, terms.m_iExtendCash);
        return call.Tell(new ExtendRequestForFollowerListResponse
        {
            CashPoint = call.User.CashPoint, ReqForFollower = Offer(call, place),
        });
    }

    public static RenewalRequestForFollowerResponse Renew(Call call, RenewalRequestForFollowerRequest request)
    {
        var waiting = call.Hero.RequestForFollowerMap.Values
            .Where(place => place is { Opened: true, Requesting: false })
            .ToList();
        Call.Require(waiting.Count > 0, ErrorCode.NotExistRenewalDataAvailable);
        Wallet.Pay(call, MoneyType.CASH, Errands.GetRenewalPrice(call.Hero.FollowerRequestRenewalCount++));
        waiting.ForEach(place => Offer(call, place));
        return call.Tell(new RenewalRequestForFollowerResponse
        {
            CashPoint = call.User.CashPoint,
            RenewalCount = call.Hero.FollowerRequestRenewalCount, RenewalList = { waiting },
        });
    }

    public static StartRequestForFollowerResponse Start(Call call, StartRequestForFollowerRequest request)
    {
        var place = Find(call, request.RequestForFollowerIdx, isRunning: false);
        var party = request.FollowerIdxList.Distinct().Select(index => Followers.AtHome(call, index)).ToList();
        Call.Require(party.Count == Errands.Party && request.FollowerIdxList.Count == Errands.Party,
            ErrorCode.DoNotHaveFollower);
        Call.Require(!party.Exists(one => one.Equipped), ErrorCode.DoNotHaveFollower);
        party.ForEach(follower => follower.Requesting = true);
        place.FollowerIdxList.Add(request.FollowerIdxList);
        place.Requesting = true;
        place.RequestEndTime = RowOf(place).m_iRequestTime;
        call.State<ErrandEnds>().Of[place.FollowerRequestIdx] = Calendar.UnixSeconds + RowOf(place).m_iRequestTime;
        return new() { ReqForFollower = place, FollowerList = { party } };
    }

    public static ClearRequestForFollowerResponse Finish(Call call, ClearRequestForFollowerRequest request)
    {
        var place = Find(call, request.RequestForFollowerIdx, isRunning: true);
        var row = RowOf(place);
        var left = SecondsLeft(call, place);
        Call.Require(request.UseCashOpen || left <= Grace, ErrorCode.ItIsFollowerWhoIsRequesting);
        if (request.UseCashOpen)
            Wallet.Pay(call, MoneyType.CASH, Errands.GetFinishPrice(row, left - Grace));
        if (Draw(call, place, row) is (not 0 and var material, var count))
            Rewards.Grant(call, RewardType.MATERIAL, material, count);
        return call.Tell(new ClearRequestForFollowerResponse
        {
            ClearFollowerIDXList = { Release(call, place) }, ReqForFollower = Offer(call, place),
        });
    }

    public static CancelRequestForFollowerResponse Cancel(Call call, CancelRequestForFollowerRequest request)
    {
        var place = Find(call, request.RequestForFollowerIdx, isRunning: true);
        place.RequestEndTime = SecondsLeft(call, place);
        if (place.RequestEndTime <= 0)
            throw new Refusal(ErrorCode.CanNotBeCanceldFollowerRequest,
                new CancelRequestForFollowerResponse { ReqForFollower = place });
        return new() { CancelFollowerIDXList = { Release(call, place) }, ReqForFollower = place };
    }

    static (uint Material, int Count) Draw(Call call, RequestForFollower place, FollowerRequestInfo row) =>
        Errands.Draw(row, [.. place.FollowerIdxList.Select(index => call.Hero.FollowerList[index].Grade)], call.Random);

    static RequestForFollower Find(Call call, long index, bool isRunning) =>
        call.Hero.RequestForFollowerMap.GetValueOrDefault(index) is { Opened: true } place
            && place.Requesting == isRunning
            ? place : throw new Refusal(ErrorCode.NotExistRenewalDataAvailable);

    static FollowerRequestInfo RowOf(RequestForFollower place) =>
        Tables.FollowerRequest.FindContext((uint)place.RequestId, true)!;

    static double SecondsLeft(Call call, RequestForFollower place)
    {
        var end = call.State<ErrandEnds>().Of.GetValueOrDefault(place.FollowerRequestIdx);
        return place.Requesting ? Math.Max(0, end - Calendar.UnixSeconds) : 0;
    }

    /// <summary>Opens a place with another errand than the one that it had.</summary>
    static RequestForFollower Offer(Call call, RequestForFollower place)
    {
        var others = Tables.FollowerRequest.Collection.Values.Where(row => row.m_uID != place.RequestId);
        place.Opened = true;
        place.RequestId = (int?)call.Random.Pick(others, row => row.m_iRequestChance)?.m_uID ?? place.RequestId;
        return place;
    }

    /// <summary>Ends an errand. Answers who has come back.</summary>
    static List<long> Release(Call call, RequestForFollower place)
    {
        var party = place.FollowerIdxList.ToList();
        party.ForEach(index => call.Hero.FollowerList[index].Requesting = false);
        place.FollowerIdxList.Clear();
        place.Requesting = false;
        place.RequestEndTime = 0;
        call.State<ErrandEnds>().Of.Remove(place.FollowerRequestIdx);
        return party;
    }
}
