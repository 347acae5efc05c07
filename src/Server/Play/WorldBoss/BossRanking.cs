using OvrinCommon;
using OvrinProtocol;
using Rules.Matches;
using Rules.Tables;
using Server.Arena;
using Server.Deeds;
using Server.MadeUp;
using Server.Social;
using Server.Web;

namespace Server.Play;

/// <summary>What a week has seen of the world boss.</summary>
sealed class BossWeek
{
    public Dictionary<long, long> DamageOfHeroes = [];
    public Dictionary<long, int> FightsOfGuilds = [];
}

/// <summary>A hero's part in a week's fights against the world boss.</summary>
sealed class BossEntry
{
    /// <summary>The week in which the hero has fought last; 0 when that has been settled.</summary>
    public int Week;

    /// <summary>What the week that was settled last pays for.</summary>
    public int Place, GuildGold;
}

/// <summary>
/// The week's ranking by the sum of damage to the world boss, and what it pays to heroes and their guilds.
/// </summary>
static class BossRanking
{
    const int PageSize = MatchRules.RankersOfAPage, FirstLevel = 20;

    /// <summary>
    /// What a hero does to the boss in a fight, for each point of his power: weak or strong, it is about that.
    /// </summary>
    public const int DamageOfPower = 2;

    /// <summary>How many fights of a made-up member his guild counts in a week.</summary>
    const int FightsOfAMember = 3;

    static BattleNotifyInfo Due(Call call) => Leagues.DayOf(call, BattleType.WORLDBOSS);

    /// <summary>What a week has seen. It is filed below 0, where no hero or guild is.</summary>
    static BossWeek Of(Call call, int week) => call.States.Of<BossWeek>(-week);

    public static void Enter(Call call, long damage)
    {
        var week = Of(call, call.State<BossEntry>().Week = Calendar.Week);
        var hero = call.Hero;
        week.DamageOfHeroes[hero.HeroIdx] = week.DamageOfHeroes.GetValueOrDefault(hero.HeroIdx) + damage;
        if (hero.GuildIdx != 0)
            week.FightsOfGuilds[hero.GuildIdx] = week.FightsOfGuilds.GetValueOrDefault(hero.GuildIdx) + 1;
    }

    /// <summary>A week's ranking, the best first. Made-up players who are strong enough have fought, too.</summary>
    static List<(long Hero, long Damage)> Table(Call call, int week)
    {
        var sums = new Dictionary<long, long>(Of(call, week).DamageOfHeroes);
        foreach (var player in MadeUpPlayers.All(call).Where(one => MadeUpPlayers.Of(one)!.Level >= FirstLevel))
            sums[player.Hero.HeroIdx] = sums.GetValueOrDefault(player.Hero.HeroIdx) + DamageOfMadeUp(player, week);
        return [.. sums.Where(one => call.Server.Accounts.FindByHero(one.Key) != null)
            .OrderBy(one => (-one.Value, one.Key))
            .Select(one => (one.Key, one.Value))];
    }

    /// <summary>Who has come far fights him often: once a week at level 20, and nine times at level 60.</summary>
    static long DamageOfMadeUp(Call player, int week)
    {
        var fights = Math.Pow(MadeUpPlayers.Of(player)!.Level / (double)FirstLevel, 2);
        var luck = 0.5 + new Random(week * 100 + (int)player.Hero.HeroIdx).NextDouble();
        return (long)(luck * fights * DamageOfPower * Stats.Of(player).IWarPoint);
    }

    static int FightsOfGuild(Call call, int week)
    {
        if (StoredGuild.Find(call, call.Hero.GuildIdx) is not { } guild)
            return 0;
        var ofMadeUp = guild.Members.Count(member => member.IsMadeUp) * FightsOfAMember;
        return Of(call, week).FightsOfGuilds.GetValueOrDefault(guild.Index) + ofMadeUp;
    }

    public static RequireBattleInfoListResponse List(Call call, int page)
    {
        var table = Table(call, Calendar.Week);
        var own = table.FindIndex(line => line.Hero == call.Hero.HeroIdx);
        // Until the hero has a new place, that for which a reward waits.
        var isDue = Due(call) is { IsLeagueGetItReward: true } or { IsLeagueGetItGuildReward: true };
        var placeBefore = isDue ? call.State<BossEntry>().Place : -1;
        return new()
        {
            BattleType = (int)BattleType.WORLDBOSS, IsDrag = page > 0, TotalWorldbossRankerCount = table.Count,
            GuildWorldBossParticipateCount = FightsOfGuild(call, Calendar.Week),
            WorldbossMyRankinfo = new()
            {
                GradeRanking = own >= 0 ? own + 1 : placeBefore,
                BattleType = (int)BattleType.WORLDBOSS,
                LeagueRankPoint = own < 0 ? 0 : int.CreateSaturating(table[own].Damage),
                LeagueResetTimeSec = Calendar.SecondsOfWeek,
            },
            BattleRankerList =
            {
                from line in table.Index().Skip(page * PageSize).Take(PageSize)
                select BattleHub.Describe(call.For(line.Item.Hero)!, BattleType.WORLDBOSS, line.Index + 1,
                    int.CreateSaturating(line.Item.Damage)),
            },
        };
    }

    static WorldBossRankInfo? RewardOf(int place) =>
        Tables.WorldBossRank.Collection.Values
            .FirstOrDefault(row => row.m_iRankMin <= place && place <= row.m_iRankMax);

    [At(Moment.ClockSetBack)]
    static void CountForNow(Call call)
    {
        if (call.States.Find<BossEntry>(call.Hero.HeroIdx) is { } own)
            own.Week = Math.Min(own.Week, Calendar.Week);
    }

    [At(Moment.NewWeek)]
    static void SettleWeek(Call call)
    {
        if (call.Account.IsMadeUp
            || call.States.Find<BossEntry>(call.Hero.HeroIdx) is not { Week: > 0 and var week } own
            || week >= Calendar.Week)
            return;
        // Only one of each can wait here: the last one, if nobody took it, goes on by mail.
        if (Due(call).IsLeagueGetItReward && RewardOf(own.Place) is { } last)
            Rewards.Promise(call, [new(last.m_eRewardType, last.m_uRewardTIDRef, last.m_iRewardValue)]);
        if (Due(call).IsLeagueGetItGuildReward)
            Rewards.Promise(call, [Reward.Money(MoneyType.GOLD, own.GuildGold)]);
        var fights = FightsOfGuild(call, week);
        own.Week = 0;
        own.Place = Table(call, week).FindIndex(line => line.Hero == call.Hero.HeroIdx) + 1;
        own.GuildGold = Tables.WorldBossGuildReward.Collection.Values
            .Where(step => step.m_iNeedValue <= fights)
            .Max(step => (int?)step.m_iGold) ?? 0;
        Due(call).IsLeagueGetItReward = RewardOf(own.Place) != null;
        Due(call).IsLeagueGetItGuildReward = own.GuildGold > 0;
    }

    public static RequireLeagueRewardResponse TakeWeekly(Call call, bool isOfGuild)
    {
        var own = call.State<BossEntry>();
        var due = Due(call);
        Call.Require(isOfGuild ? due.IsLeagueGetItGuildReward : due.IsLeagueGetItReward, ErrorCode.ThereIsNoReward);
        if (isOfGuild)
            Rewards.Grant(call, Reward.Money(MoneyType.GOLD, own.GuildGold));
        else if (RewardOf(own.Place) is { } row)
            Rewards.Grant(call, row.m_eRewardType, row.m_uRewardTIDRef, row.m_iRewardValue);
        due.IsLeagueGetItGuildReward &= !isOfGuild;
        due.IsLeagueGetItReward &= isOfGuild;
        return call.Tell(new RequireLeagueRewardResponse
        {
            BattleType = (int)BattleType.WORLDBOSS, IsLeagueGetItReward = due.IsLeagueGetItReward,
            IsLeagueGetItGuildReward = due.IsLeagueGetItGuildReward,
        });
    }
}
