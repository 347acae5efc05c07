using Rules.Tables;
using static Rules.Tables.StatusType;

namespace Rules.Fight;

/// <summary>Heroes: all stats count.</summary>
public sealed class CharacterDamagePipeLine(BaseObjectAttribute cBaseAttr) : BaseDamagePipeLine(cBaseAttr)
{
    public override float CalculateNormalAttack(BaseObjectAttribute cDefenderAttr, out bool bCritical, float fNatkDmgPer) =>
        Attack(cDefenderAttr, fNatkDmgPer, isSkill: false, out bCritical);

    public override float CalculateInsAttack(BaseObjectAttribute cDefenderAttr, float fSkillDmgPer, out bool bCritical) =>
        Attack(cDefenderAttr, fSkillDmgPer, isSkill: true, out bCritical);

    float Attack(BaseObjectAttribute defender, float share, bool isSkill, out bool isCritical)
    {
        isCritical = IsCritical(defender);
        var attack = CalculateAttackCore(defender, Scaled(Own, ATK) * share, isCritical, isSkill);
        return CalculateConditionAttack(CalculateAttackMobType(defender, attack), Own);
    }

    public override bool IsCritical(BaseObjectAttribute cDefenderAttr) =>
        Dice.Value <= Added(Own, Critical) - Added(cDefenderAttr, ResistCritical);

    public float CalculateAttackCore(BaseObjectAttribute cDefenderAttr, float fAttack, bool bCritical, bool bSkill)
    {
        var critical = bCritical ? Added(Own, CriticalDmgPer) - Added(cDefenderAttr, ResistCriticalDmgPer) : 1;
        var bonus = bSkill
            ? Added(Own, SkillAddDmgPer) - cDefenderAttr.Status.SkillAttackMinusDmg
            : Added(Own, AttackAddDmgPer) - cDefenderAttr.Status.NormalAttackMinusDmg;
        return critical * ((bonus + 1) * fAttack);
    }

    public float CalculateAttackMobType(BaseObjectAttribute cDefenderAttr, float fAttack)
    {
        var bonus = cDefenderAttr.MobType switch
        {
            MonsterType.BOSS_MONSTER => Added(Own, BossMonDmgAdd),
            MonsterType.RAID1_BOSS_MONSTER or MonsterType.RAID2_BOSS_MONSTER => Added(Own, BossMonDmgAdd),
            MonsterType.CHAMPION_MONSTER => Added(Own, ChampionMonDmgAdd),
            MonsterType.ELITE_MONSTER => Added(Own, EliteMonDmgAdd),
            MonsterType.NORMAL_MONSTER => Added(Own, NormalMonDmgAdd),
            _ => 0,
        };
        return fAttack * (1 + bonus);
    }

    public override int CalculateDamage(float fAttack, BaseObjectAttribute cAttackerAttr, bool bINSState, bool bDefState)
    {
        var pierce = Added(cAttackerAttr, DefensePierce) * (1 - Added(Own, ResistPenetratePer));
        var through = GetThrough(fAttack, cAttackerAttr, pierce) * (1 - Added(Own, TotalMinusDmg));
        var damage = Settle(through, cAttackerAttr, bINSState);
        CurrentDamage = bDefState ? (int)(damage * ShareInGuard) : damage;
        return CurrentDamage;
    }
}
