using OvrinCommon;
using Rules.Model;
using Rules.Tables;
using Server.Arena;
using Server.Deeds;
using Server.MadeUp;
using Server.Mail;
using Server.Play;
using Server.Social;

namespace Server.Tests;

/// <summary>Weeks among made-up players: who they are, how they grow, and what a week pays.</summary>
public sealed class SeasonTests : BagRules
{
    public SeasonTests() => server.Act(player, call =>
    {
        Levels.RiseTo(call, 30);
        Outfitter.SetStory(call, 15);
    });

    [Fact]
    public void What_a_week_paid_and_nobody_took_comes_by_mail_once_the_next_week_pays()
    {
        server.Act(player, call => StoredGuild.All(call).MaxBy(guild => guild.Members.Count)!.Admit(call));
        PlayAWeek();
        var (rank, ofGuild) = server.Act(player,
            call => (Tables.Rank.Collection[Leagues.Of(call, BattleType.DUEL).RewardRank], call.State<BossEntry>().GuildGold));
        var ofBoss = Tables.WorldBossRank.Collection.Values.Single(row => row.m_iRankMin == 1).m_iRewardValue;
        Assert.Equal((0, 0, 0), Mailed());
        PlayAWeek();
        Assert.Equal((rank.m_iGold + ofGuild, rank.m_iCashBonus + ofBoss, rank.m_iHonorPoint), Mailed());
        server.Act(player, call =>
        {
            var ofDuels = Leagues.DayOf(call, BattleType.DUEL);
            var ofErenos = Leagues.DayOf(call, BattleType.WORLDBOSS);
            Assert.True(ofDuels.IsLeagueGetItReward && ofErenos.IsLeagueGetItReward && ofErenos.IsLeagueGetItGuildReward);
        });

        void PlayAWeek()
        {
            server.Act(player, call =>
            {
                Leagues.Settle(call, BattleType.DUEL, PVP_RESULT_STATUS.Win, against: Leagues.LeastPoints);
                BossRanking.Enter(call, damage: int.MaxValue);
            });
            Calendar.Now += TimeSpan.FromDays(7);
            server.Act(player, call => call.For(call.Hero.HeroIdx)); // the week turns for whoever is looked at
        }

        (int Gold, int Garnet, int Honor) Mailed() =>
            (Sum(MoneyType.GOLD), Sum(MoneyType.CASH), Sum(MoneyType.HONOR_POINT));

        int Sum(MoneyType type) => server.Act(player, call => call.State<Postbag>().Letters.SelectMany(letter => letter.Rewards)
            .Where(reward => reward.Type == RewardType.MONEY && reward.Id == (uint)type).Sum(reward => reward.Amount));
    }

    [Fact]
    public void A_guild_of_one_player_can_earn_the_last_reward_for_the_boss_in_a_week()
    {
        const int knockers = 3, fightsADay = 3;
        server.Act(player, call =>
        {
            var guild = new StoredGuild { Index = call.NextIndex() };
            call.States.Put(guild.Index, guild);
            guild.Admit(call, GuildPosition.MASTER);
            MadeUpPlayers.All(call).Take(knockers).ToList().ForEach(knocker => guild.Admit(knocker));
            for (var fight = 0; fight < 7 * fightsADay; fight++)
                BossRanking.Enter(call, damage: 1);
        });
        Calendar.Now += TimeSpan.FromDays(7);
        var gold = server.Act(player, call => call.For(call.Hero.HeroIdx)!.State<BossEntry>().GuildGold);
        Assert.Equal(Tables.WorldBossGuildReward.Collection.Values.Max(step => step.m_iGold), gold);
    }

    [Fact]
    public void Who_was_beaten_makes_up_for_half_of_what_he_lacked_and_ranks_higher() => server.Act(player, call =>
    {
        var rivals = MadeUpPlayers.All(call).OrderBy(rival => Stats.Of(rival).IWarPoint).ToList();
        var weak = rivals[10];
        var strong = rivals[^1];
        var least = Stats.Of(weak).IWarPoint;
        var most = Stats.Of(strong).IWarPoint;
        var points = Leagues.Of(weak, BattleType.DUEL).Points;
        MadeUpPlayers.Train(weak, power: most / 2);
        MadeUpPlayers.Train(strong, power: most / 2);
        Assert.InRange(Stats.Of(weak).IWarPoint, (least + most / 2) / 2, most / 2);
        Assert.Equal(most, Stats.Of(strong).IWarPoint);
        Assert.True(Leagues.Of(weak, BattleType.DUEL).Points > points);
    });

    [Fact]
    public void The_first_of_a_league_meets_several_rivals_and_whoever_fights_is_here() => server.Act(player, call =>
    {
        Leagues.Of(call, BattleType.SYNC_DUEL).Points = 5000;
        var rivals = Enumerable.Range(0, 50)
            .Select(_ => Leagues.FindRivals(call, BattleType.SYNC_DUEL, [call], 1).Single())
            .DistinctBy(rival => rival.Hero.HeroIdx).ToList();
        Assert.InRange(rivals.Count, 4, 8);

        var away = MadeUpPlayers.All(call).Find(rival => !Presence.IsHere(rival))!;
        ArenaRoom.Seat(away, guest: null, BattleType.SYNC_DUEL, index: 1, people: []);
        Assert.True(Presence.IsHere(away));
    });

    [Fact]
    public void Who_keeps_losing_meets_rivals_who_go_easier_on_him_until_he_wins_again_but_not_who_runs_away() => server.Act(player, call =>
    {
        var rival = MadeUpPlayers.All(call)[0];
        Leagues.Of(rival, BattleType.SYNC_DUEL).Points = 5000; // always more than his
        var usual = Power();
        Play(PVP_RESULT_STATUS.Disconnect);
        Play(PVP_RESULT_STATUS.Lose, matches: 2);
        Assert.Equal(usual, Power());
        Play(PVP_RESULT_STATUS.Lose);
        Assert.InRange(Power(), usual * 0.6, usual * 0.8);
        Play(PVP_RESULT_STATUS.Win);
        Assert.Equal(usual, Power());

        int Power() => Leagues.StatsAgainst([call], rival, BattleType.SYNC_DUEL).IWarPoint;

        void Play(PVP_RESULT_STATUS outcome, int matches = 10)
        {
            for (var match = 0; match < matches; match++)
                Leagues.Settle(call, BattleType.SYNC_DUEL, outcome, against: Leagues.LeastPoints);
        }
    });
}
