using Engine.Core;
using Game.App;
using Game.Battle;
using Game.Tables;
using static Game.Tables.MonsterType;

namespace Game.Tests;

/// <summary>Every row of the monsters' table, with its own body, clips and missiles.</summary>
public sealed class MonsterCastTests
{
    public static IEnumerable<MonsterResInfo> Cast => VezTemplateManager.Monster.Collection.Values.Where(row => row.m_eMonsterType != FOLLOWER_MONSTER);

    [Fact]
    public void Each_attack_and_skill_of_each_monster_hurts_who_stands_before_it()
    {
        using var yard = new Yard();
        var (harmless, tried) = (new List<string>(), 0);
        foreach (var row in Cast.Where(row => row.m_eMonsterType is not (NPC_MONSTER or NPC_NORMAL_MONSTER)).DistinctBy(row => row.m_szModelFile + row.m_eMonsterType))
        {
            foreach (var chance in row.m_fNatkUseRange < 0 ? [] : new[] { 100, 0 })
            {
                row.m_fNatk1Chance = chance;
                Try(row, row.m_eMonsterType == TRAP_MONSTER ? 0 : row.m_fNatkUseRange, $"attack {(chance == 0 ? 2 : 1)}", mob => mob.GoToState(eMobFsm.NAtk));
            }
            uint[] drawn = row.m_uiID == 1011 ? [809001, 809002, 809003] : [];
            foreach (var id in row.m_arrSkillTIDRef.Concat(drawn).Where(id => id != 0))
                Try(row, row.m_eMonsterType == TRAP_MONSTER ? 1 : VezTemplateManager.Skill.Collection[id].m_fSkillUseRange * 0.7f, $"skill {id}", mob => mob.GoToState(eMobFsm.INS, id));
        }
        Assert.True(harmless.Count == 0, string.Join('\n', harmless));
        Assert.True(tried > 100);
        Assert.Empty(yard.Warnings);

        void Try(MonsterResInfo row, float gap, string what, Action<MonsterFsmLifeObject> begin)
        {
            var target = yard.Dummy(tag: ActorTag.Pc);
            var mob = yard.Monster(row.m_uiID, new(0, 0, row.m_fNavMeshAgentRadius * row.m_fScale + 0.5f + gap));
            mob.Skillset!.SetAutoSkillUse(false);
            mob.ReSetSightRangeInfo(0);
            yard.Play();
            mob.SetTarget(target.GameObject);
            begin(mob);
            if (!yard.PlayUntil(() => { if (mob.CurFsm == eMobFsm.BIdle) mob.GoToState(eMobFsm.NIdle); return target.Damage > 0; }, 6))
                harmless.Add($"{row.m_uiID} {what} {mob.CurFsm} {target.Hits.Count} {Time.Scale} {Yard.Actors.IsTargetsWithTag} {mob.CurAniName} {mob.CurClip?.Time} {mob.Transform.Position}");
            tried++;
            VezMissileManager.Instance.RemoveAllMissile();
            Yard.Actors.RemoveMonster(mob.SerialID, 0);
            Yard.Actors.RemovePlayer(target.SerialID);
            yard.Play();
        }
    }
}
