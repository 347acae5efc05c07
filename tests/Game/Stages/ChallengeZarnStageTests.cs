using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Battle;
using Game.Model;
using Game.Stage;
using Game.UI.InGame;
using Rules.Fight;
using Rules.Model;
using Rules.Tables;

namespace Game.Tests;

/// <summary>Stages of Zarn, played by the automatic mode. The output has the times.</summary>
public sealed class ChallengeZarnStageTests(StageFixture stage) : IClassFixture<StageFixture>
{
    static GameData Data => VezDataManager.GameData;

    static OvrinCommon.SpecialMonsterGroup Carriers(int count) => new()
    {
        ZarnSpecialMonsterSpawnID = 1,
        RewardList = { Enumerable.Range(0, count).Select(_ => new OvrinCommon.SpecialMonsterReward { Gold = 1 }) },
    };

    void Open(ZarnStageContext context, CharacterConstant kind = CharacterConstant.SINA, float share = 1) =>
        stage.Open(context, kind, eAutoMode.Mode_Skill, share);

    [Fact]
    public void Nearly_every_layout_is_won_with_two_stars_at_the_power_that_its_stage_asks_for()
    {
        uint[] stages = [11001, 11010, 21105, 12010, 33007];
        var layouts = Tables.ZarnMap.Collection.Values.SelectMany(Tables.Zarn.FindContext(stages[0])!.WaysToFill);
        List<string> faults = [];
        List<string> surprises = [];
        foreach (var (i, spawn) in layouts.Index())
        {
            var row = Tables.Zarn.FindContext(stages[i % stages.Length])!;
            var kind = CharacterConstant.RESIAK + i % 3;
            Open(new()
            {
                uID = row.m_uID,
                uMapID = spawn.m_uGroupID,
                uSpawnID = spawn.m_uID,
                SpecialSpawnList = [Carriers(2)],
            }, kind);
            var isWon = stage.PlayToEnd();
            var time = VezTimeManager.Instance.RealPlayTimeInSecond;
            var line = $"{kind} in {spawn.m_szIngamePrefab} as {row.m_uID}: {time} s, {row.StarsFor(time)} stars; "
                + $"{StageFixture.Hero.Attr.GetHPRate():P0} of its health left";
            TestContext.Current.TestOutputHelper!.WriteLine(line);
            faults.AddRange(stage.Errors.Distinct());
            if (isWon != true || row.StarsFor(time) < 2)
                surprises.Add($"{line}, at {StageFixture.Hero.Transform.Position} among {StageFixture.Monsters.Count}");
        }
        Assert.True(faults.Count == 0 && surprises.Count <= 1, string.Join('\n', faults.Concat(surprises)));
    }

    [Fact]
    public void Each_special_group_reports_its_own_kills_and_all_gear_has_dropped_by_the_end()
    {
        var context = new ZarnStageContext
        {
            uID = 11001,
            uMapID = 1,
            uSpawnID = 11,
            SpecialSpawnList = [Carriers(3), Carriers(1)],
            ItemIdList = [Tables.ItemEquip.Collection.Keys.First()],
        };
        Open(context, share: 2);

        SlayUntil(VezPlayerManager.Instance.IsBossAlive);
        Assert.Single(context.ItemIdList); // the last is the boss's
        SlayUntil(() => Data.ZarnResultContext != null);

        var kills = Data.ZarnResultContext!.SpecialClearInfoList.Select(group => group.SpecialMonsterKillIndex.Order());
        Assert.Equal(["0 1 2", "0"], kills.Select(indices => string.Join(' ', indices)));
        Assert.False(context.IsRemainDrop);

        // Left to the hero, a carrier may run away, or outlive the boss.
        void SlayUntil(Func<bool> isSo) => Assert.True(stage.PlayUntil(() =>
        {
            foreach (var monster in StageFixture.Monsters)
                if (!monster.IsBossMonster() && monster.IsTargetingAbleObject())
                    monster.UnderFixedDmgAttack(StageFixture.Hero, monster.Attr.MaxHP);
            return isSo();
        }, 300));
    }

    [Fact]
    public void A_carrier_that_is_left_alone_runs_away_with_its_load_and_a_gimmick_says_that_it_has_come()
    {
        var spawn = Tables.ZarnSpawn.FindContext(11)!;
        var gimmick = TemplateExtension.GetText(Tables.ZarnGimmick.FindContext(1)!.m_uStringTIDNameRef);
        var chance = spawn.m_iGimmickChance;
        spawn.m_iGimmickChance = int.MaxValue;
        Open(new() { uID = 11001, uMapID = 1, uSpawnID = 11, SpecialSpawnList = [Carriers(1)] }, share: 20);
        spawn.m_iGimmickChance = chance;
        var hasFled = false;
        var wasTold = false;
        var carrierKind = Tables.SpecialMonster.FindContext(1)!.m_uMonsterResourceTIDRef;

        Assert.True(stage.PlayUntil(() =>
        {
            var carrier = VezPlayerManager.Instance.GameObject
                .GetAllBelow<MonsterFsmLifeObject>()
                .Find(one => one.UnitID == carrierKind);
            hasFled |= carrier?.CurFsm == eMobFsm.Escape;
            wasTold |= GameMainUI.Current!.GetUIObject().GetGimmickUI.GetBelow<Text>()?.Value == gimmick;
            var mode = carrier ? eAutoMode.Mode_None : eAutoMode.Mode_Skill;
            if (mode != VezControllerManager.Instance.EAutoMode)
                VezControllerManager.Instance.EAutoMode = mode;
            return Data.ZarnResultContext != null;
        }, 300));

        Assert.True(hasFled && wasTold, $"fled: {hasFled}, told: {wasTold}");
        Assert.Empty(Data.ZarnResultContext!.SpecialClearInfoList.SelectMany(kills => kills.SpecialMonsterKillIndex));
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void What_does_not_belong_to_a_phase_does_not_end_it()
    {
        Open(new() { uID = 11001, uMapID = 1, uSpawnID = 11 }, share: 20);
        Assert.True(stage.PlayUntil(() => VezFenceManager.Instance.IsInBattle));
        VezControllerManager.Instance.EAutoMode = eAutoMode.Mode_None;
        var hero = StageFixture.Hero;

        for (var i = 0; i < 8; i++)
        {
            var stranger = VezSpawnManager.Instance
                .TestSpawnMonster(hero.Transform, 1701, eSpawnType.None)
                .Actor<MonsterLifeObject>()!;
            stage.Play(0.2f);
            stranger.UnderFixedDmgAttack(hero, stranger.Attr.MaxHP);
            Assert.True(stranger.IsDying());
        }
        stage.Play(1);

        Assert.True(VezFenceManager.Instance.IsInBattle);
    }

    /// <summary>Past the first gates without touching them, and over the last one to a foe behind it.</summary>
    [Fact]
    public void Those_behind_gates_that_a_hero_leaps_past_still_come()
    {
        Open(new() { uID = 11001, uMapID = 1, uSpawnID = 11 }, share: 20);
        var last = GameObject.FindFirst<SectorInfo>()!.m_listGateTrigger[^1];
        var foe = VezSpawnManager.Instance.TestSpawnMonster(last.GetAbove<Hall>()!.Transform, 1701, eSpawnType.None);
        var hero = StageFixture.Hero;
        hero.SetForcePosition(last.Transform.Position + last.Transform.Forward * 6);
        stage.Play(0.1f);

        hero.SetTarget(foe);
        hero.OnEvent_Teleport(1);

        Assert.True(stage.PlayToEnd());
    }

    [Fact]
    public void A_row_that_does_not_fit_its_layout_is_a_fault()
    {
        VezStageManager.DestroyStagePrefab();
        var layout = Content.Load<GameObject>("GameMode/Zarn_Desert_1")!;

        Assert.Empty(LayoutChecks.FindFaults(layout, Tables.ZarnSpawn.FindContext(11)!));
        Assert.Contains("it needs 3 gates", Assert.Single(LayoutChecks.FindFaults(layout, Tables.ZarnSpawn.FindContext(12)!)));
    }
}
