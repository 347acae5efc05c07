/*
 * Holds one fighter's stats in a single float array indexed by StatusType, with a war point kept
 * beside it. The array is filled from a hero's calculator, from a network record or from another
 * instance. The named properties and their str twins only read it, as numbers or as screen text.
 * SetValue changes one stat and recounts the war point, while SetValuePossession raises stats and
 * leaves it alone. ConvertToCommonStatusInfo turns the object back into a network record through
 * the same StatWire table that the network constructor reads.
 */
using Rules.Tables;

namespace Rules.Model;

/// <summary>
/// The 38 values that a hero, a monster or anything that breaks fights with, and the war point that rates them. Ratings
/// (<see cref="Critical"/> and their like) are points divided by 120000; shares are 0.1 for 10 %.
/// </summary>
public sealed class StatusInfo
{
    /// <summary>
    /// Any negative number would do, as GetHeroWarPoint only tests for less than 0. Zero can't mark
    /// it, since it is a valid result.
    /// </summary>
    const int NotCounted = -1;

    /// <summary>
    /// The number of a StatusType is its index here, so StatText.Count has to stay above the
    /// highest stat number in use.
    /// </summary>
    readonly float[] values = new float[StatText.Count];

    /// <summary>All values are 0.</summary>
    public StatusInfo()
    {
    }

    public StatusInfo(StatusInfo other)
    {
        // The numbers are copied into this object's own array, so a later SetValue on one of the
        // two doesn't reach the other.
        other.values.CopyTo(values, 0);
        // Copied as it stands: if the other's is still -1, this one counts its own on first
        // request.
        WarPoint = other.WarPoint;
    }

    public StatusInfo(OvrinCommon.StatusInfo netData)
    {
        // Stats that StatWire.Fields doesn't list stay 0.
        foreach (var (stat, get, _) in StatWire.Fields)
            values[(int)stat] = get(netData);
        // The war point is taken over from the record, not counted from the values just read.
        WarPoint = netData.IWarPoint;
    }

    public StatusInfo(HeroData hero) : this(new CalculateHeroState(hero))
    {
    }

    public StatusInfo(OtherHeroInfo otherHero) : this(otherHero.GetStatCalculator())
    {
    }

    public StatusInfo(CalculateHeroState calculator)
    {
        // The values must be in place first, because the count in the next step reads them.
        calculator.WriteTo(values);
        WarPoint = CalcHeroWarPoint();
    }

    /// <summary>-1 as long as nobody has asked for it.</summary>
    public int WarPoint { get; private set; } = NotCounted;

    /// <summary>
    /// Unlike SetValue, this doesn't check the number: one outside the array throws an
    /// IndexOutOfRangeException.
    /// </summary>
    public float this[StatusType stat] => values[(int)stat];

    public float ATK => this[StatusType.ATK];
    public float Critical => this[StatusType.Critical];
    public float CriticalDmgPer => this[StatusType.CriticalDmgPer];
    public float DefensePierce => this[StatusType.DefensePierce];
    public float AttackSpeed => this[StatusType.AttackSpeed];
    public float AttackAddDmgPer => this[StatusType.AttackAddDmgPer];
    public float SkillAddDmgPer => this[StatusType.SkillAddDmgPer];
    public float NormalMonDmgAdd => this[StatusType.NormalMonDmgAdd];
    public float EliteMonDmgAdd => this[StatusType.EliteMonDmgAdd];
    public float ChampionMonDmgAdd => this[StatusType.ChampionMonDmgAdd];
    public float BossMonDmgAdd => this[StatusType.BossMonDmgAdd];
    public float AllDmgAdd => this[StatusType.AllDmgAdd];
    public float HP => this[StatusType.HP];
    public float DEF => this[StatusType.DEF];
    public float ResistCritical => this[StatusType.ResistCritical];
    public float ResistCriticalDmgPer => this[StatusType.ResistCriticalDmgPer];
    public float NormalAttackMinusDmg => this[StatusType.NormalAttackMinusDmg];
    public float SkillAttackMinusDmg => this[StatusType.SkillAttackMinusDmg];
    public float TotalMinusDmg => this[StatusType.TotalMinusDmg];
    public float ResistPenetratePer => this[StatusType.ResistPenetratePer];
    public float BadConditionTimeShorten => this[StatusType.BadConditionTimeShorten];
    public float StunTimeShorten => this[StatusType.StunTimeShorten];
    public float FreezingTimeShorten => this[StatusType.FreezingTimeShorten];
    public float BlindTimeShorten => this[StatusType.BlindTimeShorten];
    public float SilenceTimeShorten => this[StatusType.SilenceTimeShorten];
    public float SlowTimeShorten => this[StatusType.SlowTimeShorten];
    public float ElectricShockTimeShorten => this[StatusType.ElectricShockTimeShorten];
    public float WeakenTimeShorten => this[StatusType.WeakenTimeShorten];
    /// <summary>
    /// The possession values lie apart from ATK, DEF and HP and have no weight in the war point.
    /// They take effect only once SetValuePossession adds them.
    /// </summary>
    public float PossessionATK => this[StatusType.PossessionATK];
    public float PossessionDEF => this[StatusType.PossessionDEF];
    public float PossessionHP => this[StatusType.PossessionHP];

    /// <summary>The number of the <see cref="StatusType"/> that the spirit's awakening raises.</summary>
    public float PossessionAwakeOptionType => this[StatusType.PossessionAwakeOptionType];
    public float PossessionAwakeOptionValue => this[StatusType.PossessionAwakeOptionValue];
    public float SkilLCooltimeMinus => this[StatusType.SkilLCooltimeMinus];
    public float WhenKillAddHP => this[StatusType.WhenKillAddHP];
    public float WhenHitAddHP => this[StatusType.WhenHitAddHP];
    public float GetGoldAdd => this[StatusType.GetGoldAdd];
    public float GetExpAdd => this[StatusType.GetExpAdd];

    /// <summary>As the screens show it.</summary>
    public string GetText(StatusType stat) => StatText.Of(stat, this[stat]);

    /// <summary>
    /// Each of these texts is made anew on every read, so it follows SetValue and
    /// SetValuePossession at once.
    /// </summary>
    public string strATK => GetText(StatusType.ATK);
    public string strCritical => GetText(StatusType.Critical);
    public string strCriticalDmgPer => GetText(StatusType.CriticalDmgPer);
    public string strDefensePierce => GetText(StatusType.DefensePierce);
    public string strAttackSpeed => GetText(StatusType.AttackSpeed);
    public string strAttackDmgAdd => GetText(StatusType.AttackAddDmgPer);
    public string strSkillDmgAdd => GetText(StatusType.SkillAddDmgPer);
    public string strNormalMonDmgAdd => GetText(StatusType.NormalMonDmgAdd);
    public string strEliteMonDmgAdd => GetText(StatusType.EliteMonDmgAdd);
    public string strChampionMonDmgAdd => GetText(StatusType.ChampionMonDmgAdd);
    public string strBossMonDmgAdd => GetText(StatusType.BossMonDmgAdd);
    public string strAllDmgAdd => GetText(StatusType.AllDmgAdd);
    public string strHP => GetText(StatusType.HP);
    public string strDEF => GetText(StatusType.DEF);
    public string strResistCritical => GetText(StatusType.ResistCritical);
    public string strResistCriticalDmg => GetText(StatusType.ResistCriticalDmgPer);
    public string strNormalAttackMinusDmg => GetText(StatusType.NormalAttackMinusDmg);
    public string strSkillAttackMinusDmg => GetText(StatusType.SkillAttackMinusDmg);
    public string strTotalMinusDmg => GetText(StatusType.TotalMinusDmg);
    public string strResistPenetratePer => GetText(StatusType.ResistPenetratePer);
    public string strBadConditionTimeShorten => GetText(StatusType.BadConditionTimeShorten);
    public string strStunTimeShorten => GetText(StatusType.StunTimeShorten);
    public string strFreezingTimeShorten => GetText(StatusType.FreezingTimeShorten);
    public string strBlindTimeShorten => GetText(StatusType.BlindTimeShorten);
    public string strSilenceTimeShorten => GetText(StatusType.SilenceTimeShorten);
    public string strSlowTimeShorten => GetText(StatusType.SlowTimeShorten);
    public string strElectricShockTimeShorten => GetText(StatusType.ElectricShockTimeShorten);
    public string strWeakenTimeShorten => GetText(StatusType.WeakenTimeShorten);
    public string strSkilLCooltimeMinus => GetText(StatusType.SkilLCooltimeMinus);
    public string strWhenKillAddHP => GetText(StatusType.WhenKillAddHP);
    public string strWhenHitAddHP => GetText(StatusType.WhenHitAddHP);
    public string strGetGoldAdd => GetText(StatusType.GetGoldAdd);
    public string strGetExpAdd => GetText(StatusType.GetExpAdd);

    /// <summary>Numbers that name no stat are passed over.</summary>
    public void SetValue(StatusType statType, float value)
    {
        // The cast to uint turns a negative number into a huge one, so this single comparison
        // rejects both ends: -1 becomes 4294967295.
        if ((uint)statType >= (uint)values.Length)
            return;
        values[(int)statType] = value;
        // Counted again at once, even for stats without a weight such as BossMonDmgAdd, where the
        // result stays the same.
        WarPoint = CalcHeroWarPoint();
    }

    /// <summary>The hero takes the form of the possession spirit. The war point stays that of the hero.</summary>
    public void SetValuePossession()
    {
        // These are additions in place, so a second call would add the spirit's share again. With
        // an ATK of 1000 and a PossessionATK of 200, one call gives 1200 and two give 1400.
        values[(int)StatusType.ATK] += PossessionATK;
        values[(int)StatusType.DEF] += PossessionDEF;
        values[(int)StatusType.HP] += PossessionHP;
        // The stat's number is stored as a float like any other value, so it is cut to an int
        // before it serves as an index. If it names ATK, DEF or HP, the awakening comes on top of
        // what was just added.
        var awakened = (int)PossessionAwakeOptionType;
        if ((uint)awakened < (uint)values.Length)
            values[awakened] += PossessionAwakeOptionValue;
    }

    /// <summary>Each stat times its weight and scale, in single precision and in this order: servers count the same.</summary>
    public int CalcHeroWarPoint()
    {
        // A rating is points divided by 120000, so the factor 1.2 turns a weight of 300000 into 3
        // per point of Critical. The amount factor makes 1680000 into 16.8 per ATK, so 1000 ATK
        // give about 16800. Shares use 0.01, so an AllDmgAdd of 0.1 gives about 10000.
        const float rating = 1.2f, share = 0.01f, amount = 0.00001f;
        // Multiplying the constants together beforehand or regrouping the terms can change the
        // rounding, and with it the whole number that Floor yields.
        var sum = ATK * 1680000 * amount + Critical * 300000 * rating;
        // Above 1 only the excess counts, while a value up to 1 counts in full: 1.5 and 0.5 both
        // give about 30000.
        sum += (CriticalDmgPer > 1 ? CriticalDmgPer - 1 : CriticalDmgPer) * 6000000 * share;
        sum += DefensePierce * 240000 * rating;
        // Here a speed of 1 or less adds nothing, and 1.1 adds about 20000.
        sum += (AttackSpeed > 1 ? AttackSpeed - 1 : 0) * 20000000 * share;
        sum += AttackAddDmgPer * 2000000 * share;
        sum += SkillAddDmgPer * 4000000 * share;
        sum += AllDmgAdd * 10000000 * share;
        sum += HP * 720000 * amount;
        sum += DEF * 240000 * amount;
        sum += ResistCritical * 150000 * rating;
        sum += ResistPenetratePer * 120000 * rating;
        sum += NormalAttackMinusDmg * 1000000 * share;
        sum += SkillAttackMinusDmg * 2000000 * share;
        sum += TotalMinusDmg * 5000000 * share;
        return (int)MathF.Floor(sum);
    }

    /// <summary>
    /// Counts at most once for a result of 0 or more, then keeps it. A first request after
    /// SetValuePossession therefore counts the raised stats.
    /// </summary>
    public int GetHeroWarPoint() => WarPoint < 0 ? WarPoint = CalcHeroWarPoint() : WarPoint;

    public static OvrinCommon.StatusInfo ConvertToCommonStatusInfo(StatusInfo stat)
    {
        // Asking through GetHeroWarPoint replaces a pending -1 by a real count before it is sent,
        // and stores that count in the given object too.
        var netData = new OvrinCommon.StatusInfo { IWarPoint = stat.GetHeroWarPoint() };
        foreach (var (type, _, set) in StatWire.Fields)
            set(netData, stat[type]);
        return netData;
    }
}
