using Engine.Core;
using Engine.Input;
using Rules.Fight;
using Rules.Tables;
using static Rules.Tables.ConditionType;

namespace Game.Battle;

// How conditions come to it: from skills, from items, from the partner's chain.
partial class SkillLifeObject
{
    const int LongestChain = 32;

    static readonly (Key Key, uint Condition)[] CheatBuffPlayer =
    [
        (Key.Digit0, 301), (Key.Digit1, 100204), (Key.Digit2, 40005), (Key.Digit3, 100203),
        (Key.Digit4, 10002), (Key.Digit5, 10003), (Key.Digit6, 10006), (Key.Digit7, 10007),
    ];

    static readonly (Key Key, uint Condition)[] CheatBuffBoss =
    [
        (Key.Z, 1002172), (Key.X, 1002192), (Key.C, 1040031), (Key.V, 1042041),
        (Key.B, 1002201), (Key.N, 10003), (Key.M, 10006), (Key.Semicolon, 10007),
    ];

    readonly List<ConditionInfo> m_listNAtkConditions = [], m_listSAtkConditions = [];

    /// <summary>What its skill brings with it after a chain of changes; 0 for nothing.</summary>
    public uint ReserveComboStackCondition { get; set; }

    public bool PlayCondition(uint uiConditionID, GameObject? goByObject) =>
        ConditionOf(uiConditionID) is { } row && PlayCondition(row, goByObject);

    /// <summary>
    /// Lays a condition and those that are linked to it, each once, as far as they take hold. False if the first doesn't.
    /// </summary>
    public bool PlayCondition(ConditionInfo cInfo, GameObject? goByObject)
    {
        Span<uint> applied = stackalloc uint[LongestChain];
        var count = 0;
        for (var row = cInfo; row != null && count < LongestChain; row = ConditionOf(row.m_uLinkID))
        {
            if (applied[..count].Contains(row.m_uID))
            {
                if (IsFirstComplaint($"ring {row.m_uID}"))
                    VezLogManager.Warning("The links of condition {0} lead back to it", row.m_uID);
                break;
            }
            if (!Apply(row, goByObject))
                break;
            applied[count++] = row.m_uID;
        }
        return count > 0;
    }

    bool Apply(ConditionInfo row, GameObject? source)
    {
        if (!IsTargetingAbleObject() || !CheckPlayConditionTargetType(row.m_eTarget))
            return false;
        var before = ShownFor(row.m_eCondition);
        var holds = row.m_eUse switch
        {
            UseType.BUFF => AddBuff(source, row),
            UseType.DEBUFF => !IsImmuneTo(row.m_eCondition) && AddDebuff(source, row),
            UseType.DOT_BUFF or UseType.DOT_DEBUFF => AddDot(source, row),
            UseType.EXPLORE => AddExplosion(source, row),
            _ => false,
        };
        if (before != null && before != ShownFor(row.m_eCondition))
            StopConditionEffect(before); // it has been replaced, and so will never end
        return holds;
    }

    string? ShownFor(ConditionType type) =>
        Buff.GetEffect(type) ?? DeBuff.GetEffect(type) ?? m_cDotManager.GetEffect(type);

    bool IsImmuneTo(ConditionType type) =>
        CheckMotionEventAniFrame_In(nameof(eAniEventType.Event_UnBeatAble)) || ConditionRules.IsImmuneTo(this, type);

    public bool CheckPlayConditionTargetType(TargetType eTargetType) => eTargetType switch
    {
        TargetType.ALL => true,
        TargetType.PLAYER => !IsMonster(),
        TargetType.NORMAL => IsNormalMonster(),
        TargetType.ELITE => IsEliteMonster(),
        TargetType.CHAMPION => IsChampionMonster(),
        TargetType.BOSS => IsBossMonster(),
        TargetType.RAID => IsRaidMonster(),
        TargetType.SPECIAL => IsSpecialMonster(),
        TargetType.NECS => IsNormalMonster() || IsEliteMonster() || IsChampionMonster() || IsSpecialMonster(),
        _ => false,
    };

    // ---- The four kinds

    public bool AddBuff(GameObject? goByObject, ConditionInfo cInfo)
    {
        if (IsDying())
            return false;
        Buff.AddBuff(cInfo.m_eCondition, goByObject, cInfo.m_fValue, cInfo.m_fTime, cInfo.m_szEffect, cInfo.m_iRate, cInfo);
        return true;
    }

    public bool AddDebuff(GameObject? goByObject, ConditionInfo cInfo)
    {
        if (IsDying())
            return false;
        var seconds = SetDebuffResist(cInfo.m_eCondition, cInfo.m_fTime);
        DeBuff.AddDebuff(cInfo.m_eCondition, cInfo.m_fValue, seconds, cInfo.m_szEffect, cInfo.m_iRate, cInfo);
        return true;
    }

    /// <summary>The seconds that its stats leave of a debuff.</summary>
    public float SetDebuffResist(ConditionType eConditionType, float fDebuffTime) =>
        ConditionRules.Shorten(Attr.Status, eConditionType, fDebuffTime);

    /// <summary>A tick each second, as strong as its source is now.</summary>
    public bool AddDot(GameObject? goByObject, ConditionInfo cInfo)
    {
        if (IsDying() || goByObject.Actor() is not { } source)
            return false;
        int amount;
        if (cInfo.m_eCondition != DOT_HEALTH_RECOVERY)
            amount = ShareOfAttack(source, cInfo.m_fValue);
        else
            amount = IsSyncScene ? 1 : source.DamagePipe.CalculateHeal(source.Attr, cInfo.m_fValue);
        m_cDotManager.AddDot(cInfo.m_eCondition, amount, 1, (int)cInfo.m_fTime, cInfo.m_szEffect, source.GameObject.Tag, cInfo);
        return true;
    }

    public bool AddExplosion(GameObject? goByObject, ConditionInfo cInfo)
    {
        if (IsDying() || goByObject.Actor() is not { } source)
            return false;
        if (cInfo.m_fValue == 0)
            return true;
        PlayConditionEffect(cInfo.m_szEffect);
        if (IsSyncScene)
            return true;
        if (cInfo.m_eCondition == EXPLORE_DMG_PER)
            UnderAttackGiven(ShareOfAttack(source, cInfo.m_fValue), source.GameObject.Tag);
        else if (cInfo.m_eCondition == EXPLORE_DMG_FIX)
            UnderFixedDmgAttack(source, (int)cInfo.m_fValue);
        return true;
    }

    int ShareOfAttack(BaseLifeObject source, float share)
    {
        if (IsSyncScene)
            return 0;
        source.Attr.ConditionAttackRate = share;
        return CalculateNormalDamage(source, 1, out _);
    }

    // ---- Skills

    /// <summary>Lays the condition of a skill that has hit it.</summary>
    public bool PlaySkillCondition(uint uiSkillCode, GameObject? goAttacker) =>
        Tables.Skill.Collection.TryGetValue(uiSkillCode, out var skill)
            && PlayCondition(skill.m_uConditionTIDRef, goAttacker);

    /// <summary>It begins a skill: what has been reserved for that helps it, if it is of that kind.</summary>
    public bool PlayComboStackConditionBuff()
    {
        if (ReserveComboStackCondition == 0)
            return false;
        ReportTerms(TermsType.USE_PATTERN_STACK);
        return !IsSyncScene
            && Tables.Condition.IsBuffCondition(ReserveComboStackCondition)
            && PlayCondition(ReserveComboStackCondition, GameObject);
    }

    /// <summary>A skill has hit it: what the attacker has reserved for that befalls it, unless it is a help.</summary>
    public bool PlayComboStackConditionDeBuff(GameObject? goAttacker) =>
        goAttacker.Actor<SkillLifeObject>() is { ReserveComboStackCondition: not 0 and var id }
        && !Tables.Condition.IsBuffCondition(id) && PlayCondition(id, goAttacker);

    // ---- Items

    public bool PlayItemCondition(ConditionInfo cInfo) => PlayCondition(cInfo, GameObject);

    /// <summary>From now on its hits may bring a condition.</summary>
    public void PlayItemConditionSpecialOnce(TermsType eTermsType, uint uiConditionID)
    {
        if (eTermsType is TermsType.N_ATK_ENEMY_SUCCESS or TermsType.A_ATK_ENEMY_SUCCESS)
            AddNAtkCondition(uiConditionID);
        if (eTermsType is TermsType.S_ATK_ENEMY_SUCCESS or TermsType.A_ATK_ENEMY_SUCCESS)
            AddSAtkCondition(uiConditionID);
    }

    public void AddNAtkCondition(uint uID) => Grant(m_listNAtkConditions, uID);

    public void AddSAtkCondition(uint uID) => Grant(m_listSAtkConditions, uID);

    public List<ConditionInfo> GetNAtkConditionList() => m_listNAtkConditions;

    public List<ConditionInfo> GetSAtkConditionList() => m_listSAtkConditions;

    /// <summary>Draws what a hit brings from the conditions of its items: the first whose chance comes up.</summary>
    public ConditionInfo? GetNAtkCondition() => m_listNAtkConditions.Find(ComesUp);

    /// <inheritdoc cref="GetNAtkCondition"/>
    public ConditionInfo? GetSAtkCondition() => m_listSAtkConditions.Find(ComesUp);

    /// <summary>
    /// Lays what the attacker's items bring with a normal attack that has hit it. Each condition has its chance.
    /// </summary>
    public void PlayItemNAtkCondition(GameObject? goAttacker) =>
        Suffer(goAttacker.Actor<SkillLifeObject>()?.m_listNAtkConditions, goAttacker);

    /// <summary>Lays what the attacker's items bring with a skill that has hit it. Each condition has its chance.</summary>
    public void PlayItemSkillCondition(GameObject? goAttacker) =>
        Suffer(goAttacker.Actor<SkillLifeObject>()?.m_listSAtkConditions, goAttacker);

    void Suffer(List<ConditionInfo>? rows, GameObject? attacker)
    {
        for (var i = 0; i < rows?.Count && !IsDying(); i++)
            if (ComesUp(rows[i]))
                PlayCondition(rows[i], attacker);
    }

    static void Grant(List<ConditionInfo> to, uint id)
    {
        if (ConditionOf(id) is not { } row)
            return;
        to.Add(row);
        PreLoadConditionEffect(row.m_szEffect);
    }

    static bool ComesUp(ConditionInfo row) => Dice.Range(0, Odds.Certain) <= row.m_iRate;

    static ConditionInfo? ConditionOf(uint id) =>
        id == 0 ? null : Tables.Condition.Collection.GetValueOrDefault(id);

    /// <summary>
    /// For developers, who call it each frame while they try something out: keys lay conditions on the hero or a boss.
    /// </summary>
    public void CheatBuff()
    {
        if (!Actors.IsMainPlayer(GameObject) && !IsBossMonster() && !IsNpcBossObject())
            return;
        foreach (var (key, condition) in Actors.IsMainPlayer(GameObject) ? CheatBuffPlayer : CheatBuffBoss)
            if (Keys.WentDown(key))
                PlayCondition(condition, GameObject);
    }
}
