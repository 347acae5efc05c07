using System.Numerics;
using Engine.Core;
using Game.Battle;
using Game.Render;
using Game.Stage;
using Rules.Fight;
using Rules.Tables;
using static Rules.Fight.eInputType;
using static Rules.Fight.eMobFsm;

namespace Game.Tests;

/// <summary>What monsters do of their own accord, and how they take what is done to them.</summary>
public sealed class MonsterBehaviourTests : IDisposable
{
    const uint Rasp = 1001, Quill = 1002, Boulder = 1003, FatRasp = 1011, Sting = 1021, Hush = 1024, Scarab = 1091, Mooring = 1093;
    const uint FirstReaper = 1211, Erenos = 1301, GoldRasp = 1401, Urn = 1501, Mite = 1701, Lamplighter = 1802, Sentry = 1811;
    const uint Stun = 21, Frost = 25;

    readonly Yard yard = new();
    readonly Dummy hero;

    public MonsterBehaviourTests()
    {
        VezSpawnManager.Instance.GameModeType = ModeType.DEFENCE; // no kill ends it
        hero = yard.Dummy(tag: ActorTag.Pc);
    }

    public void Dispose() => yard.Dispose();

    static MonsterResInfo Row(uint id) => Tables.Monster.Collection[id];

    /// <summary>It stands before the hero, and doesn't see him.</summary>
    MonsterFsmLifeObject Idle(uint id, float distance = 3)
    {
        var mob = yard.Monster(id, new(0, 0, distance));
        mob.ReSetSightRangeInfo(0);
        mob.Skillset!.SetAutoSkillUse(false);
        yard.Play();
        return mob;
    }

    float Distance(Component mob) => Vector3.Distance(mob.Transform.Position, hero.Transform.Position);

    /// <summary>The states that it goes through in so many seconds.</summary>
    string Follow(MonsterFsmLifeObject mob, float seconds)
    {
        var states = new List<eMobFsm> { mob.CurFsm };
        yard.PlayUntil(() =>
        {
            if (mob.CurFsm != states[^1])
                states.Add(mob.CurFsm);
            return false;
        }, seconds);
        return string.Join(' ', states);
    }

    static void Befall(MonsterFsmLifeObject mob, uint condition)
    {
        Tables.Condition.Collection[condition].m_iRate = 100000;
        Assert.True(mob.PlayCondition(condition, null));
    }

    [Fact]
    public void Rusher_archer_loiterer_and_fleer_side_by_side()
    {
        Row(Sting).m_fAttackCycleTime = 12;
        MonsterFsmLifeObject[] mobs =
        [
            yard.Monster(Rasp, new(0, 0, 15)), yard.Monster(Quill, new(15, 0, 0)),
            yard.Monster(Sting, new(0, 0, -15)), yard.Monster(GoldRasp, new(-3, 0, 0)),
        ];
        Array.ForEach(mobs, mob => mob.Skillset!.SetAutoSkillUse(false));
        var states = Array.ConvertAll(mobs, _ => new HashSet<eMobFsm>());
        var nearest = Array.ConvertAll(mobs, _ => float.MaxValue);
        bool Watch()
        {
            for (var i = 0; i < mobs.Length; i++)
            {
                states[i].Add(mobs[i].CurFsm);
                nearest[i] = Math.Min(nearest[i], Distance(mobs[i]));
            }
            return false;
        }

        yard.PlayUntil(Watch, 6.5f);
        Assert.True(states[0].Contains(NAtk) && nearest[0] < 3);
        Assert.True(states[1].Contains(NAtk) && nearest[1] > 9);
        Assert.True(states[2].Overlaps([WalkL, WalkR]) && !states[2].Contains(NAtk) && nearest[2] > 4.5f);
        Assert.True(!states[3].Contains(NAtk) && Distance(mobs[3]) > 6);

        yard.PlayUntil(Watch, 3);
        Assert.True(states[2].Contains(NAtk) && nearest[2] < 3.5f);
    }

    [Fact]
    public void On_a_path_the_timid_cower_while_there_is_a_fight_and_the_brave_join_it()
    {
        var path = new GameObject("Round");
        path.SetActive(false);
        path.Add<AutoModePathRoot>().Points = [new(-20, 20), new(-10, 20), new(0, 20), new(20, 20)];
        path.SetActive(true);
        var timid = yard.Monster(Lamplighter, new(-20, 0, 20));
        var brave = yard.Monster(Sentry, new(-20, 0, 22));
        timid.InitAutoPathMode(path.Name);
        brave.InitAutoPathMode(path.Name);
        Assert.True(yard.PlayUntil(() => timid.Transform.Position.X > -15, 3));

        var foe = yard.Monster(Boulder, new(0, 0, 12));
        Assert.True(yard.PlayUntil(() => timid.CurFsm == Fear, 3));
        Assert.True(yard.PlayUntil(foe.IsDying, 300));
        Assert.True(yard.PlayUntil(() => timid.Transform.Position.X > 19, 20));
    }

    [Theory]
    [InlineData(1, eEventNatk, "Dmg BIdle")]
    [InlineData(1, eEventSkillOnlyDmg, "NIdle")]
    [InlineData(1, eEventKnockBack, "DmgKnockBack BIdle")]
    [InlineData(1, eEventSkillKnockBackStrong, "DmgKnockBackStrong Down Up BIdle")]
    [InlineData(1, eEventPSAtk, "DmgKnockDown Down Up BIdle")]
    [InlineData(1, eEventSkillDashAtk, "DmgKnockDownRot Down Up BIdle")]
    [InlineData(1, eEventUpAtk, "DmgUp Down Up BIdle")]
    [InlineData(2, eEventUpAtk, "NIdle")]
    [InlineData(2, eEventSkill, "Dmg BIdle")]
    [InlineData(3, eEventKnockBack, "NIdle")]
    [InlineData(3, eEventKnockDown, "DmgKnockDown Down Up BIdle")]
    [InlineData(4, eEventNatk, "NIdle")]
    [InlineData(4, eEventKnockBack, "DmgKnockBack BIdle")]
    [InlineData(0, eEventKnockDown, "NIdle")]
    public void A_blow_moves_it_as_its_row_allows(int damageMotion, eInputType blow, string expected)
    {
        Row(Rasp).m_iDamageMotion = damageMotion;
        var mob = Idle(Rasp);

        Assert.Equal(expected != "NIdle", mob.UnderAttackChangeStatus(hero.GameObject, blow, null));

        Assert.StartsWith(expected, Follow(mob, 3));
        Assert.False(mob.IsPositionAir() || mob.UnDeadRim);
        Assert.Equal(expected != "NIdle" && blow != eEventUpAtk, Distance(mob) > 3.3f);
    }

    [Fact]
    public void Killed_in_the_air_it_is_juggled_on_and_dies_when_it_lies()
    {
        var mob = Idle(Rasp);
        mob.UnderAttackChangeStatus(hero.GameObject, eEventUpAtk, null);
        yard.Play(0.3f);
        mob.UnderAttackChangeStatus(hero.GameObject, eEventAirAtk, null);
        mob.UnderAttackPlayerNormal(int.MaxValue, false);

        Assert.Equal("DmgAir Dead", Follow(mob, 1.5f));
        Assert.Equal(("Rasp_DOWN", 1), (mob.CurAniName, VezSpawnManager.Instance.KillMonsterCount));
    }

    [Fact]
    public void Light_blows_keep_it_neither_on_the_ground_nor_from_striking_back()
    {
        var mob = Idle(Rasp, 2);
        mob.SetTarget(hero.GameObject);
        mob.UnderAttackChangeStatus(hero.GameObject, eEventUpAtk, null);
        Assert.True(yard.PlayUntil(() => mob.CurFsm == Down));

        for (var frame = 0; frame < 120 && mob.CurFsm != NAtk; frame++)
        {
            mob.SetForcePosition(new(0, 0, 2));
            mob.UnderAttackChangeStatus(hero.GameObject, eEventNatk, null);
            yard.Play();
        }

        Assert.Equal(NAtk, mob.CurFsm);
    }

    [Fact]
    public void A_grab_draws_it_to_the_hero_but_no_boss()
    {
        var mob = Idle(Rasp, 9);
        var boss = Idle(Scarab, -9);
        mob.UnderAttackChangeStatus(hero.GameObject, eEventSkillGrab, 0f);
        boss.UnderAttackChangeStatus(hero.GameObject, eEventSkillGrab, 0f);
        yard.Play(0.5f);

        Assert.InRange(Distance(mob), 1, 2);
        Assert.Equal(9, Distance(boss), 0.01f);
    }

    [Fact]
    public void A_hit_doesnt_end_a_stun_and_frost_lets_only_death_through()
    {
        var mob = Idle(Rasp);
        Befall(mob, Stun);
        mob.UnderAttackChangeStatus(hero.GameObject, eEventNatk, null);
        Assert.StartsWith("Dmg DmgStun BIdle", Follow(mob, 2));

        Befall(mob, Frost);
        Assert.False(mob.UnderAttackChangeStatus(hero.GameObject, eEventKnockDown, null));
        mob.UnderAttackPlayerNormal(int.MaxValue, false);
        Assert.Equal(Dead, mob.CurFsm);
    }

    [Theory]
    [InlineData(Hush, 800241, 12, "Teleport INSRun INS BIdle")]
    [InlineData(FatRasp, 800011, 2, "RunBack INSRun INS BIdle")]
    [InlineData(Boulder, 800031, 12, "INSRun INS BIdle")]
    public void A_skill_begins_with_the_move_of_its_row(uint id, uint skill, float distance, string expected)
    {
        var mob = Idle(id, distance);
        mob.SetTarget(hero.GameObject);
        mob.GoToState(BIdle);

        Assert.True(mob.PadSkillClick(skill));

        Assert.StartsWith(expected, Follow(mob, 9));
    }

    [Theory]
    [InlineData(Scarab, 37, 38)]
    [InlineData(Boulder, 39.5f, 40)]
    public void Only_a_boss_steps_no_further_than_where_fences_begin_to_hide_him(uint id, float least, float most)
    {
        var mob = Idle(id, 34);

        for (var i = 0; i < 30; i++)
            mob.SetPosition(mob.Transform.Position + new Vector3(0, 0, 0.4f));

        Assert.InRange(mob.Transform.Position.Z, least, most);
    }

    [Fact]
    public void A_boss_goes_through_its_linked_skill_whatever_hits_it()
    {
        var boss = Idle(Mooring, 6);
        var clips = new List<string>();
        boss.SetTarget(hero.GameObject);
        boss.GoToState(INS, 800931u);

        yard.PlayUntil(() =>
        {
            clips.Add(boss.CurAniName);
            return boss.CurFsm != INS || boss.UnderAttackChangeStatus(hero.GameObject, eEventSkillKnockBack, null);
        });

        Assert.Equal(["Mooring_INS1", "Mooring_INS4", "Mooring_BIDL"], clips.Distinct());
    }

    [Fact]
    public void Skills_come_no_closer_together_than_its_row_says_and_an_elite_draws_one_more()
    {
        Assert.InRange(Idle(FatRasp, -30).Skillset!.Skills[1].SkillID, 809001u, 809003u);
        var boss = yard.Monster(Scarab, new(0, 0, 5));
        var begun = new List<(double At, uint Skill)>();
        var was = NIdle;

        yard.PlayUntil(() =>
        {
            if (boss.CurFsm is INSRun or RunBack or INS && was is not (INSRun or RunBack or INS))
                begun.Add((Time.Now, boss.CurSkillInfo!.m_uID));
            was = boss.CurFsm;
            return false;
        }, 60);

        Assert.Equal(4, begun.DistinctBy(use => use.Skill).Count());
        Assert.All(begun.Zip(begun.Skip(1)), pair => Assert.True(pair.Second.At - pair.First.At >= Row(Scarab).m_fSkillCycleTime - 0.1f));
    }

    [Theory]
    [InlineData(Rasp, true, 1)]
    [InlineData(Mite, true, 0)]
    [InlineData(Urn, false, 0)]
    [InlineData(Sentry, false, 0)]
    public void The_dead_throw_gold_and_count_for_the_stage_if_they_were_its_foes(uint id, bool throwsGold, int counted)
    {
        var mob = Idle(id);
        mob.SetForceDeadState(true);

        Assert.Equal(throwsGold ? 3 : 0, World.Current.Roots.Sum(root => root.GetAllBelow<DropItem>().Count));
        Assert.Equal(counted, VezSpawnManager.Instance.KillMonsterCount);
        Assert.True(yard.PlayUntil(() => !mob, 3.5f));
    }

    [Fact]
    public void When_their_time_is_up_a_special_monster_escapes_and_a_summoned_one_dies()
    {
        var special = Idle(GoldRasp);
        var summoned = Idle(Mite, -5);
        special.AliveTime = summoned.AliveTime = 2;
        yard.Play(2.1f);

        Assert.Equal((Escape, Dead, 1), (special.CurFsm, summoned.CurFsm, VezSpawnManager.Instance.KillMonsterCount));
        Assert.Empty(World.Current.Roots.SelectMany(root => root.GetAllBelow<DropItem>()));
        Assert.True(yard.PlayUntil(() => !special && !summoned, 3));
    }

    [Fact]
    public void Who_is_killed_while_rising_dies_when_he_stands()
    {
        var mob = Yard.Actors.CreateMonster(77, Rasp, new(0, 0, 5), Quaternion.Identity, eSpawnType.Spawn1)!.Get<MonsterFsmLifeObject>()!;
        yard.Play(0.2f);
        mob.UnderAttackPlayerNormal(int.MaxValue, false);

        Assert.Equal("Spawn Dead", Follow(mob, 1.5f));
    }

    [Fact]
    public void A_boss_sees_the_hero_only_after_its_entrance()
    {
        var boss = Idle(Scarab, 10);
        boss.SetBossCamState();

        Assert.StartsWith("BossCam NIdle Run", Follow(boss, 4));
    }

    [Fact]
    public void The_first_form_of_a_raid_boss_hides_after_its_death_and_stays_for_its_change()
    {
        var boss = Idle(FirstReaper, 10);
        boss.SetForceDeadState(true);
        yard.Play(boss.CurClip!.Length + 0.1f);
        Assert.False(boss.IsVisible());

        Assert.False(yard.PlayUntil(() => !boss, 2.5f));
        Assert.True(yard.PlayUntil(() => !boss, 1));
    }

    [Fact]
    public void A_phase_takes_its_own_part_from_the_boss()
    {
        var boss = Idle(Erenos, 10);
        boss.SetPhaseInfo(1, false);
        boss.SetPhaseInfo(2, false);

        var hidden = boss.GameObject.GetAllBelow<Engine.Graphics.Renderer>().Where(part => !part.Enabled);
        Assert.Equal(["Erenos_1Phase"], hidden.Select(part => part.Name));
    }

    [Fact]
    public void Fences_shut_in_any_strip_but_never_plain_ground()
    {
        var mob = Idle(Rasp);
        mob.SetPlayerNavMeshLayerOpen((int)(eFenceLayer.Fence1 | eFenceLayer.Fence29));
        mob.SetPlayerNavMeshLayerClose((int)eFenceLayer.Fence29);
        mob.SetPlayerNavMeshLayerClose(1);

        Assert.Equal(7 | (int)eFenceLayer.Fence1, mob.GetNavWalkAbleLayerPre());
    }

    // ---- Bad content

    [Fact]
    public void A_missing_clip_is_told_once_and_holds_nobody_up()
    {
        Row(1402).m_iDamageMotion = 1; // a lantern has no clips for falling
        var mob = Idle(1402);
        for (var i = 0; i < 2; i++)
        {
            mob.UnderAttackChangeStatus(hero.GameObject, eEventUpAtk, null);
            Assert.True(yard.PlayUntil(() => mob.CurFsm == NIdle && !mob.IsPositionAir(), 3));
        }

        Assert.Single(yard.Warnings, text => text.Contains("Lantern_DMG_UP"));
    }

    [Theory]
    [InlineData(4711u)]
    [InlineData(Rasp)]
    public void A_monster_without_row_or_model_is_told_of_and_not_made(uint id)
    {
        Row(Rasp).m_szModelFile = "Nobody";

        for (var serial = 77; serial < 80; serial++)
            Assert.Null(Yard.Actors.CreateMonster(serial, id, default, Quaternion.Identity, eSpawnType.None));

        Assert.Single(yard.Errors, text => text.Contains($"unitCode={id}"));
        yard.Errors.Clear();
    }

    [Theory]
    [InlineData(WalkL)]
    [InlineData(WalkB)]
    [InlineData(RunBack)]
    [InlineData(Run)]
    public void On_the_very_spot_of_its_target_it_still_finds_a_way(eMobFsm state)
    {
        var mob = Idle(state == Run ? GoldRasp : Sting, 0);
        mob.SetForcePosition(default);
        mob.SetTarget(hero.GameObject);
        mob.GoToState(state);
        yard.Play(1);

        Assert.InRange(Distance(mob), 0.5f, 40);
    }
}
