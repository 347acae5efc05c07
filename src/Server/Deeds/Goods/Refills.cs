using OvrinCommon;
using Rules.Matches;
using Rules.Model;
using Rules.Tables;
using Server.Accounts;

namespace Server.Deeds;

/// <summary>Goods that come back by themselves, one after the other, until there are enough.</summary>
static class Refills
{
    /// <param name="Enough">None come beyond that.</param>
    /// <param name="Clock">How long it takes, and how many come then.</param>
    sealed record Goods(Func<Account, Hero, int> Enough, Func<(TimeSpan Every, int Count)> Clock)
    {
        public Goods(TimeSpan every, Func<Account, Hero, int> enough) : this(enough, () => (every, 1))
        {
        }
    }

    static readonly Dictionary<MoneyType, Goods> all = new()
    {
        [MoneyType.STAMINA] = new(TimeSpan.FromMinutes(5),
            (account, hero) => Tables.PCLevel.GetMaxStamina(hero.Level, account.User.MasterLevel)),
        [MoneyType.RAID_TICKET] = new(TimeSpan.FromHours(1), (_, _) => HeroData.RaidTickets),
        [MoneyType.INFINITE_TOWER_TICKET] = new(TimeSpan.FromHours(2), (_, _) => HeroData.TowerTickets),
        [MoneyType.PVP_TICKET] = OfBattle(BattleType.DUEL),
        [MoneyType.TEAM_TICKET] = OfBattle(BattleType.TEAM),
        [MoneyType.SYNC_DUEL_TICKET] = OfBattle(BattleType.SYNC_DUEL),
        [MoneyType.WORLDBOSS_TICKET] = OfBattle(BattleType.WORLDBOSS),
    };

    static Goods OfBattle(BattleType type)
    {
        return new((_, _) => Enough(), Clock);

        int Enough() => type == BattleType.WORLDBOSS
            ? HeroData.WorldBossTickets
            : Tables.Battle.GetMaxTicket(type);

        (TimeSpan, int) Clock()
        {
            var row = MatchRules.RowOf(type);
            return (TimeSpan.FromSeconds(row.m_iTicketRegenTime), row.m_iTicketRegenValue);
        }
    }

    /// <summary>
    /// Adds what is due by now to the chosen hero, and starts the clocks of what he has begun to spend.
    /// </summary>
    public static void Run(Account account)
    {
        if (account.Hero is { Notify: not null } hero)
            foreach (var type in all.Keys)
                Run(account, hero, type);
    }

    /// <summary>
    /// How many the hero has, and the seconds until the next one. What has enough asks again in its usual time.
    /// </summary>
    public static (int Count, double Seconds) Ask(Account account, Hero hero, MoneyType type)
    {
        if (!all.TryGetValue(type, out var goods))
            return default;
        Run(account, hero, type);
        var isDue = Clocks(account, hero).TryGetValue((int)type, out var due);
        var seconds = isDue ? Math.Max(1, due - Now) : goods.Clock().Every.TotalSeconds;
        return (Wallet.Balance(account.User, hero, type), seconds);
    }

    static long Now => Calendar.UnixSeconds;

    static IDictionary<int, long> Clocks(Account account, Hero hero)
    {
        if (!account.Record.Refills.TryGetValue(hero.HeroIdx, out var refills))
            account.Record.Refills.Add(hero.HeroIdx, refills = new());
        return refills.Due;
    }

    static void Run(Account account, Hero hero, MoneyType type)
    {
        var goods = all[type];
        var clocks = Clocks(account, hero);
        var count = Wallet.Balance(account.User, hero, type);
        var enough = goods.Enough(account, hero);
        var clock = goods.Clock();
        var every = (long)clock.Every.TotalSeconds;
        if (count >= enough)
        {
            clocks.Remove((int)type);
            return;
        }
        if (!clocks.TryGetValue((int)type, out var due))
            due = Now + every;
        due = Math.Min(due, Now + every); // the clock may have been set back
        var times = due > Now ? 0 : 1 + (Now - due) / every;
        var more = times * clock.Count;
        if (more > 0)
            Wallet.Add(account.User, hero, type, (int)Math.Min(enough - count, more));
        if (count + more >= enough)
            clocks.Remove((int)type);
        else
            clocks[(int)type] = due + times * every;
    }
}
