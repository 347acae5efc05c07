using System.Globalization;
using Engine.Core;
using Game.App;
using OvrinCommon;
using Rules.Matches;
using Rules.Model;
using Rules.Tables;

namespace Game.Tests;

/// <summary>What begins, ends or is reached, and who hears of it.</summary>
public sealed class TimedEventTests
{
    readonly World world = new();
    static readonly List<string> heard = [];

    public TimedEventTests()
    {
        heard.Clear();
        ComponentFactory.AddChildComponent<VezProxyManager>();
        ComponentFactory.AddChildComponent<VezTimeManager>();
        new GameObject("Listener").Add<Listener>();
    }

    sealed class Listener : EventMessageHandler
    {
        public override void OnResetAccessReward() => heard.Add("new day");
        public override void OnUpdateWorldBossTime() => heard.Add($"boss {VezDataManager.worldBossData.bossType}");
    }

    static HotTimeEvents List(params ReadOnlySpan<(HOT_TIME_EVENT_BUFF Buff, double Start, double End)> events)
    {
        var list = new HotTimeEvents();
        foreach (var (buff, start, end) in events)
            list.Events.Add(new OvrinCommon.HotTimeEvent
            {
                EventType = HOT_TIME_EVENT_CONTENT.HotTimeEventStage, BuffType = buff, Rate = 150,
                StartRemainSec = start, EventRemainSec = end,
            });
        return list;
    }

    void Hears(params ReadOnlySpan<string> expected)
    {
        Assert.Equal(expected.ToArray(), heard);
        heard.Clear();
    }

    [Theory]
    [InlineData(BattleType.DUEL, "2026-12-27 23:54:59", false)]
    [InlineData(BattleType.DUEL, "2026-12-27 23:55:00", true)]
    [InlineData(BattleType.TEAM, "2026-12-27 23:54:58", false)]
    [InlineData(BattleType.TEAM, "2026-12-27 23:54:59", true)]
    [InlineData(BattleType.SYNC_DUEL, "2026-12-28 00:00:00", false)]
    public void No_match_begins_just_before_monday(BattleType type, string time, bool isEnding) =>
        Assert.Equal(isEnding, MatchRules.IsSeasonEnding(type, DateTime.Parse(time, CultureInfo.InvariantCulture)));

    [Fact]
    public void A_hot_time_starts_and_ends_by_the_clock_or_with_a_new_list()
    {
        const HOT_TIME_EVENT_CONTENT stage = HOT_TIME_EVENT_CONTENT.HotTimeEventStage;
        var hotTimes = new HotTimeEventData { Started = ev => heard.Add($"{ev.BuffType} starts"), Ended = ev => heard.Add($"{ev.BuffType} ends") };
        Time.Scale = 0; // they run on a player's watch

        hotTimes.UpdateContentEvents(stage, List((HOT_TIME_EVENT_BUFF.Exp, 120, 600), (HOT_TIME_EVENT_BUFF.Gold, 0, 60), (HOT_TIME_EVENT_BUFF.HonorPoint, 0, 600)));
        Hears("Gold starts");
        Assert.Equal((1, 0), (hotTimes.GetEvents(HOT_TIME_EVENT_BUFF.Exp).Count, hotTimes.GetActiveEvents(HOT_TIME_EVENT_BUFF.Exp).Count));
        world.Play(61, 0.5f);
        Hears("Gold ends");
        world.Play(60, 0.5f);
        Hears("Exp starts");
        Assert.True(hotTimes.IsEventActive(stage, HOT_TIME_EVENT_BUFF.Exp));
        Assert.Equal(480, hotTimes.GetActiveEvent(stage, HOT_TIME_EVENT_BUFF.Exp)!.TotalHotTime, 3);

        // The same again with less time left: the old timer must not end the new one, nor live on.
        hotTimes.UpdateContentEvents(stage, List((HOT_TIME_EVENT_BUFF.Exp, 0, 1000)));
        Hears("Exp starts", "HonorPoint ends");
        world.Play(600, 0.5f);
        Hears();
        hotTimes.UpdateContentEvents(stage, null);
        Assert.NotNull(hotTimes.GetActiveEvent(stage, HOT_TIME_EVENT_BUFF.Exp));
        hotTimes.UpdateContentEvents(stage, new());
        Hears("Exp ends");
        world.Play(600, 0.5f);
        Hears();
    }

    [Fact]
    public void A_quest_tells_once_that_it_is_done()
    {
        var account = new SampleAccount();
        var quest = account.Hero.QuestList.Values.First();
        quest.ProcessValue = 9;
        var hero = account.Login();
        hero.Session.News.QuestAccomplished = quest => heard.Add($"quest {quest.TemplateId}");
        Hears();

        foreach (var value in new[] { 9, 10, 10, 11 })
            hero.UpdateQuestList([new(quest) { ProcessValue = value }]);

        Hears("quest 1");
        Assert.Equal(MissionData.State.RewardAcceptable, hero.QuestList[1].CurrentState);
    }

    [Fact]
    public void A_request_of_followers_counts_on_a_players_watch()
    {
        var account = new SampleAccount();
        account.Hero.RequestForFollowerMap.Add(5, new() { FollowerRequestIdx = 5, Requesting = true, RequestEndTime = 120 });
        var hero = account.Login();
        Time.Scale = 0;

        world.Play(30, 0.5f);

        Assert.Equal(90, hero.GetFollowerRequest(5)!.RequestRemainTime, 0.01);
    }

    [Fact]
    public void Minutes_of_today_bring_rewards_until_the_day_ends()
    {
        var account = new SampleAccount();
        Tables.AccessTime.AddToCollection(new() { m_uID = 1, m_iTime = 1 });
        account.Hero.AccessTimeExpireDateUtcSec = 90;
        VezDataManager.NetData.SetUserData(account.Record);
        var hero = VezDataManager.Hero;
        VezTimeManager.Instance.bUpdateAccessTime = true;

        world.Play(50, 0.5f);
        Assert.False(hero.IsGetAccessReward());
        world.Play(11, 0.5f);
        Assert.True(hero.IsGetAccessReward());
        hero.UpdateAccessTimeReward([1]);
        Assert.False(hero.IsExistReward());
        world.Play(30, 0.5f);

        Hears("new day");
        Assert.True(hero.IsExistReward());
        Assert.InRange(hero.AccessTimeAccumulatedSec, 0, 2);
        Assert.InRange(VezDataManager.GameData.AccessTimeExpireDateUtcSec, 86398, 86400);
    }

    [Fact]
    public void Where_nobody_is_signed_in_there_are_heroes_to_show()
    {
        var account = new SampleAccount();
        VezDataManager.InitNetworkData();
        Assert.Equal((30, 1001u, 3),
            (VezDataManager.Hero.level, VezDataManager.Hero.CreatureId, VezDataManager.User.heroData_list.Count));

        VezDataManager.NetData.SetUserData(account.Record);
        Assert.Equal("Tester", VezDataManager.Hero.Nickname);
        VezDataManager.ClearData();
        Assert.Equal((0, 30), (VezDataManager.User.user_idx, VezDataManager.Hero.level));
    }

    [Fact]
    public void The_time_to_the_next_world_boss_runs_and_its_coming_is_told()
    {
        var account = new SampleAccount();
        TableRows.Fill(Tables.WorldBoss,
            new WorldBossInfo { m_iOpenTime = 12, m_iEndTime = 14, m_eWorldBossType = WorldBossType.ERENOS_DARKNESS });
        var net = VezDataManager.NetData;
        var clock = VezTimeManager.Instance;
        var noon = new DateTime(2030, 1, 2, 12, 0, 0);
        net.ServerTime = noon.AddMinutes(-10);
        net.SetUserData(account.Record);
        clock.bUpdateWorldBossEventTime = true;
        heard.Clear();

        net.ServerTime = noon.AddMinutes(-1);
        world.Step(0.1f);
        Assert.Equal(60, clock.WorldBossEventRemainSec, 5.0);
        Assert.Empty(heard);

        net.ServerTime = noon.AddSeconds(1);
        world.Play(1);
        Assert.Equal(["boss ERENOS_DARKNESS"], heard);
    }
}
