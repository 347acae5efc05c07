using static Rules.Tables.StatusType;

namespace Rules.Fight;

/// <summary>Monsters, followers and things: plain attack against plain defence, and never a critical hit.</summary>
public sealed class MonsterDamagePipeLine(BaseObjectAttribute cBaseAttr) : BaseDamagePipeLine(cBaseAttr)
{
    /// <summary>All blows of a monster are alike.</summary>
    public override float CalculateNormalAttack(BaseObjectAttribute cDefenderAttr, out bool bCritical, float fNatkDmgPer) =>
        CalculateInsAttack(cDefenderAttr, 1, out bCritical);

    public override float CalculateInsAttack(BaseObjectAttribute cDefenderAttr, float fSkillDmgPer, out bool bCritical)
    {
        bCritical = false;
        return CalculateConditionAttack(Scaled(Own, ATK) * fSkillDmgPer, Own);
    }

    public override int CalculateDamage(float fAttack, BaseObjectAttribute cAttackerAttr, bool bINSState, bool bDefState)
    {
        var through = GetThrough(fAttack, cAttackerAttr, Added(cAttackerAttr, DefensePierce));
        CurrentDamage = Settle(through, cAttackerAttr, bINSState);
        return CurrentDamage;
    }
}
