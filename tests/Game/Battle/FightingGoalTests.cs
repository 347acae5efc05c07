/*
 * Checks which deaths end a stage in each game mode. A Results listener notes the outcome together
 * with the kill count of that moment; the tests report deaths to VezSpawnManager and compare what
 * was told. No note means that the stage went on, two mean that it ended twice. The managers are
 * shared instances, so a test that runs through several modes has to destroy them in between.
 */
using Engine.Core;
using Game.App;
using Game.Stage;
using Rules.Tables;
using static Rules.Tables.ModeType;
using static Rules.Tables.MonsterType;

namespace Game.Tests;

/// <summary>What ends a stage.</summary>
public sealed class FightingGoalTests : IDisposable
{
    readonly Yard yard = new();

    public void Dispose() => yard.Dispose();

    /// <summary>
    /// Three monsters count. They fall in the order of the letters: ordinary, Boss, a raid's first form, the one to
    /// Guard.
    /// </summary>
    [Fact]
    public void Each_goal_ends_its_stage_exactly_once()
    {
        (ModeType[] Modes, string Deaths, string Ends)[] cases =
        [
            ([STORY, HIDDEN, OFFENCE, ZARN, ZARN_HELL], "ooorGBBo", "won by 6"),
            ([KILL, SURVIVAL], "BGooB", "won by 3"),
            ([DEFENCE], "oooBGG", "lost by 5"),
            ([ModeType.NONE, TUTORIAL, TIMEATTACK], "oBoo", "won by 2"),
            ([ModeType.NONE, TUTORIAL, TIMEATTACK], "rooB", "won by 3"),
        ];
        // A mode added to ModeType without a case fails here. Distinct is needed because NONE,
        // TUTORIAL and TIMEATTACK stand in two cases.
        Assert.Equal(Enum.GetValues<ModeType>().Order(), cases.SelectMany(one => one.Modes).Distinct().Order());
        var results = Yard.Listen<Results>();
        foreach (var (mode, deaths, ends) in cases.SelectMany(one => one.Modes.Select(mode => (mode, one.Deaths, one.Ends))))
        {
            results.Told.Clear();
            VezSpawnManager.Instance.SetGameMode(mode);
            VezSpawnManager.Instance.SetMonsterCount(3);
            // In STORY the first three deaths reach the count of 3 and end nothing; r is the
            // fourth, G the fifth, and the B after them wins, hence 6. In TIMEATTACK a B wins at
            // once, while r is merely one of the three.
            foreach (var letter in deaths)
            {
                var type = letter switch { 'B' => BOSS_MONSTER, 'r' => RAID1_BOSS_MONSTER, 'G' => NPC_MONSTER, _ => NORMAL_MONSTER };
                VezSpawnManager.Instance.ReduceMonsterCount(yard.Dummy(type: type));
                yard.Play(1.6f);
            }
            Assert.Equal($"{mode} {ends}", $"{mode} {string.Join(", ", results.Told)}");
            Yard.Actors.RemoveAllPlayer();
            // Kills counted in one mode would otherwise be carried into the next.
            EngineObject.DestroyNow(VezSpawnManager.Instance.GameObject);
            EngineObject.DestroyNow(VezStageManager.Instance.GameObject);
        }
    }

    [Theory]
    [InlineData(1001u, "won by 0")]
    [InlineData(1801u, "")] // the one to guard
    public void Nobody_waits_for_a_monster_that_could_not_be_made(uint id, string ends)
    {
        var results = Yard.Listen<Results>();
        VezSpawnManager.Instance.SetGameMode(KILL);
        VezSpawnManager.Instance.SetMonsterCount(1);

        // The only monster awaited is struck off, so the stage is won without a kill; for the one
        // to guard no result may come.
        VezSpawnManager.Instance.WriteOff(id);
        yard.Play(1.6f);
        Assert.Equal(ends, string.Join(", ", results.Told));
    }

    [Fact]
    public void When_the_boss_falls_the_others_follow_one_by_one()
    {
        var boss = yard.Dummy(type: BOSS_MONSTER);
        var guard = yard.Dummy(type: NPC_NORMAL_MONSTER);
        var others = Enumerable.Range(0, 5).Select(_ => yard.Dummy()).ToList();

        // Two are dying after four frames, the rest 0.3 seconds later. The one removed beforehand
        // must not hold up the row.
        VezSpawnManager.Instance.ReduceMonsterCount(boss);
        Yard.Actors.RemoveMonster(others[4].SerialID, 0);
        yard.Play(4 * Yard.Frame);
        Assert.Equal(2, others.Count(one => one.IsDying()));

        yard.Play(0.3f);
        Assert.Equal([true, true, true, true, false, false], others.Append(guard).Select(one => one.IsDying()));
    }

    sealed class Results : EventMessageHandler
    {
        public readonly List<string> Told = [];

        public override void OnGameClear(bool bClear) =>
            Told.Add($"{(bClear ? "won" : "lost")} by {VezSpawnManager.Instance.KillMonsterCount}");
    }
}
