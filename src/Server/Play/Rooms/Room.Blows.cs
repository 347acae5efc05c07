using OvrinProtocol;
using Rules.Fight;
using Rules.Tables;
using static Rules.Tables.ConditionType;

namespace Server.Play;

// What the room decides itself: damage by the game's own formulas, gauges, conditions and death.
partial class Room
{
    /// <param name="skill">None for a normal attack.</param>
    void Strike(Fighter attacker, Fighter target, TCPPVPHitRequest hit, float share, Art? skill)
    {
        var attack = skill == null ? attacker.Pipe.CalculateNormalAttack(target.Attr, out var isCritical, share)
            : attacker.Pipe.CalculateInsAttack(target.Attr, share, out isCritical);
        var damage = Defend(target, attack, attacker);
        var row = attacker.Body.Row;
        var isRaging = Now < attacker.RageUntil;
        if (!isRaging)
            attacker.Attr.AddRagePoint(skill == null ? row.m_iGetRageAttack : row.m_iGetRageSkill);
        if (skill == null)
            attacker.Blitz = Math.Min(row.m_iBlitzPointMax,
                attacker.Blitz + (isRaging ? row.m_iGetBlitzRage : row.m_iGetBlitzNormal));
        var how = (eInputType)hit.EnemyInputType;
        if (how is < eInputType.eEventNatk or > eInputType.eEventSkillKnockDownRot)
            how = eInputType.eEventNatk;
        End(target, static one => one.Row.m_eCondition == DEBUFF_SLEEP);
        Wound(attacker, target, damage, new()
        {
            HitType = hit.HitType, MyCharacter = hit.MyCharacter, Skillid = skill?.Row.m_uID ?? 0,
            PcSkillSetId = (uint)(skill?.Place ?? 0), Critical = isCritical,
            EnemyInputType = (int)how, EnemyRadian = hit.EnemyRadian % 360,
            BlitzPoint = (uint)attacker.Blitz, BlitzPointMax = skill == null ? (uint)row.m_iBlitzPointMax : 0,
            RagePoint = (uint)attacker.Attr.RagePoint, RagePointMax = (uint)attacker.Attr.MaxRagePoint,
        });
        Shake(attacker, target, how, skill?.Row);
        Profit(attacker, target, isSkill: skill != null, damage);
    }

    /// <summary>What gear and follower make of a hit of their hero.</summary>
    void Profit(Fighter attacker, Fighter target, bool isSkill, int damage)
    {
        var drained = (int)(attacker.RateOf(BUFF_DRAIN_HEALTH) * damage);
        var life = attacker.Attr.LifeOfHit(hasKilled: target.Attr.IsDead()) + drained;
        if (life > 0)
            Heal(attacker, life);
        var goesOn = Now < attacker.Combo.Last + TermsOption.SecondsOfACombo;
        attacker.Combo = (goesOn ? attacker.Combo.Count + 1 : 1, Now);
        attacker.Report(TermsType.COMBO_OVER_COUNT, attacker.Combo.Count);
        attacker.Report(TermsType.COMBO_INTERVAL_COUNT, attacker.Combo.Count);
        attacker.Report(isSkill ? TermsType.S_ATK_COUNT : TermsType.N_ATK_COUNT);
        attacker.Report(TermsType.A_ATK_COUNT);
        var success = isSkill ? TermsType.S_ATK_ENEMY_SUCCESS : TermsType.N_ATK_ENEMY_SUCCESS;
        foreach (var (when, what) in attacker.Help)
        {
            if (!when.FirstApply || Luck.Next(Odds.Certain) >= what.m_iRate)
                continue;
            var awaited = when.GetFirstApplyTermsType();
            if (awaited == TermsType.A_ATK_ENEMY_SUCCESS || awaited == success)
                Lay(what, attacker, target);
        }
    }

    /// <summary>Lets gear and follower do for their hero what is due.</summary>
    void BringHelp(Fighter who)
    {
        foreach (var (when, what) in who.Help)
            if (!when.FirstApply && when.CheckTerms())
                Lay(what, who, who);
    }

    /// <summary>A monster's blow, which is never critical and fills no gauge.</summary>
    /// <param name="skill">None for a normal attack.</param>
    public void Maul(Fighter monster, Fighter target, HitType type, SkillInfo? skill, eInputType how)
    {
        if (IsSafe(target) || !target.Admits(isSkill: skill != null))
            return;
        var attack = monster.Pipe.CalculateInsAttack(target.Attr, skill?.m_fDamage ?? 1, out _);
        Wound(monster, target, Defend(target, attack, monster), new()
        {
            HitType = (uint)type, MyCharacter = monster.Body.Serial,
            Skillid = skill?.m_uID ?? 0, EnemyInputType = (int)how,
        });
        Shake(monster, target, how, skill);
    }

    /// <summary>What a blow does besides its damage.</summary>
    void Shake(Fighter attacker, Fighter target, eInputType how, SkillInfo? skill)
    {
        rivals.Find(rival => rival.Fighter == target)?.TakeBlow(attacker, how);
        if (skill is { m_uConditionTIDRef: not 0 and var id }
            && Tables.Condition.FindContext(id) is { } condition)
            Lay(condition, attacker, condition.m_eUse is UseType.BUFF or UseType.DOT_BUFF ? attacker : target);
    }

    /// <param name="told">What there is to say of the blow; none for damage without one.</param>
    protected void Wound(Fighter by, Fighter target, int damage, TCPPVPHitResponse? told = null)
    {
        if (!target.IsStanding)
            return;
        target.Attr.MinusHP(damage);
        OnWound(by, target, damage);
        target.Report(TermsType.HP_UNDER, target.Attr.GetHPRate());
        target.Report(TermsType.HP_UNDER_ONCE, target.Attr.GetHPRate());
        target.Report(TermsType.ONCE_DAMAGED_VALUE, damage);
        target.Report(TermsType.STACK_DAMAGED_VALUE, damage);
        target.Report(TermsType.DAMAGED_COUNT);
        told ??= new() { HitType = (uint)PVP_HIT_TYPE.HitTypeDot, MyCharacter = by.Body.Serial };
        told.MyEntity = by.Card.Entity;
        told.EnemyCharacter = target.Body.Serial;
        told.EnemyEntity = target.Card.Entity;
        told.Damage = (uint)damage;
        told.CurrentEvemyHp = (uint)target.Attr.HP;
        Tell(MsgID.MsgTcppvphit, told);
        if (target.Attr.IsDead())
            Tell(MsgID.MsgTcppvpdeath, new TCPPVPDeathResponse
            {
                DeathEntity = target.Card.Entity, DeathCharacter = target.Body.Serial, KillCharacter = by.Body.Serial,
            });
    }

    protected virtual void OnWound(Fighter by, Fighter target, int amount) { }

    void Heal(Fighter who, int amount)
    {
        who.Attr.AddHP(amount);
        Tell(MsgID.MsgTcppvpheal, new TCPPVPHeal
        {
            MyCharacter = who.Body.Serial, TargetCharacter = who.Body.Serial, HealAmount = amount,
        });
    }

    /// <summary>
    /// The games show it, and play what it does to a hero's moves; what it does to health and stats happens here.
    /// </summary>
    /// <param name="isLinked">The games know of it by the one before.</param>
    protected void Lay(ConditionInfo row, Fighter source, Fighter target, bool isLinked = false)
    {
        var seconds = row.m_eUse == UseType.DEBUFF
            ? ConditionRules.Shorten(target.Attr.Status, row.m_eCondition, row.m_fTime)
            : row.m_fTime;
        if (!target.IsStanding
            || row.m_eUse == UseType.DEBUFF && (target.IsImmuneTo(row.m_eCondition) || seconds <= 0)
            || target.RateOf(row.m_eCondition) > row.m_fValue)
            return;
        if (!isLinked)
            Tell(MsgID.MsgTcppvpcondition, new TCPPVPCondition
            {
                MyCharacter = source.Body.Serial, EnemyCharacter = target.Body.Serial, ConditionId = row.m_uID,
            });
        if (row.m_eCondition is BUFF_HEAL_PER or BUFF_HEAL_FIX)
        {
            var isFixed = row.m_eCondition == BUFF_HEAL_FIX;
            Heal(target, isFixed ? (int)row.m_fValue : source.Pipe.CalculateHeal(source.Attr, row.m_fValue));
        }
        else if (row.m_eUse == UseType.EXPLORE)
        {
            Wound(source, target,
                row.m_eCondition == EXPLORE_DMG_FIX ? (int)row.m_fValue : ShareOfAttack(source, target, row.m_fValue));
        }
        else
        {
            target.Conditions.RemoveAll(one => one.Row.m_eCondition == row.m_eCondition);
            End(target, one => one.Row.m_eCondition == ConditionRules.EndedBy(row.m_eCondition));
            var damage = row.m_eUse == UseType.DOT_DEBUFF ? ShareOfAttack(source, target, row.m_fValue) : 0;
            target.Conditions.Add(new(row, source, Now + seconds, damage));
            target.SetStat(target.Attr.StatusBuff, row.m_eCondition, row.m_fValue);
            target.Report(ConditionRules.TermsOf(row.m_eCondition));
            if (row.m_eUse == UseType.DEBUFF)
                target.Report(TermsType.GET_DEBUFF);
        }
        if (row.m_uLinkID != 0 && Tables.Condition.FindContext(row.m_uLinkID) is { } linked)
            Lay(linked, source, target, isLinked: true);
    }

    /// <summary>What burns or bursts hurts like so much of a plain blow, with all that makes those harder.</summary>
    static int ShareOfAttack(Fighter source, Fighter target, float share)
    {
        source.Attr.ConditionAttackRate = share;
        return Defend(target, source.Pipe.CalculateNormalAttack(target.Attr, out _, 1), source);
    }

    static int Defend(Fighter target, float attack, Fighter attacker) =>
        target.Pipe.CalculateDamage(attack, attacker.Attr,
            bINSState: target.State == ePlayerFsm.INS, bDefState: target.State == ePlayerFsm.INSDef);

    void EndConditions(Fighter of) => End(of, one => Now >= one.Until);

    static void End(Fighter of, Predicate<Affliction> which)
    {
        foreach (var over in of.Conditions.FindAll(which))
        {
            of.Conditions.Remove(over);
            of.SetStat(of.Attr.StatusBuff, over.Row.m_eCondition, 0);
        }
    }

    void LiveASecond(Fighter who)
    {
        foreach (var one in who.Conditions.FindAll(one => one.Row.m_eUse == UseType.DOT_DEBUFF))
            Wound(one.Source, who, one.Damage);
        if (who.RateOf(DOT_HEALTH_RECOVERY) is > 0 and var share)
            Heal(who, who.Pipe.CalculateHeal(who.Attr, share));
        if (Now < who.RageUntil || who.Attr.GetRagePointRate() == 1)
            return;
        who.Attr.AddRagePoint(who.Body.Row.m_iGetRagePerSec);
        TellRage(who);
    }

    static void TellRage(Fighter who) => who.Guest?.Send(MsgID.MsgTcppvPnotiRagePoint,
        new TCPPvPNotiRagePointResponse
        {
            RagePoint = (uint)who.Attr.RagePoint, RagePointMax = (uint)who.Attr.MaxRagePoint,
        });

    /// <summary>Where a made-up player would like to go, rather than fight.</summary>
    public virtual System.Numerics.Vector3? FindLure(Fighter who) => null;
}
