/*
 * Runs friend lists, recommendations, search and the requests that begin or end a friendship. The
 * facts lie in the Friendships state of both heroes; for a made-up player Friendships.Of gives a
 * new empty one, so the real player's side is what counts. RelationOf reads a relation from that
 * state, Change picks a step by relation and request type, and Ask, Accept or Friendships.Sever
 * carry it out on both sides. ForAll repeats a step for each named hero, and FriendGifts uses it
 * too.
 */
using OvrinCommon;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using Server.Deeds;
using Server.MadeUp;
using Server.Web;
using static OvrinProtocol.E_FRIEND_LIST_TYPE;

namespace Server.Social;

/// <summary>
/// Who is whose friend. What fails for one of several heroes is told beside what succeeds for the others.
/// </summary>
[Family]
static class Friends
{
    /// <summary>
    /// MadeUpOnPage must stay below Page: the difference, here 8, is the number of places for
    /// people on a page, and Strangers divides by it.
    /// </summary>
    const int Page = 10, Newest = 200, MadeUpOnPage = 2, Welcomers = 2;

    public static FriendListResponse List(Call call, FriendListRequest request)
    {
        var own = Friendships.Of(call);
        var others = request.FriendListType switch
        {
            FriendList => call.ForEach([.. own.Friends.Keys]),
            FriendListAcceptWait => call.ForEach(own.AskedBy),
            FriendListRequestWait => call.ForEach(own.Asked),
            _ => Recommend(call, request.RecommandPageCount),
        };
        var reply = new FriendListResponse { FriendListType = request.FriendListType };
        foreach (var other in others)
        {
            // Has to come before Describe, which reads the gift to tell whether there is one to
            // receive.
            FriendGifts.TakeFromMadeUp(call, other);
            reply.FriendListMap[other.Hero.HeroIdx] = Describe(call, other, request.NeedWarPoint);
        }
        return reply;
    }

    /// <summary>A page of heroes who might become friends. After the last one comes the first again.</summary>
    static IEnumerable<Call> Recommend(Call call, int page)
    {
        // Pages count from 1, and anything lower means the first. With 3 pages, page 4 gives (4 -
        // 1) % 3 = 0, the first again. Without strangers there are no pages, and the check avoids
        // a modulo by zero.
        var pages = Strangers(call).Chunk(Page).ToList();
        return pages.Count > 0 ? pages[(Math.Max(1, page) - 1) % pages.Count] : [];
    }

    /// <summary>People first; but of those on a page some are made-up players, however many people there are.</summary>
    static IEnumerable<Call> Strangers(Call call)
    {
        // The 200 are counted before the filter, so made-up players and the caller's own heroes
        // among them leave fewer people.
        var people = call.ForEach(call.Server.Accounts.NewestHeroes(Newest))
            .Where(other => !other.Account.IsMadeUp && other.Account != call.Account);
        // Each hero gets a page number, people by eights and made-up players by twos. The sort is
        // stable, so within a page people stay ahead. With 20 people, the third page has 4 of them
        // and 2 made-up players, and Recommend fills it up with 4 made-up players numbered for the
        // next pages.
        return Unknown(people).Select((other, place) => (other, Page: place / (Page - MadeUpOnPage)))
            .Concat(Unknown(MadeUpPlayers.All(call)).Select((other, place) => (other, Page: place / MadeUpOnPage)))
            .OrderBy(entry => entry.Page)
            .Select(entry => entry.other);

        IEnumerable<Call> Unknown(IEnumerable<Call> heroes) =>
            heroes.Where(other => RelationOf(call, other) == FriendListNone);
    }

    /// <summary>
    /// Whoever opens the screen of friends finds requests there, the first time.
    /// The lobby, which only asks for dots, brings none about.
    /// </summary>
    static void Welcome(Call call)
    {
        if (Friendships.Of(call) is not { IsWelcomed: false } own)
            return;
        // Set before anybody asks, so the welcome isn't repeated even if no made-up player was
        // found.
        own.IsWelcomed = true;
        // The last of the order are taken, far from the first page of recommendations if there are
        // many. The made-up player is the one who asks, so the request waits in this hero's
        // AskedBy until it is answered.
        foreach (var other in Strangers(call).Where(other => other.Account.IsMadeUp).TakeLast(Welcomers))
            Ask(other, call);
    }

    public static FriendSearchResponse Search(Call call, FriendSearchRequest request) =>
        call.For(request.NickName) is { } other
        ? new() { FriendInfo = Describe(call, other), FriendListType = RelationOf(call, other) }
        : new() { ReturnCode = ErrorCode.SearchFailed };

    public static FriendLimitInfoResponse TellLimits(Call call, FriendLimitInfoRequest request)
    {
        // Comes before the counts are read, so that the new requests are in
        // FriendReceiveWaitCount.
        Welcome(call);
        var own = Friendships.Of(call);
        return new()
        {
            FriendDeleteLimit = own.PartingsToday, FriendReqeustLimitDaily = own.RequestsToday,
            FriendRequestWaitCount = own.Asked.Count, FriendReceiveWaitCount = own.AskedBy.Count,
            NextFriendLimitRefreshDateUtc = Presence.Utc(Calendar.EndOfDay).ToOADate(),
        };
    }

    public static FriendRequestResponse Request(Call call, FriendRequestRequest request)
    {
        // A type outside the range refuses the whole request, before any hero is touched. A wrong
        // relation fails only for the hero concerned.
        Call.Require(
            request.RequestType is >= E_FRIEND_REQUEST_TYPE.FriendRequest and <= E_FRIEND_REQUEST_TYPE.FriendDelete,
            ErrorCode.FriendRequestError);
        var own = Friendships.Of(call);
        var reply = new FriendRequestResponse { RequestType = request.RequestType };
        ForAll(call, request.RequestList, reply.FailList, reply.FailErrorList, other =>
        {
            var result = Change(call, other, request.RequestType);
            if (result != ErrorCode.Ok)
                return result;
            // Described after the change, so the entry shows the new state, such as the grade of a
            // fresh friendship.
            reply.SuccessList.Add(Describe(call, other));
            // A plain request can end in friendship at once, with a made-up player or when two
            // requests cross. An accepted one is listed here too.
            if (RelationOf(call, other) == FriendList)
                reply.InstantFriendList.Add(reply.SuccessList[^1]);
            return result;
        });
        // Read after the loop, so the counts include what this request changed.
        reply.Heroupdateinfos = new()
        {
            HasFriendDeleteLimit = true, FriendDeleteLimit = own.PartingsToday,
            HasFriendRequestLimitDaily = true, FriendRequestLimitDaily = own.RequestsToday,
            HasFriendRequestWaitCount = true, FriendRequestWaitCount = own.Asked.Count,
            HasFriendReceiveWaitCount = true, FriendReceiveWaitCount = own.AskedBy.Count,
        };
        return reply;
    }

    /// <summary>Does something for each hero that a request names, and notes for whom it fails.</summary>
    internal static void ForAll(Call call, IList<CommonOtherHeroInfoBase> named,
        IList<CommonOtherHeroInfoBase> failed, IList<ErrorCode> reasons, Func<Call, ErrorCode> deed)
    {
        // Too long a list is refused as a whole, while an empty one passes and does nothing.
        Call.Require(named.Count <= FriendRules.MostInList, ErrorCode.FriendRequestError);
        foreach (var hero in named)
        {
            // Heroes are handled in turn, so a duplicate meets the result of the first. Deleting
            // the same friend twice succeeds once, then fails with FriendDeleteError.
            var result = call.For(hero.HeroIdx) is { } other ? deed(other) : ErrorCode.SearchFailed;
            if (result == ErrorCode.Ok)
                continue;
            // Both lists grow together: the reason at an index belongs to the hero at the same
            // index.
            failed.Add(hero);
            reasons.Add(result);
        }
    }

    static ErrorCode Change(Call call, Call other, E_FRIEND_REQUEST_TYPE type)
    {
        var own = Friendships.Of(call);
        // The order of the cases matters: the specific pairs come first, and the ones with a
        // discard catch what is left. Cases that break go on to Sever; the others return their own
        // result.
        switch (type, RelationOf(call, other))
        {
            case (E_FRIEND_REQUEST_TYPE.FriendRequest, FriendListNone) when other.Account != call.Account:
                return Ask(call, other);
            case (E_FRIEND_REQUEST_TYPE.FriendRequest, FriendListAcceptWait): // two requests have crossed
                return Accept(call, other, ErrorCode.MyFriendAutoMaxError);
            // Already friends, already asked, or a hero of the caller's own account.
            case (E_FRIEND_REQUEST_TYPE.FriendRequest, _):
                return ErrorCode.FriendRequestError;
            case (E_FRIEND_REQUEST_TYPE.FriendAccept, FriendListAcceptWait):
                return Accept(call, other, ErrorCode.MyFriendMaxError);
            case (E_FRIEND_REQUEST_TYPE.FriendCancel, FriendListRequestWait):
            case (E_FRIEND_REQUEST_TYPE.FriendReject, FriendListAcceptWait):
                break;
            case (E_FRIEND_REQUEST_TYPE.FriendDelete, FriendList):
                // Only ending a friendship counts against the daily limit; cancelling and
                // rejecting a request are free.
                if (own.PartingsToday >= FriendRules.PartingsADay)
                    return ErrorCode.FriendDeleteLimit;
                own.PartingsToday++;
                break;
            case (E_FRIEND_REQUEST_TYPE.FriendCancel, _):
                return ErrorCode.FriendCancelError;
            case (E_FRIEND_REQUEST_TYPE.FriendDelete, _):
                return ErrorCode.FriendDeleteError;
            // An accept or a reject with no request waiting ends here.
            default:
                return ErrorCode.FriendAcceptError;
        }
        Friendships.Sever(call, other);
        return ErrorCode.Ok;
    }

    /// <summary>Asks somebody to be a friend. Made-up players say yes at once.</summary>
    static ErrorCode Ask(Call call, Call other)
    {
        var own = Friendships.Of(call);
        var theirs = Friendships.Of(other);
        // All limits are checked before anything is written, so a refusal leaves both heroes and
        // the daily count as they were. For a made-up player the lists in theirs are empty, so its
        // two checks pass.
        if (own.Friends.Count >= FriendRules.MostInList)
            return ErrorCode.MyFriendMaxError;
        if (own.RequestsToday >= FriendRules.RequestsADay)
            return ErrorCode.FriendRequestDailyLimitExceed;
        if (own.Asked.Count >= FriendRules.MostInList)
            return ErrorCode.FriendRequestWaitExceed;
        if (theirs.Friends.Count >= FriendRules.MostInList)
            return ErrorCode.OtherFriendMaxError;
        if (theirs.AskedBy.Count >= FriendRules.MostInList)
            return ErrorCode.FriendAcceptWaitExceed;
        // Cancelling doesn't give this back, since Sever leaves the daily counts alone.
        own.RequestsToday++;
        own.Asked.Add(other.Hero.HeroIdx);
        theirs.AskedBy.Add(call.Hero.HeroIdx);
        return other.Account.IsMadeUp ? Accept(call, other, ErrorCode.MyFriendAutoMaxError) : ErrorCode.Ok;
    }

    /// <summary>
    /// The caller chooses the error for its own full list, as becoming friends automatically is
    /// told apart from accepting by hand. When either list is full, a waiting request stays.
    /// </summary>
    static ErrorCode Accept(Call call, Call other, ErrorCode ownListIsFull)
    {
        if (Friendships.Of(call).Friends.Count >= FriendRules.MostInList)
            return ownListIsFull;
        if (Friendships.Of(other).Friends.Count >= FriendRules.MostInList)
            return ErrorCode.OtherFriendAutoMaxError;
        Friendships.Bind(call, other);
        // Needs Bind first: Give looks for the friendship in the taker's list.
        FriendGifts.TakeFromMadeUp(call, other);
        return ErrorCode.Ok;
    }

    /// <summary>
    /// Looks only at the state of call, so it also works when other is a made-up player without
    /// lists.
    /// </summary>
    static E_FRIEND_LIST_TYPE RelationOf(Call call, Call other)
    {
        var own = Friendships.Of(call);
        var index = other.Hero.HeroIdx;
        if (own.Friends.ContainsKey(index))
            return FriendList;
        if (own.AskedBy.Contains(index))
            return FriendListAcceptWait;
        return own.Asked.Contains(index) ? FriendListRequestWait : FriendListNone;
    }

    /// <summary>
    /// Counts whole days: 36 hours of friendship look up day 1. A start later than now counts as
    /// day 0. The table must have a grade for every such number, as null isn't handled.
    /// </summary>
    internal static FriendGradeInfo GradeOf(Friendships.Friendship friendship) =>
        Tables.FriendGrade.GetFriendRank(Math.Max(0, (Calendar.Now - friendship.Since).Days))!;

    static FriendInfo Describe(Call call, Call other, bool withWarPoint = false)
    {
        var own = Friendships.Of(call);
        var hero = other.Hero;
        var info = new FriendInfo
        {
            AccountIdx = other.Account.Index, HeroIdx = hero.HeroIdx,
            HeroDbIdx = OtherHeroes.Database, HeroId = hero.HeroId, Nickname = hero.Nickname,
            HeroLevel = hero.Level, FriendMasterLevel = other.User.MasterLevel, MasterLevel = other.User.MasterLevel,
            IsLogin = Presence.IsHere(other), LastLoginUtcDate = Presence.LastVisitUtc(other).ToOADate(),
            WarPoint = withWarPoint ? OtherHeroes.WarPointOf(other) : 0, CountryCode = OtherHeroes.CountryOf(other),
        };
        // For anybody but a friend, the grade, date and gift fields keep their defaults.
        if (own.Friends.TryGetValue(hero.HeroIdx, out var friendship))
        {
            info.FriendGrade = (int)GradeOf(friendship).m_eFriendGradeType;
            info.FriendConfirmDateUtc = Presence.Utc(friendship.Since).ToOADate();
            info.IsSendable = own.MayGiveTo(hero.HeroIdx);
            info.IsReceiveable = own.MayTake(friendship);
        }
        return info;
    }
}
