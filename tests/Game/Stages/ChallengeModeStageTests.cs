using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.Stage;
using Game.UI.InGame;
using Rules.Tables;

namespace Game.Tests;

/// <summary>
/// Raids, played by the automatic mode at the power that they ask for, and what clocks do to them, to rifts and to
/// towers.
/// </summary>
public sealed class ChallengeModeStageTests(StageFixture stage) : IClassFixture<StageFixture>
{

    /// <summary>One row for each boss.</summary>
    static IEnumerable<RaidInfo> Raids => Tables.RaidTemplate.Collection.Values.DistinctBy(row => row.m_szIngamePrefab);

    [Fact]
    public void Each_raid_is_won_against_both_forms_of_its_boss()
    {
        List<string> faults = [];
        foreach (var (i, raid) in Raids.Index())
        {
            var kind = CharacterConstant.RESIAK + i % 3;
            var seen = new HashSet<MonsterType>();
            stage.Open(raid, kind, eAutoMode.Mode_Skill);
            while (stage.PlayToEnd(seconds: 1) == null
                && !StageFixture.Hero.IsDying()
                && VezTimeManager.Instance.RealPlayTime < 330)
                seen.UnionWith(StageFixture.Monsters.Select(monster => monster.MobType));

            var line = $"{kind} in raid {raid.m_uID}: {VezTimeManager.Instance.RealPlayTimeInSecond} s, "
                + $"{StageFixture.Hero.Attr.GetHPRate():P0} of its health left";
            TestContext.Current.TestOutputHelper!.WriteLine(line);
            faults.AddRange(stage.Errors.Distinct());
            if (stage.Results is not [true, ..])
                faults.Add($"{line}, among {StageFixture.Monsters.Count}");
            if (!seen.IsSupersetOf([MonsterType.RAID1_BOSS_MONSTER, MonsterType.RAID2_BOSS_MONSTER]))
                faults.Add($"the boss of {raid.m_uID} never changed");
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void A_raid_is_fought_away_from_its_gate()
    {
        stage.Open(Tables.RaidTemplate.FindContext(201)!, CharacterConstant.RAI, eAutoMode.Mode_Skill);

        Assert.InRange(stage.PlayBossAtEdge(), 0, 0.33f);
    }

    /// <summary>Lets the last second of a limit pass, and answers whether the battle is won by that.</summary>
    bool RunOut(int limit)
    {
        Assert.True(stage.PlayUntil(() => VezTimeManager.Instance.RealPlayTime > 0));
        VezTimeManager.Instance.RealPlayTime = limit - 1;
        Assert.True(stage.PlayUntil(() => WordsOn(GameMainUI.Current!).Contains("0:00"), 3));
        var isWon = stage.PlayToEnd(seconds: 10);
        Assert.Empty(stage.Errors);
        return Assert.NotNull(isWon);
    }

    static IEnumerable<string> WordsOn(Component panel) =>
        panel.GameObject.GetAllBelow<Text>().Select(text => text.Value);

    [Fact]
    public void The_boss_of_a_raid_has_a_scene_when_it_changes_and_another_when_the_time_is_up()
    {
        foreach (var raid in Raids)
        {
            stage.Open(raid, CharacterConstant.SINA, eAutoMode.Mode_Auto, share: 9);
            Assert.True(stage.PlayUntil(() => StageFixture.Monsters.Count > 0));
            var body = StageFixture.Monsters[0].AniNamePrefix;
            var change = GameObject.Find($"Event_Raid_{body}_CUT")!.Get<EventScene>()!;
            var triumph = GameObject.Find($"Event_Raid_{body}_OVER_CUT")!.Get<EventScene>()!;

            Assert.True(stage.PlayUntil(() => change.IsPlaying, 120));
            Assert.True(stage.PlayUntil(OnlyAnActorIsThere, 1));
            Assert.True(stage.PlayUntil(() => !change.IsPlaying));
            Assert.True(stage.PlayUntil(OnlyTheLastFormIsThere, 1));
            Assert.Equal(eAutoMode.Mode_Auto, VezControllerManager.Instance.EAutoMode);

            Assert.False(RunOut(raid.m_iTimeLimit));
            Assert.True(triumph.IsPlaying);
            Assert.True(Assert.Single(StageFixture.Monsters, one => one.IsRaidMonster() && one.IsVisible()).EventActor);
        }

        static bool OnlyAnActorIsThere() =>
            StageFixture.Monsters is [{ EventActor: true }] && VezControllerManager.Instance.IsWarping();

        static bool OnlyTheLastFormIsThere() =>
            StageFixture.Monsters is [{ EventActor: false, MobType: MonsterType.RAID2_BOSS_MONSTER }];
    }

    [Theory]
    [InlineData(ModeType.KILL, false)]
    [InlineData(ModeType.SURVIVAL, true)]
    public void The_end_of_the_time_wins_a_rift_only_if_that_is_about_holding_out(ModeType goal, bool isWon)
    {
        var rift = Tables.DailyInvasion.Collection.Values.First();
        stage.Open(rift, CharacterConstant.RAI, eAutoMode.Mode_None);
        Assert.True(stage.PlayUntil(() => VezTimeManager.Instance.RealPlayTime > 0));
        VezSpawnManager.Instance.SetGameMode(goal);

        Assert.Equal(isWon, RunOut(rift.m_iLimitTime));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_floor_names_its_burden_and_is_lost_when_its_clock_runs_out(bool isAgainstTime)
    {
        var floor = Tables.InfiniteTower.Collection.Values
            .First(row => row.m_uConditionTIDRef != 0 && row.m_eModeType == ModeType.TIMEATTACK == isAgainstTime);
        var burden = Tables.Condition.FindContext(floor.m_uConditionTIDRef)!;
        var name = TemplateExtension.GetText(burden.m_uStringNameTIDRef);

        stage.Open(floor, CharacterConstant.RESIAK, eAutoMode.Mode_None);

        Assert.True(stage.PlayUntil(() => Panel() is { } panel && WordsOn(panel).Any(words => words.Contains(name)), 5));
        Assert.True(stage.PlayUntil(() => !Panel(), 15));
        Assert.False(RunOut(floor.m_iTimeLimit));

        static DebuffPanelInfoUI? Panel() => GameMainUI.Current!.GetBelow<DebuffPanelInfoUI>();
    }
}
