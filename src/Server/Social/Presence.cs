using Rules.Model;
using Server.Deeds;
using Server.Web;

namespace Server.Social;

/// <summary>
/// When a hero was last played. Made-up players come for some hours and
/// stay away for twice as many, each at a pace of his own.
/// </summary>
sealed class Presence
{
    const int LongestStay = 10;

    /// <summary>How long a made-up player is still here after he has said something or fought.</summary>
    static readonly TimeSpan afterDeeds = TimeSpan.FromMinutes(10);

    /// <summary>When the hero's player came in last, in the server's time.</summary>
    public DateTime LastLogin;

    public static DateTime Utc(DateTime serverTime) => serverTime - NetworkData.ServerZone;

    public static bool IsHere(Call call) =>
        call.Account.IsMadeUp ? LeftAt(call) == null : call.Server.Chat.IsHere(call.Hero.HeroIdx);

    public static DateTime LastVisitUtc(Call call)
    {
        if (IsHere(call))
            return Utc(Calendar.Now);
        var visit = call.Account.IsMadeUp ? LeftAt(call) : call.States.Find<Presence>(call.Hero.HeroIdx)?.LastLogin;
        return Utc(visit ?? Calendar.Now);
    }

    /// <summary>When a made-up player was last here; null while he is.</summary>
    static DateTime? LeftAt(Call call)
    {
        var now = Calendar.Now;
        var luck = call.Hero.Nickname.Sum(letter => letter);
        var stay = TimeSpan.FromHours(1 + luck % LongestStay);
        var sinceArrival = TimeSpan.FromTicks((now.Ticks + luck * TimeSpan.TicksPerMinute * 47) % (3 * stay.Ticks));
        var seen = call.States.Find<Presence>(call.Hero.HeroIdx)?.LastLogin ?? default;
        if (sinceArrival < stay || (now - seen).Duration() < afterDeeds)
            return null;
        var left = now - sinceArrival + stay;
        return seen > left && seen < now ? seen : left;
    }

    /// <summary>Notes that a made-up player is here, since he has said something or fought.</summary>
    public static void Show(Call madeUp) => madeUp.State<Presence>().LastLogin = Calendar.Now;

    [At(Moment.Login), At(Moment.Chosen)]
    static void Arrive(Call call)
    {
        if (call.Hero.HeroIdx == call.User.ActiveHeroIdx)
            call.State<Presence>().LastLogin = Calendar.Now;
    }
}
