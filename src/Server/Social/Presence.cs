using Rules.Model;
using Server.Deeds;
using Server.Web;

namespace Server.Social;

/// <summary>When a hero was last played. Made-up players come and go by the hour.</summary>
sealed class Presence
{
    const int MostHoursAway = 30;

    /// <summary>In the server's time.</summary>
    public DateTime LastLogin;

    public static DateTime Utc(DateTime serverTime) => serverTime - NetworkData.ServerZone;

    public static bool IsHere(Call call) => call.Account.IsMadeUp ? HoursAway(call) == 0 : call.Server.Chat.IsHere(call.Hero.HeroIdx);

    public static DateTime LastVisitUtc(Call call) => Utc(
        call.Account.IsMadeUp ? Calendar.Now.AddHours(-HoursAway(call))
        : IsHere(call) ? Calendar.Now : call.States.Find<Presence>(call.Hero.HeroIdx)?.LastLogin ?? Calendar.Now);

    /// <summary>A third of them is here at any time.</summary>
    static int HoursAway(Call call) => (call.Hero.Nickname.Sum(letter => letter) + Calendar.Now.Hour) is var turn && turn % 3 == 0 ? 0 : 1 + turn % MostHoursAway;

    [At(Moment.Login), At(Moment.Chosen)]
    static void Arrive(Call call)
    {
        if (call.Hero.HeroIdx == call.User.ActiveHeroIdx)
            call.State<Presence>().LastLogin = Calendar.Now;
    }
}
