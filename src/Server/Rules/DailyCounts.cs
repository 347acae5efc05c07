using Game.Model;
using Server.Accounts;

namespace Server.Rules;

/// <summary>What players may do so often, or have done so long, each day.</summary>
static class DailyCounts
{
    /// <summary>Begins them anew for all heroes of an account, unless that has happened today.</summary>
    public static void Run(Account account)
    {
        if (account.Record.Day == Calendar.Day)
            return;
        account.Record.Day = Calendar.Day;
        foreach (var hero in account.User.HeroList)
        {
            hero.AccessTimeAccumulatedMin = 0;
            hero.AccessTimeRewardList.Clear();
            hero.DailyInvasionCount = Math.Max(hero.DailyInvasionCount, HeroData.DailyTickets);
            hero.DailyInvasionBuyCount = 0;
        }
    }
}
