using System.Numerics;
using Engine.Core;
using Game.Battle;
using Game.Model;
using Game.Stage;
using Rules.Tables;
using Tools.Bench.Battle;

namespace Playthrough.Tests;

/// <summary>A fight in each land, for the eye: "./test LandStage --shots DIR".</summary>
public sealed class LandStageTests : Journey
{
    [Fact]
    public void Every_land_is_fought_in_from_the_arrival_to_the_fall_of_a_boss()
    {
        var player = Begin("land");
        foreach (var (land, stage, kind) in (ReadOnlySpan<(string, uint, CharacterConstant)>)
        [
            ("Desert", 5, CharacterConstant.RESIAK),
            ("Flame", 10, CharacterConstant.SINA),
            ("Pirate", 15, CharacterConstant.RAI),
            ("Darkness", 14, CharacterConstant.RESIAK),
            ("Light", 11, CharacterConstant.SINA),
        ])
        {
            Tables.Scenario.FindContext(stage)!.m_szIngameScene = $"Scene_{land}";
            Trial.SignIn(stage, kind, share: 1.3f, withFollower: true);
            Trial.Open(stage, eAutoMode.Mode_Skill);
            player.WaitFor(land, () => Trial.HasBegun);
            player.ShootNow($"{land}-arrival");
            Play(player, "a crowd round the hero", IsCrowded);
            VezControllerManager.Instance.EAutoMode = eAutoMode.Mode_None;
            player.Watch(2.5f); // they close in
            VezControllerManager.Instance.EAutoMode = eAutoMode.Mode_Skill;
            player.Watch(0.6f);
            player.ShootNow($"{land}-fight");

            // On to the boss's door.
            Person.FellMonsters();
            var fights = GameObject.Find("Sector")!.GetAllBelow<SpawnMonster>();
            fights[0].GameObject.SetActive(false);
            VezFenceManager.Instance.EndBattle();
            VezPlayerManager.Instance.GetMainPlayerScript()!.SetForcePosition(fights[^1].Transform.Position);
            Play(player, "the boss's entrance", VezEventSceneManager.Instance.IsAnyScenePlaying);
            player.Watch(1.6f);
            player.ShootNow($"{land}-entrance");
            player.Watch(7);
            player.ShootNow($"{land}-boss");
            VezPlayerManager.Instance
                .GetMonsterWithType(MonsterType.BOSS_MONSTER, false)
                .ForEach(boss => boss.Attr.MinusHP(boss.Attr.HP - 1));
            Play(player, "the boss's fall", () => VezStageManager.Instance.EndStage);
            player.Watch(1.4f);
            player.ShootNow($"{land}-fall");
        }
    }

    static void Play(Person player, string what, Func<bool> isSo) => player.WaitFor(what, () =>
    {
        Trial.SkipTalk();
        return isSo();
    }, seconds: 90);

    static bool IsCrowded()
    {
        var hero = VezPlayerManager.Instance.GetMainPlayer()!.Transform.Position;
        return VezPlayerManager.Instance
            .GetMonsterWithType(MonsterType.NORMAL_MONSTER, false)
            .Count(mob => !mob.IsDying() && Vector3.Distance(mob.Transform.Position, hero) < 9) >= 4;
    }
}
