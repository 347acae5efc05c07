using Rules.Tables;
using static Rules.Tables.StatusType;

namespace Rules.Fight;

/// <summary>
/// The formulas of one actor. A hit is worked out in two halves: the attacker's pipeline says how hard it is, the
/// defender's how much of that gets through. The order of the steps matters: servers come to the same whole numbers.
/// </summary>
public class BaseDamagePipeLine(BaseObjectAttribute cBaseAttr)
{
    /// <summary>So much defence halves a hit.</summary>
    const float HalvingDefence = 300000;

    // A hair below a fifth and a tenth: 100 becomes 19 and 9.
    const float ShareInSkill = 0.19999999f;
    protected const float ShareInGuard = 0.099999994f;

    protected BaseObjectAttribute Own => cBaseAttr;

    /// <summary>Of the last hit that it has taken.</summary>
    public int CurrentDamage { get; protected set; }

    public virtual float CalculateNormalAttack(BaseObjectAttribute cDefenderAttr, out bool bCritical, float fNatkDmgPer)
    {
        bCritical = false;
        return 1;
    }

    public virtual float CalculateInsAttack(BaseObjectAttribute cDefenderAttr, float fSkillDmgPer, out bool bCritical)
    {
        bCritical = false;
        return 1;
    }

    /// <param name="bINSState">The defender is using a skill.</param>
    /// <param name="bDefState">The defender is on guard.</param>
    public virtual int CalculateDamage(float fAttack, BaseObjectAttribute cAttackerAttr, bool bINSState, bool bDefState) => 1;

    public virtual bool IsCritical(BaseObjectAttribute cDefenderAttr) => false;

    public virtual int CalculateHeal(BaseObjectAttribute cHealerAttr, float fRate) =>
        (int)(cHealerAttr.Status.HP * fRate);

    /// <summary>Uses up what a condition has laid on the attacker's next attack.</summary>
    public static float CalculateConditionAttack(float fDamage, BaseObjectAttribute cAttackAttr)
    {
        var rate = cAttackAttr.ConditionAttackRate;
        cAttackAttr.ConditionAttackRate = 1;
        return rate * fDamage;
    }

    public static float CountRandomDamage(float fDamage, BaseObjectAttribute cAttackerAttr) =>
        Dice.Range(-cAttackerAttr.RandomMinFactor, cAttackerAttr.RandomMaxFactor + 0.01f) * fDamage + fDamage;

    /// <summary>Rounded up, and never below 0.</summary>
    public static int CheckDamage(float fDamage) => fDamage > 0 ? int.CreateSaturating(MathF.Ceiling(fDamage)) : 0;

    public static float CalculateBuffAdd(float fBasicStatus, float fBuffStatus) => fBasicStatus + fBuffStatus;

    public static float CalculateBuffPer(float fBasicStatus, float fBuffStatus) => (fBuffStatus + 1) * fBasicStatus;

    protected static float Added(BaseObjectAttribute of, StatusType stat) =>
        CalculateBuffAdd(of.Status[stat], of.StatusBuff[stat]);

    protected static float Scaled(BaseObjectAttribute of, StatusType stat) =>
        CalculateBuffPer(of.Status[stat], of.StatusBuff[stat]);

    /// <summary>What defence leaves of an attack. Conditions can take all defence away, but not more.</summary>
    protected float GetThrough(float attack, BaseObjectAttribute attacker, float pierce)
    {
        var defence = Math.Max(0, Scaled(Own, DEF));
        var held = defence * (1 - pierce) / Math.Max(1, defence * (pierce * -300 / 1000 + 1) + HalvingDefence);
        return (1 - held) * attack * (Added(attacker, AllDmgAdd) + 1);
    }

    protected static int Settle(float damage, BaseObjectAttribute attacker, bool isInSkill)
    {
        var whole = CheckDamage(CountRandomDamage(damage, attacker));
        return isInSkill ? (int)(whole * ShareInSkill) : whole;
    }
}
