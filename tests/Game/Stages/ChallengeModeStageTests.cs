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
    readonly List<string> faults = [];
    int played;

    /// <summary>Answers the kinds of monster that were seen.</summary>
    HashSet<MonsterType> Play(ContentType content, SceneType scene, uint id, uint level, int power)
    {
        var kind = CharacterConstant.RESIAK + played++ % 3;
        var seen = new HashSet<MonsterType>();
        stage.Open(content, scene, id, level, power, kind, eAutoMode.Mode_Skill);
        while (stage.PlayToEnd(seconds: 1) == null
            && !StageFixture.Hero.IsDying()
            && VezTimeManager.Instance.RealPlayTime < 330)
            seen.UnionWith(StageFixture.Monsters.Select(monster => monster.MobType));

        var line = $"{kind} in {content} {id}: {VezTimeManager.Instance.RealPlayTimeInSecond} s, {StageFixture.Hero.Attr.GetHPRate():P0} of its health left";
        TestContext.Current.TestOutputHelper!.WriteLine(line);
        faults.AddRange(stage.Errors.Distinct());
        if (stage.Results is not [true, ..])
            faults.Add($"{line}, among {StageFixture.Monsters.Count}");
        return seen;
    }

    [Fact]
    public void Each_raid_is_won_against_both_forms_of_its_boss()
    {
        foreach (var row in Tables.RaidTemplate.Collection.Values.DistinctBy(row => row.m_szIngamePrefab))
            if (!Play(ContentType.RAID, SceneType.RaidScene, row.m_uID, row.m_uMonsterStatusTIDRef, row.m_iOfferPower)
                .IsSupersetOf([MonsterType.RAID1_BOSS_MONSTER, MonsterType.RAID2_BOSS_MONSTER]))
                faults.Add($"the boss of {row.m_uID} never changed");
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void A_raid_is_fought_away_from_its_gate()
    {
        var row = Tables.RaidTemplate.FindContext(201)!;
        stage.Open(ContentType.RAID, SceneType.RaidScene, row.m_uID, row.m_uMonsterStatusTIDRef, row.m_iOfferPower, CharacterConstant.RAI, eAutoMode.Mode_Skill);

        Assert.InRange(stage.PlayBossAtEdge(), 0, 0.33f);
    }

    /// <summary>Lets the last second of a limit pass, and answers whether the battle is won by that.</summary>
    bool RunOut(int limit)
    {
        Assert.True(stage.PlayUntil(() => VezTimeManager.Instance.RealPlayTime > 0));
        VezTimeManager.Instance.RealPlayTime = limit - 1;
        Assert.True(stage.PlayUntil(() => GameMainUI.Current!.GameObject.GetAllBelow<Text>().Exists(text => text.Value == "0:00"), 3));
        var isWon = stage.PlayToEnd(seconds: 10);
        Assert.Empty(stage.Errors);
        return Assert.NotNull(isWon);
    }

    [Fact]
    public void The_boss_of_a_raid_has_a_scene_when_it_changes_and_another_when_the_time_is_up()
    {
        foreach (var row in Tables.RaidTemplate.Collection.Values.DistinctBy(row => row.m_szIngamePrefab))
        {
            stage.Open(ContentType.RAID, SceneType.RaidScene, row.m_uID, row.m_uMonsterStatusTIDRef, row.m_iOfferPower * 9, CharacterConstant.SINA, eAutoMode.Mode_Auto);
            Assert.True(stage.PlayUntil(() => StageFixture.Monsters.Count > 0));
            var body = StageFixture.Monsters[0].AniNamePrefix;
            var change = GameObject.Find($"Event_Raid_{body}_CUT")!.Get<EventScene>()!;
            var triumph = GameObject.Find($"Event_Raid_{body}_OVER_CUT")!.Get<EventScene>()!;

            Assert.True(stage.PlayUntil(() => change.IsPlaying, 120));
            Assert.True(stage.PlayUntil(() => StageFixture.Monsters is [{ EventActor: true }] && VezControllerManager.Instance.IsWarping(), 1));
            Assert.True(stage.PlayUntil(() => !change.IsPlaying));
            Assert.True(stage.PlayUntil(() => StageFixture.Monsters is [{ EventActor: false, MobType: MonsterType.RAID2_BOSS_MONSTER }], 1));
            Assert.Equal(eAutoMode.Mode_Auto, VezControllerManager.Instance.EAutoMode);

            Assert.False(RunOut(row.m_iTimeLimit));
            Assert.True(triumph.IsPlaying && Assert.Single(StageFixture.Monsters, one => one.IsRaidMonster() && one.IsVisible()).EventActor);
        }
    }

    [Theory]
    [InlineData(ModeType.KILL, false)]
    [InlineData(ModeType.SURVIVAL, true)]
    public void The_end_of_the_time_wins_a_rift_only_if_that_is_about_holding_out(ModeType goal, bool isWon)
    {
        var row = Tables.DailyInvasion.Collection.Values.First();
        stage.Open(ContentType.DAILY, SceneType.DailyInvasionScene, row.m_uID, row.m_uMonsterStatusTIDRef, row.m_iOfferPower, CharacterConstant.RAI, eAutoMode.Mode_None);
        Assert.True(stage.PlayUntil(() => VezTimeManager.Instance.RealPlayTime > 0));
        VezSpawnManager.Instance.SetGameMode(goal);

        Assert.Equal(isWon, RunOut(row.m_iLimitTime));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_floor_names_its_burden_and_is_lost_when_its_clock_runs_out(bool isAgainstTime)
    {
        var row = Tables.InfiniteTower.Collection.Values.First(row =>
            isAgainstTime
                ? row.m_eModeType == ModeType.TIMEATTACK
                : row.m_eModeType != ModeType.TIMEATTACK && row.m_uConditionTIDRef != 0);
        stage.Open(ContentType.INFINITE_TOWER, SceneType.InfiniteTowerScene, row.m_uID, row.m_uMonsterStatusTIDRef, row.m_iOfferPower, CharacterConstant.RESIAK, eAutoMode.Mode_None);
        if (row.m_uConditionTIDRef != 0)
        {
            var name = TemplateExtension.GetText(Tables.Condition.FindContext(row.m_uConditionTIDRef)!.m_uStringNameTIDRef);
            Assert.True(stage.PlayUntil(() => GameMainUI.Current!.GetBelow<DebuffPanelInfoUI>()?.GameObject.GetAllBelow<Text>().Exists(text => text.Value.Contains(name)) == true, 5));
            Assert.True(stage.PlayUntil(() => !GameMainUI.Current!.GetBelow<DebuffPanelInfoUI>(), 15));
        }

        Assert.False(RunOut(row.m_iTimeLimit));
    }
}
