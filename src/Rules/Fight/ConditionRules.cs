using Rules.Model;
using Rules.Tables;
using static Rules.Tables.ConditionType;

namespace Rules.Fight;

/// <summary>Somebody on whom conditions rest.</summary>
public interface IConditions
{
    bool Has(ConditionType type);

    /// <summary>Of the one that is running; 0 without one.</summary>
    float RateOf(ConditionType type);
}

/// <summary>What conditions do to stats and feet, and when they don't take hold: here and in a server's rooms.</summary>
public static class ConditionRules
{
    /// <summary>So much of a rating is certainty.</summary>
    const float FullRating = 120000;

    /// <summary>Debuffs only: whoever can't fall can't be hindered either.</summary>
    public static bool IsImmuneTo(this IConditions who, ConditionType type) =>
        who.Has(BUFF_UNDYING) || type == DEBUFF_STUN && who.Has(BUFF_IMMUNE_STUN);

    /// <summary>Whether a hit does anything to it.</summary>
    public static bool Admits(this IConditions who, bool isSkill) =>
        !who.Has(BUFF_UNDYING) && !who.Has(isSkill ? BUFF_IMMUNE_SATK : BUFF_IMMUNE_NATK);

    /// <summary>
    /// The condition that another one ends as it begins, or null: nobody is safe from plain attacks and from skills at
    /// once.
    /// </summary>
    public static ConditionType? EndedBy(ConditionType type) => type switch
    {
        BUFF_IMMUNE_NATK => BUFF_IMMUNE_SATK,
        BUFF_IMMUNE_SATK => BUFF_IMMUNE_NATK,
        _ => null,
    };

    /// <summary>What options of gear may wait for, besides <see cref="TermsType.GET_DEBUFF"/>, when it begins.</summary>
    public static TermsType TermsOf(ConditionType type) => type switch
    {
        DEBUFF_STUN => TermsType.GET_STUN,
        DEBUFF_FREEZING => TermsType.GET_FREEZING,
        DEBUFF_SLOW => TermsType.GET_SLOW,
        DEBUFF_ELECTRIC => TermsType.GET_ELECTRIC,
        DEBUFF_WEAKNESS => TermsType.GET_WEAKNESS,
        DEBUFF_SILENCE => TermsType.GET_SILENCE,
        DEBUFF_SLEEP => TermsType.GET_SLEEP,
        _ => TermsType.NONE,
    };

    /// <summary>The share of its speed that somebody keeps.</summary>
    public static float Speed(this IConditions who) => who.Has(DEBUFF_SLOW) ? who.RateOf(DEBUFF_SLOW) : 1;

    /// <summary>It can neither move nor strike.</summary>
    public static bool IsHeld(this IConditions who) =>
        who.Has(DEBUFF_STUN) || who.Has(DEBUFF_FREEZING) || who.Has(DEBUFF_SLEEP);

    /// <summary>The seconds that its stats leave of a debuff.</summary>
    public static float Shorten(StatusInfo stats, ConditionType type, float seconds)
    {
        float? own = type switch
        {
            DEBUFF_STUN => stats.StunTimeShorten,
            DEBUFF_FREEZING => stats.FreezingTimeShorten,
            DEBUFF_SLOW => stats.SlowTimeShorten,
            DEBUFF_ELECTRIC => stats.ElectricShockTimeShorten,
            DEBUFF_WEAKNESS => stats.WeakenTimeShorten,
            DEBUFF_SILENCE => stats.SilenceTimeShorten,
            _ => null,
        };
        return own is { } share
            ? seconds * Math.Max(0, 1 - stats.BadConditionTimeShorten) * Math.Max(0, 1 - share)
            : seconds;
    }

    /// <summary>
    /// After one has begun with that rate, or ended, which is 0. Attack and defence have a buff and a debuff each, set
    /// against each other. Of the two that help skills, the later one counts; when it ends, the other does again.
    /// </summary>
    public static void SetStat(this IConditions who, StatusInfo buff, ConditionType type, float rate)
    {
        (StatusType Stat, float Value)? change = type switch
        {
            BUFF_ATTACK_INCREASE or DEBUFF_WEAKNESS =>
                (StatusType.ATK, who.RateOf(BUFF_ATTACK_INCREASE) - who.RateOf(DEBUFF_WEAKNESS)),
            BUFF_DEFENCE_INCREASE or DEBUFF_ELECTRIC =>
                (StatusType.DEF, who.RateOf(BUFF_DEFENCE_INCREASE) - who.RateOf(DEBUFF_ELECTRIC)),
            BUFF_PNT_UP_PER => (StatusType.DefensePierce, rate / FullRating),
            BUFF_CRI_RATE_UP_PER => (StatusType.Critical, rate / FullRating),
            BUFF_CRI_RATE_RES_UP_PER => (StatusType.ResistCritical, rate / FullRating),
            BUFF_PNT_RES_UP_PER => (StatusType.ResistPenetratePer, rate / FullRating),
            BUFF_CRI_DMG_UP_PER => (StatusType.CriticalDmgPer, rate),
            BUFF_ATK_DMG_UP_PER => (StatusType.AttackAddDmgPer, rate),
            BUFF_SKILL_DMG_UP_PER or BUFF_NEXT_SKILL_DMG_UP when rate != 0 => (StatusType.SkillAddDmgPer, rate),
            BUFF_SKILL_DMG_UP_PER or BUFF_NEXT_SKILL_DMG_UP =>
                (StatusType.SkillAddDmgPer, who.RateOf(BUFF_SKILL_DMG_UP_PER) + who.RateOf(BUFF_NEXT_SKILL_DMG_UP)),
            BUFF_NORMAL_DMG_UP_PER => (StatusType.NormalMonDmgAdd, rate),
            BUFF_ELITE_DMG_UP_PER => (StatusType.EliteMonDmgAdd, rate),
            BUFF_CHAMPION_DMG_UP_PER => (StatusType.ChampionMonDmgAdd, rate),
            BUFF_BOSS_DMG_UP_PER => (StatusType.BossMonDmgAdd, rate),
            BUFF_ALL_DMG_UP_PER => (StatusType.AllDmgAdd, rate),
            BUFF_CRI_DMG_RES_UP_PER => (StatusType.ResistCriticalDmgPer, rate),
            BUFF_ALL_DMG_DOWN_PER => (StatusType.TotalMinusDmg, rate),
            _ => null,
        };
        if (change is var (stat, value))
            buff.SetValue(stat, value);
    }
}
