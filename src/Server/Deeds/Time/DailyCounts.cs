using Rules.Model;
using Server.Web;

namespace Server.Deeds;

/// <summary>What players may do so often, or have done so long, each day.</summary>
static class DailyCounts
{
    /// <summary>
    /// Tells all families of the days, weeks and months that have begun for an account. A clock that was set back
    /// begins none, and stops none to come.
    /// </summary>
    public static void Run(Call call)
    {
        var last = call.Account.Record.Day;
        var today = Calendar.Day;
        if (today == last)
            return;
        call.Account.Record.Day = today;
        foreach (var hero in call.OwnHeroes)
        {
            hero.Pass(today > last ? Moment.NewDay : Moment.ClockSetBack);
            if (Calendar.WeekOf(today) > Calendar.WeekOf(last))
                hero.Pass(Moment.NewWeek);
            if (Calendar.MonthOf(today) > Calendar.MonthOf(last))
                hero.Pass(Moment.NewMonth);
        }
    }

    [At(Moment.NewDay)]
    static void BeginDay(Call call)
    {
        var hero = call.Hero;
        hero.DailyInvasionCount = Math.Max(hero.DailyInvasionCount, HeroData.DailyTickets);
        hero.DailyInvasionBuyCount = ChallengeRules.DailyBuys;
    }
}
