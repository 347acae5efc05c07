using Engine.Core;
using Game.App;
using Game.Render;
using Game.UI.Framework;
using Rules.Fight;
using Rules.Tables;

namespace Game.Battle;

// Being hit and healed. These change HP and show it; flinching and dying are up to each kind of actor. False is a miss.
partial class BaseLifeObject
{
    /// <summary>The size of a critical hit's flash: several at once must not hide what is coming.</summary>
    const float CriticalSize = 0.7f;

    protected BaseObjectAttribute m_cAttribute = new(0);
    protected BaseDamagePipeLine m_cDamagePipe = new(new(0));
    protected ComboCounter? m_cCombo;

    public BaseObjectAttribute Attr => m_cAttribute;
    public BaseDamagePipeLine DamagePipe => m_cDamagePipe;

    /// <summary>Only heroes count their hits.</summary>
    public ComboCounter? ComboCalculator => m_cCombo;

    public virtual void SetMinusHp(int iDamage) => Attr.MinusHP(iDamage);

    /// <summary>How a hit moves it. It comes before the damage.</summary>
    public virtual bool UnderAttackChangeStatus(GameObject goByObject, eInputType eStatusType, object? oParam) => false;

    /// <summary>Called when one of its own attacks has landed.</summary>
    public virtual void OnCallBackSuccessAttack(bool bSkillAttack) { }

    public virtual void OnSyncSuccessAttack(int iBlitzPoint, int iBlitzPointMax) { }

    public virtual void OnSyncRagePoint(int iRagePoint, int iRagePointMax) { }

    public virtual void ExplodeBrokenObject(GameObject goBrokenObject) { }

    // ---- Whether they come through. The log of hits is told why not.

    protected bool IsUnderAttackAbleState(BaseLifeObject? attacker) =>
        Shelter is not { } reason || HitLog.Note(attacker, this, reason);

    bool IsAliveFor(BaseLifeObject? attacker) => !IsDying() || HitLog.Note(attacker, this, Miss.Dead);

    // ---- By whoever it is

    public bool UnderAttackNormal(BaseLifeObject cAttacker, bool bMissile, float fNAtkRatio = 1) =>
        cAttacker.IsMonster()
            ? UnderAttackMobNormal(cAttacker, bMissile)
            : UnderAttackPlayerNormal(cAttacker, bMissile, fNAtkRatio);

    public bool UnderAttackINS(BaseLifeObject cAttacker, uint uiSkillCode, bool bMissile) =>
        cAttacker.IsMonster()
            ? UnderAttackMobINS(cAttacker, uiSkillCode, bMissile)
            : UnderAttackPlayerINS(cAttacker, uiSkillCode, bMissile);

    /// <summary>Damage that has been worked out before, by somebody with that tag.</summary>
    public bool UnderAttackGiven(int iDamage, string szTagName) =>
        szTagName == ActorTag.Mob ? UnderAttackMobNormal(iDamage, false) : UnderAttackPlayerNormal(iDamage, false);

    // ---- Normal attacks

    public virtual bool UnderAttackPlayerNormal(BaseLifeObject cAttacker, bool bMissile, float fNAtkRatio)
    {
        if (!IsAliveFor(cAttacker))
            return false;
        if (!cAttacker)
            return HitLog.Note(null, this, Miss.NoAttacker);
        UnderNormalAttack(CalculateNormalDamage(cAttacker, fNAtkRatio, out var isCritical), isCritical);
        cAttacker.CountCombo();
        return true;
    }

    public virtual bool UnderAttackMobNormal(BaseLifeObject cAttacker, bool bMissile) =>
        IsAliveFor(cAttacker) && TakeGiven(CalculateNormalDamage(cAttacker, 1, out _));

    public virtual bool UnderAttackPlayerNormal(int iDamage, bool bMissile) => TakeGiven(iDamage);

    public virtual bool UnderAttackMobNormal(int iDamage, bool bMissile) => TakeGiven(iDamage);

    /// <summary>Damage that the server has decided on.</summary>
    public virtual bool UnderAttackPlayerSync(int iDamage, bool bMissile, bool bCritical)
    {
        UnderNormalAttack(iDamage, bCritical);
        return true;
    }

    /// <summary>Takes the same damage as its partner, who was hit: they share their HP.</summary>
    public void UnderAttackTagPlayerSync(int iDamage) => SetMinusHp(iDamage);

    public void UnderNormalAttack(int iDamage, bool bCritical) =>
        Take(IsBrokenObject() ? 1 : iDamage, bCritical ? EHUDDAMAGE_ANI.Damage_Critical : EHUDDAMAGE_ANI.Damage_Normal);

    protected int CalculateNormalDamage(BaseLifeObject attacker, float ratio, out bool isCritical) =>
        Defend(attacker.DamagePipe.CalculateNormalAttack(Attr, out isCritical, ratio), attacker);

    bool TakeGiven(int damage)
    {
        if (!IsAliveFor(null))
            return false;
        UnderNormalAttack(damage, false);
        return true;
    }

    // ---- Skills

    public virtual bool UnderAttackPlayerINS(BaseLifeObject cAttacker, uint uiSkillCode, bool bMissile)
    {
        if (!IsAliveFor(cAttacker) || !UnderInsAttack(cAttacker, uiSkillCode))
            return false;
        cAttacker.CountCombo();
        return true;
    }

    public virtual bool UnderAttackMobINS(BaseLifeObject cAttacker, uint uiSkillCode, bool bMissile) =>
        IsAliveFor(cAttacker) && UnderInsAttack(cAttacker, uiSkillCode);

    /// <summary>A skill that does no damage is no hit.</summary>
    /// <param name="uiSkillCode">A missile keeps the strength of its own skill, whatever has been begun since; 0 for
    /// the current one.</param>
    public bool UnderInsAttack(BaseLifeObject cAttacker, uint uiSkillCode = 0)
    {
        if (!cAttacker || cAttacker is not SkillLifeObject caster)
            return HitLog.Note(cAttacker, this, Miss.NoAttacker);
        var attack = caster.DamagePipe.CalculateInsAttack(Attr, caster.GetSkillDmgPer(uiSkillCode), out var isCritical);
        var damage = Defend(attack, caster);
        if (damage == 0)
            return HitLog.Note(cAttacker, this, Miss.NoDamage);
        var kind = isCritical ? EHUDDAMAGE_ANI.Damage_Critical : EHUDDAMAGE_ANI.Damage_Normal;
        Take(damage, caster is PlayerLifeObject { INSTagMode: true } ? EHUDDAMAGE_ANI.Damage_Tag : kind);
        return true;
    }

    public virtual bool UnderFixedDmgAttack(BaseLifeObject cAttacker, int iDamage)
    {
        if (iDamage < 1)
            return HitLog.Note(cAttacker, this, Miss.NoDamage);
        if (!IsAliveFor(cAttacker))
            return false;
        Take(iDamage, EHUDDAMAGE_ANI.Damage_Normal);
        cAttacker.CountCombo();
        return true;
    }

    // ---- All hits

    int Defend(float attack, BaseLifeObject attacker) =>
        DamagePipe.CalculateDamage(attack, attacker.Attr, IsINSState(), IsDefState());

    void Take(int damage, EHUDDAMAGE_ANI kind)
    {
        SetMinusHp(damage);
        ReportTerms(TermsType.HP_UNDER, Attr.GetHPRate());
        ReportTerms(TermsType.HP_UNDER_ONCE, Attr.GetHPRate());
        ReportTerms(TermsType.ONCE_DAMAGED_VALUE, damage);
        ReportTerms(TermsType.STACK_DAMAGED_VALUE, damage);
        ReportTerms(TermsType.DAMAGED_COUNT);
        DamageAction(damage, kind);
        if (kind == EHUDDAMAGE_ANI.Damage_Critical)
            VezEffectManager.Instance.PlayEffectCommonRef(
                eCommonEffect.DmgCritical, 0, GameObject, nameof(eCommonEffect.DmgCritical), default, new(CriticalSize));
        VitalAction();
    }

    void CountCombo()
    {
        if (m_cCombo == null)
            return;
        m_cCombo.Combo();
        ReportTerms(TermsType.COMBO_OVER_COUNT, m_cCombo.ComboCount);
        ReportTerms(TermsType.COMBO_INTERVAL_COUNT, m_cCombo.ComboCount);
    }

    /// <summary>An attack of its own has hit, however many.</summary>
    public void CountAttack(bool isSkill)
    {
        ReportTerms(isSkill ? TermsType.S_ATK_COUNT : TermsType.N_ATK_COUNT);
        ReportTerms(TermsType.A_ATK_COUNT);
        OnCallBackSuccessAttack(isSkill);
    }

    /// <summary>Tells its options of something that they may be waiting for.</summary>
    public void ReportTerms(TermsType type, float value = 1) =>
        VezTermsOptionManager.Instance.SetTermsValue(type, value, GameObject);

    // ---- Healing. The dying are past it.

    public virtual int UnderHeal(int iHealAmount)
    {
        if (IsDying())
            return 0;
        Heal(iHealAmount);
        return iHealAmount;
    }

    /// <summary>By a share of the healer's own HP.</summary>
    public virtual int UnderHeal(BaseLifeObject goHealer, float fRate) =>
        UnderHeal(goHealer.DamagePipe.CalculateHeal(goHealer.Attr, fRate));

    public int UnderHealTagPlayerSync(int iHealAmount)
    {
        if (IsDying())
            return 0;
        Attr.AddHP(iHealAmount);
        return iHealAmount;
    }

    public virtual void Heal(int iHealAmount)
    {
        Attr.AddHP(iHealAmount);
        VitalAction();
        DamageHUDAction(EHUDTEXT_GROUP.Heal, iHealAmount);
    }
}
