using Rules.Tables;

namespace Rules.Model;

/// <summary>Which field of the message carries which stat.</summary>
static class StatWire
{
    public static readonly (StatusType Stat, Func<OvrinCommon.StatusInfo, float> Get, Action<OvrinCommon.StatusInfo, float> Set)[] Fields =
    [
        (StatusType.ATK, w => w.FATK, (w, v) => w.FATK = v),
        (StatusType.Critical, w => w.FCritical, (w, v) => w.FCritical = v),
        (StatusType.CriticalDmgPer, w => w.FCriticalDmgPer, (w, v) => w.FCriticalDmgPer = v),
        (StatusType.DefensePierce, w => w.FDefensePierce, (w, v) => w.FDefensePierce = v),
        (StatusType.AttackSpeed, w => w.FAttackSpeed, (w, v) => w.FAttackSpeed = v),
        (StatusType.AttackAddDmgPer, w => w.FAttackAddDmgPer, (w, v) => w.FAttackAddDmgPer = v),
        (StatusType.SkillAddDmgPer, w => w.FSkillAddDmgPer, (w, v) => w.FSkillAddDmgPer = v),
        (StatusType.NormalMonDmgAdd, w => w.FNormalMonDmgAdd, (w, v) => w.FNormalMonDmgAdd = v),
        (StatusType.EliteMonDmgAdd, w => w.FEliteMonDmgAdd, (w, v) => w.FEliteMonDmgAdd = v),
        (StatusType.ChampionMonDmgAdd, w => w.FChampionMonDmgAdd, (w, v) => w.FChampionMonDmgAdd = v),
        (StatusType.BossMonDmgAdd, w => w.FBossMonDmgAdd, (w, v) => w.FBossMonDmgAdd = v),
        (StatusType.AllDmgAdd, w => w.FAllDmgAdd, (w, v) => w.FAllDmgAdd = v),
        (StatusType.HP, w => w.FHP, (w, v) => w.FHP = v),
        (StatusType.DEF, w => w.FDEF, (w, v) => w.FDEF = v),
        (StatusType.ResistCritical, w => w.FResistCritical, (w, v) => w.FResistCritical = v),
        (StatusType.ResistCriticalDmgPer, w => w.FResistCriticalDmgPer, (w, v) => w.FResistCriticalDmgPer = v),
        (StatusType.NormalAttackMinusDmg, w => w.FNormalAttackMinusDmg, (w, v) => w.FNormalAttackMinusDmg = v),
        (StatusType.SkillAttackMinusDmg, w => w.FSkillAttackMinusDmg, (w, v) => w.FSkillAttackMinusDmg = v),
        (StatusType.TotalMinusDmg, w => w.FTotalMinusDmg, (w, v) => w.FTotalMinusDmg = v),
        (StatusType.ResistPenetratePer, w => w.FResistPenetratePer, (w, v) => w.FResistPenetratePer = v),
        (StatusType.BadConditionTimeShorten, w => w.FBadConditionTimeShorten, (w, v) => w.FBadConditionTimeShorten = v),
        (StatusType.StunTimeShorten, w => w.FStunTimeShorten, (w, v) => w.FStunTimeShorten = v),
        (StatusType.FreezingTimeShorten, w => w.FFreezingTimeShorten, (w, v) => w.FFreezingTimeShorten = v),
        (StatusType.BlindTimeShorten, w => w.FBlindTimeShorten, (w, v) => w.FBlindTimeShorten = v),
        (StatusType.SilenceTimeShorten, w => w.FSilenceTimeShorten, (w, v) => w.FSilenceTimeShorten = v),
        (StatusType.SlowTimeShorten, w => w.FSlowTimeShorten, (w, v) => w.FSlowTimeShorten = v),
        (StatusType.ElectricShockTimeShorten, w => w.FElectricShockTimeShorten, (w, v) => w.FElectricShockTimeShorten = v),
        (StatusType.WeakenTimeShorten, w => w.FWeakenTimeShorten, (w, v) => w.FWeakenTimeShorten = v),
        (StatusType.PossessionATK, w => w.FPossessionATK, (w, v) => w.FPossessionATK = v),
        (StatusType.PossessionDEF, w => w.FPossessionDEF, (w, v) => w.FPossessionDEF = v),
        (StatusType.PossessionHP, w => w.FPossessionHP, (w, v) => w.FPossessionHP = v),
        (StatusType.PossessionAwakeOptionType, w => w.IPossessionAwakeOptionType, (w, v) => w.IPossessionAwakeOptionType = (int)v),
        (StatusType.PossessionAwakeOptionValue, w => w.FPossessionAwakeOptionValue, (w, v) => w.FPossessionAwakeOptionValue = v),
        (StatusType.SkilLCooltimeMinus, w => w.FSkilLCooltimeMinus, (w, v) => w.FSkilLCooltimeMinus = v),
        (StatusType.WhenKillAddHP, w => w.FWhenKillAddHP, (w, v) => w.FWhenKillAddHP = v),
        (StatusType.WhenHitAddHP, w => w.FWhenHitAddHP, (w, v) => w.FWhenHitAddHP = v),
        (StatusType.GetGoldAdd, w => w.FGetGoldAdd, (w, v) => w.FGetGoldAdd = v),
        (StatusType.GetExpAdd, w => w.FGetExpAdd, (w, v) => w.FGetExpAdd = v),
    ];
}
