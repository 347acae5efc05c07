using System.Numerics;
using Engine.Core;
using Engine.Graphics.Particles;
using Engine.Space;
using Game.App;
using Game.Battle;
using Game.Model;
using Game.Render;
using Game.Stage;
using Rules.Fight;
using Rules.Tables;
using Tools.Fights;
using static Rules.Tables.MonsterType;

namespace Game.Tests;

/// <summary>Every row of the monsters' table, with its own body, clips and missiles.</summary>
public sealed class MonsterCastTests : IDisposable
{
    readonly Yard yard = new(size: 64); // two bosses' halls
    readonly List<string> faults = [];
    double began;

    public MonsterCastTests() => VezSpawnManager.Instance.GameModeType = ModeType.DEFENCE; // no kill ends it

    public void Dispose()
    {
        yard.Dispose();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
        Assert.Empty(yard.Warnings);
    }

    static IEnumerable<MonsterResInfo> Foes =>
        Tables.Monster.Collection.Values.Where(row => row.m_eMonsterType is not (FOLLOWER_MONSTER or NPC_MONSTER or NPC_NORMAL_MONSTER));

    void Expect(bool isSo, MonsterResInfo row, string otherwise)
    {
        if (!isSo)
            faults.Add(string.Join("\n    ", HitLog.Since(began).TakeLast(5).Prepend($"{row.m_uiID} {row.m_szModelFile} {otherwise}")));
    }

    [Fact]
    public void Each_attack_hurts_who_stands_before_it_and_each_skill_gives_him_time_to_leave()
    {
        const float warning = 0.6f;
        foreach (var row in Foes.DistinctBy(row => row.m_szModelFile + row.m_eMonsterType))
        {
            var isTrap = row.m_eMonsterType == TRAP_MONSTER;
            foreach (var chance in row.m_fNatkUseRange < 0 ? [] : new[] { 100, 0 })
            {
                row.m_fNatk1Chance = chance;
                var seconds = SecondsToHurt(row, isTrap ? 0 : row.m_fNatkUseRange, eMobFsm.NAtk, null);
                Expect(seconds != null, row, $"misses with attack {2 - chance / 100}");
            }
            uint[] drawn = row.m_uiID == 1011 ? [809001, 809002, 809003] : [];
            foreach (var id in row.m_arrSkillTIDRef.Concat(drawn).Where(id => id != 0))
            {
                var skill = Tables.Skill.Collection[id];
                var gap = isTrap ? 1 : skill.m_fSkillUseRange * 0.7f;
                var seconds = SecondsToHurt(row, gap, eMobFsm.INS, id);
                Expect(seconds != null, row, $"misses with skill {id}, {skill.m_szMotionName}, whoever is {gap:0.#} away, from where it is used");
                Expect(!(seconds < warning), row, $"hurts with skill {id}, {skill.m_szMotionName}, after {seconds:0.0} seconds: it has to warn for {warning}");
            }
        }
    }

    float? SecondsToHurt(MonsterResInfo row, float gap, eMobFsm attack, object? skill) =>
        Cast(row, gap, attack, skill, static (_, target) => target.Damage > 0);

    /// <summary>Lets one attack once.</summary>
    /// <returns>Seconds until it has come to that; null if it never did.</returns>
    float? Cast(MonsterResInfo row, float gap, eMobFsm attack, object? skill, Func<MonsterFsmLifeObject, Dummy, bool> isSo)
    {
        var target = yard.Dummy(new(0, 0, -12), ActorTag.Pc);
        var mob = yard.Monster(row.m_uiID, new(0, 0, row.m_fNavMeshAgentRadius * row.m_fScale + 0.5f + gap - 12));
        mob.Skillset!.SetAutoSkillUse(false);
        mob.ReSetSightRangeInfo(0);
        yard.Play();
        mob.SetTarget(target.GameObject);
        mob.GoToState(attack, skill);
        var start = began = Time.Now;
        var hasCome = yard.PlayUntil(() =>
        {
            if (mob.CurFsm == eMobFsm.BIdle)
                mob.GoToState(eMobFsm.NIdle); // it has had its one try
            return isSo(mob, target);
        }, 6);
        var seconds = (float)(Time.Now - start);
        VezMissileManager.Instance.RemoveAllMissile();
        Yard.Actors.RemoveMonster(mob.SerialID, 0);
        Yard.Actors.RemovePlayer(target.SerialID);
        yard.Play(2 * Yard.Frame);
        return hasCome ? seconds : null;
    }

    /// <summary>Whatever its size. Projectiles that end at the first whom they touch spare those behind him.</summary>
    [Fact]
    public void Red_ground_lies_under_all_whom_a_skill_hits_and_nobody_else_and_is_full_by_then()
    {
        const float radius = 0.5f, blur = 0.6f;
        List<Dummy> crowd = [];
        for (var x = -16; x <= 16; x += 2)
            for (var z = -24; z <= 10; z += 2)
                crowd.Add(yard.Dummy(new(x, 0, z), ActorTag.Mob, NPC_MONSTER).Set((StatusType.HP, 100_000_000)));
        crowd.ForEach(one => one.Get<NavAgent>()!.Enabled = false); // nobody runs into them

        foreach (var (id, row) in Foes.SelectMany(row => row.m_arrSkillTIDRef.Where(id => id != 0), (row, id) => (id, row))
            .GroupBy(one => one.id, (_, all) => all.MaxBy(one => one.row.m_fScale)))
        {
            var skill = Tables.Skill.Collection[id];
            var ground = new RedGround();
            var before = crowd.ConvertAll(one => one.Damage);
            HashSet<Dummy> warned = [], within = [];
            var full = 0f;
            Cast(row, skill.m_fSkillUseRange * 0.7f, eMobFsm.INS, id, (mob, target) =>
            {
                ground.Look(target.Transform.Position);
                if (target.Damage == 0
                    && VezEffectManager.Instance.GameObject.GetBelow<StrikeMark>()?.Get<ParticleSystem>() is { } front)
                    full += Yard.Frame * front.Pace / front.Life.Highest;
                foreach (var one in crowd)
                {
                    var place = one.Transform.Position;
                    if (ground.Covers(place, radius + blur)
                        || Vector3.Distance(place, mob.Transform.Position) < mob.GetRange() + radius)
                        warned.Add(one);
                    if (ground.Covers(place, -blur))
                        within.Add(one);
                }
                return false;
            });
            yard.PlayUntil(() => !VezMissileManager.Instance.GameObject.GetBelow<ParticleSystem>()); // what still burns
            var hit = crowd.Where((one, i) => one.Damage > before[i]).ToList();
            Expect(full == 0 || skill.m_uMissileTIDRef != 0 || full > 0.85f, row, $"strikes with skill {id}, {skill.m_szMotionName}, when its red ground is {full:P0} full");
            Expect(within.Count == 0 || hit.TrueForAll(warned.Contains), row, $"hits beside its red ground with skill {id}, {skill.m_szMotionName}: {Places(hit.Except(warned))}");
            Expect(skill.m_uMissileTIDRef != 0 && Tables.Missile.Collection[skill.m_uMissileTIDRef].m_szDecalResName == "0" || within.IsSubsetOf(hit),
                row, $"spares on its red ground with skill {id}, {skill.m_szMotionName}: {Places(within.Except(hit))}");
        }

        static string Places(IEnumerable<Dummy> all) => string.Join(", ", all.Select(one => one.Transform.Position));
    }

    /// <summary>Whoever is stunned while he winds up won't strike.</summary>
    [Fact]
    public void Red_ground_goes_out_with_a_skill_that_is_cut_short()
    {
        const float fading = 0.6f;
        foreach (var row in Foes.Where(row => row is { m_eMonsterType: ELITE_MONSTER or BOSS_MONSTER, m_arrSkillTIDRef: [not 0, ..] })
            .DistinctBy(row => row.m_szModelFile))
        {
            var stunned = 0.0;
            var gone = 0.0;
            Cast(row, 3, eMobFsm.INS, row.m_arrSkillTIDRef[0], (mob, _) =>
            {
                var isWarned = VezEffectManager.Instance.GameObject.GetBelow<StrikeMark>() is { Warns: true };
                if (isWarned && stunned == 0)
                {
                    mob.GoToState(eMobFsm.DmgStun);
                    stunned = Time.Now;
                }
                gone = Time.Now;
                return stunned != 0 && !isWarned;
            });
            Expect(stunned == 0 || gone - stunned < fading, row, $"still warns {gone - stunned:0.0} seconds after it was stunned");
        }
    }

    /// <summary>Whoever freezes while he winds up strikes when he thaws.</summary>
    [Fact]
    public void Red_ground_waits_in_the_ice_with_a_boss()
    {
        const float windUp = 0.45f, rush = 1.2f; // a charge or a projectile leaves its mark behind
        var ice = new ConditionInfo
        {
            m_uID = 99000002, m_eUse = UseType.DEBUFF, m_eCondition = ConditionType.DEBUFF_FREEZING, m_eTarget = TargetType.ALL,
            m_fTime = 2.5f, m_iRate = 100000,
        };
        foreach (var row in Foes.Where(row => row.m_eMonsterType is BOSS_MONSTER or RAID1_BOSS_MONSTER)
            .DistinctBy(row => row.m_szModelFile))
            foreach (var id in row.m_arrSkillTIDRef.Where(id => id != 0))
            {
                var skill = Tables.Skill.Collection[id];
                var ground = new RedGround();
                var isFrozen = false;
                var warned = 0.0;
                var isHurt = Cast(row, skill.m_fSkillUseRange * 0.7f, eMobFsm.INS, id, (mob, target) =>
                {
                    ground.Look(target.Transform.Position);
                    if (ground.Covers(target.Transform.Position))
                    {
                        warned = Time.Now;
                        isFrozen = isFrozen || warned - began > windUp && mob.PlayCondition(ice, target.GameObject);
                    }
                    return target.Damage > 0;
                }) != null;
                Expect(!isFrozen || isHurt && Time.Now - warned < rush, row,
                    $"thaws and strikes with skill {id}, {skill.m_szMotionName}, {Time.Now - warned:0.0} seconds after its red ground has gone out");
            }
    }

    [Fact]
    public void Each_hurts_the_automatic_hero_is_killed_by_him_and_leaves_nothing_behind()
    {
        foreach (var (stat, value) in new[] { (StatusType.ATK, 1000), (StatusType.HP, 10000), (StatusType.DEF, 8000) })
            VezDataManager.Hero.GetStatusInfo().SetValue(stat, value);
        var hero = yard.Hero();
        var path = new GameObject(AutoModePathRoot.OwnName).Add<AutoModePathRoot>();
        path.Add(default);
        path.Add(new(0, 0, 9));
        hero.InitAutoPathMode(path.Name);
        yard.Play(2);
        var before = Leftovers();
        foreach (var row in Foes)
        {
            began = Time.Now;
            var isThing = row.m_eMonsterType is BROKEN_MONSTER or TRAP_MONSTER;
            hero.SetForcePosition(default);
            var mob = yard.Monster(row.m_uiID, new(0, 0, isThing ? 0.8f : 9));
            if (row.m_fNatkUseRange >= 0 || row.m_arrSkillTIDRef[0] != 0)
                Expect(yard.PlayUntil(() => hero.Attr.HP < hero.Attr.MaxHP, 15), row, "never hurts him");
            if (row.m_eMonsterType == TRAP_MONSTER) // it is no target, and goes with its stage
                mob.SetForceDeadState(false);
            mob.SetMinusHp(Math.Max(0, mob.Attr.HP - 60_000)); // long enough to use its skills

            VezControllerManager.Instance.EAutoMode = eAutoMode.Mode_Skill;
            var isKilled = yard.PlayUntil(() =>
            {
                hero.Attr.AddHP(hero.Attr.MaxHP);
                if (row.m_eMonsterType == BROKEN_MONSTER) // he wouldn't stop for it
                    hero.PadNAttackClick();
                return mob.CurFsm == eMobFsm.Dead;
            }, 150);
            Expect(isKilled, row, $"is not killed: {mob.CurFsm}, {mob.Attr.HP} left");
            VezControllerManager.Instance.EAutoMode = eAutoMode.Mode_None;
            Expect(yard.PlayUntil(() =>
            {
                hero.Attr.AddHP(hero.Attr.MaxHP);
                return !mob && Leftovers() == before;
            }, 25), row, $"leaves {Leftovers()}");
            if (faults.Count > 3)
                return;
        }
    }

    [Fact]
    public void Each_comes_with_the_condition_of_its_row()
    {
        foreach (var row in Foes.Where(row => row.m_uiConditionTIDRef != 0))
        {
            var mob = yard.Monster(row.m_uiID, default);
            yard.Play();
            Expect(mob.Has(Tables.Condition.Collection[row.m_uiConditionTIDRef].m_eCondition), row, "lacks its condition");
        }
    }

    /// <summary>Missiles, and whatever is seen in the world beside actors.</summary>
    static string Leftovers() => string.Join(", ", Yard.Loose
        .SelectMany(root => root.GetAllBelow<Engine.Graphics.Renderer>())
        .Where(seen => seen.GameObject.ActiveInHierarchy && !seen.GameObject.GetAbove<PlayerLifeObject>() && !seen.GameObject.GetAbove<Engine.UI.Canvas>())
        .Select(seen => seen.Transform.Path).Distinct().Order().Append($"{VezMissileManager.Instance.Count} missiles"));
}
