using Ovrin2Protocol;
using Rules.Model;
using Server.Deeds;
using Server.Web;

namespace Server.Daily;

/// <summary>
/// Gifts for the minutes that a hero has been played today. The client counts them, but no faster than this clock.
/// </summary>
[Family]
static class AccessTimes
{
    /// <summary>The client may be ahead by this: two clocks never quite agree.</summary>
    static readonly TimeSpan leeway = TimeSpan.FromSeconds(10);

    sealed class Sitting
    {
        public DateTime Since;
        public int MinutesThen;
    }

    public static AccessTimeUpdateResponse Update(Call call, AccessTimeUpdateRequest request)
    {
        Count(call, request.AccessTimeMins);
        return new();
    }

    public static AccessTimeGetRewardResponse Take(Call call, AccessTimeGetRewardRequest request)
    {
        var minutes = Count(call, request.CurrentAccessTimeMins);
        var taken = call.Hero.AccessTimeRewardList;
        var due = Tables.AccessTime.Collection.Values
            .Where(row => row.m_iTime <= minutes && !taken.Contains((int)row.m_uID))
            .ToList();
        Call.Require(due.Count > 0, Refusal.Silently);
        foreach (var row in due)
        {
            taken.Add((int)row.m_uID);
            Rewards.Grant(call, row.m_eTimeRewardType, row.m_uTimeRewardTIDRef, row.m_iTimeRewardValue);
        }
        return call.Tell(new AccessTimeGetRewardResponse
        {
            ChangeAccessTimeRewardList = { due.Select(row => (int)row.m_uID) },
        });
    }

    /// <summary>The minutes that the hero has been played today. They never become less.</summary>
    static int Count(Call call, int told)
    {
        var sitting = call.State<Sitting>();
        var possible = sitting.MinutesThen + (Calendar.Now + leeway - sitting.Since).TotalMinutes;
        var played = Math.Min(told, (int)Math.Min(AccessTimeRewardData.MostMinutes, possible));
        return call.Hero.AccessTimeAccumulatedMin = Math.Max(call.Hero.AccessTimeAccumulatedMin, played);
    }

    [At(Moment.Login), At(Moment.Chosen), At(Moment.ClockSetBack)]
    static void Arrive(Call call) => call.States.Put(call.Hero.HeroIdx, new Sitting
    {
        Since = Calendar.Now, MinutesThen = call.Hero.AccessTimeAccumulatedMin,
    });

    [At(Moment.NewDay)]
    static void BeginDay(Call call)
    {
        call.Hero.AccessTimeAccumulatedMin = 0;
        call.Hero.AccessTimeRewardList.Clear();
        if (call.States.Find<Sitting>(call.Hero.HeroIdx) is { } sitting)
        {
            sitting.Since = Calendar.Now.Date;
            sitting.MinutesThen = 0;
        }
    }
}
