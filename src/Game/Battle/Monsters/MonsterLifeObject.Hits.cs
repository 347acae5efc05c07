/*
 * Takes each kind of damage through checks, the base class's damage and then a common aftermath.
 * Normal hits pass Admits first; skills go through TakeSkill, which has its own order of checks.
 * The two UnderAttack overloads follow: they let GetAway spare a tutorial boss, refresh the boss
 * bar and send eDead to the state machine if no health is left. Death is therefore only announced
 * here, and the states carry it out.
 */
using Engine.Core;
using Game.App;
using Rules.Fight;
using Rules.Tables;

namespace Game.Battle;

// Taking damage. How a hit moves it is up to its states.
partial class MonsterLifeObject
{
    const uint RaidTutorial = 11020, BossTutorial = 10080;
    /// <summary>
    /// Share of full health: a boss with 1000 is nearly beaten at 299, not yet at 300.
    /// </summary>
    const float NearlyBeaten = 0.3f;

    /// <summary>
    /// Made at the first break and then reused, whether this monster shatters another object or
    /// itself.
    /// </summary>
    ObjectBreaker? m_cObjectBreaker;

    /// <summary>
    /// True means that the hit counted, even if it shattered the monster; only the attacker's item
    /// conditions are left out then.
    /// </summary>
    public override bool UnderAttackPlayerNormal(BaseLifeObject cAttacker, bool bMissile, float fNAtkRatio)
    {
        if (!AdmitsOrShows(cAttacker) || !base.UnderAttackPlayerNormal(cAttacker, bMissile, fNAtkRatio))
            return false;
        if (UnderAttack(cAttacker, bMissile, 0))
            PlayItemNAtkCondition(cAttacker.GameObject);
        return true;
    }

    public override bool UnderAttackMobNormal(BaseLifeObject cAttacker, bool bMissile)
    {
        if (!AdmitsOrShows(cAttacker) || !base.UnderAttackMobNormal(cAttacker, bMissile))
            return false;
        UnderAttack(cAttacker, bMissile, 0);
        return true;
    }

    /// <summary>
    /// With no attacker known, a refused hit shows no effect. The order of the terms matters: each
    /// runs only if the one before it succeeded.
    /// </summary>
    public override bool UnderAttackPlayerNormal(int iDamage, bool bMissile) =>
        Admits(null) && base.UnderAttackPlayerNormal(iDamage, bMissile) && UnderAttack();

    public override bool UnderAttackMobNormal(int iDamage, bool bMissile) =>
        Admits(null) && base.UnderAttackMobNormal(iDamage, bMissile) && UnderAttack();

    public override bool UnderFixedDmgAttack(BaseLifeObject cAttacker, int iDamage)
    {
        // One that cannot be targeted takes no fixed damage and only shows the refusal.
        if (EnableTageting)
            return AdmitsOrShows(cAttacker) && base.UnderFixedDmgAttack(cAttacker, iDamage) && UnderAttack();
        SetDmgEffectState(false);
        return false;
    }

    public override bool UnderAttackPlayerINS(BaseLifeObject cAttacker, uint uiSkillCode, bool bMissile) =>
        TakeSkill(cAttacker, uiSkillCode, bMissile, isOfPlayer: true);

    public override bool UnderAttackMobINS(BaseLifeObject cAttacker, uint uiSkillCode, bool bMissile) =>
        TakeSkill(cAttacker, uiSkillCode, bMissile, isOfPlayer: false);

    /// <summary>
    /// Asks none of the checks, and does not look for a death afterwards.
    /// </summary>
    public override bool UnderAttackPlayerSync(int iDamage, bool bMissile, bool bCritical)
    {
        base.UnderAttackPlayerSync(iDamage, bMissile, bCritical);
        if (!bMissile)
            SetDmgEffect(false);
        ShowBossHP();
        return true;
    }

    public override void Heal(int iHealAmount)
    {
        base.Heal(iHealAmount);
        ShowBossHP();
    }

    /// <summary>Whether a normal hit can hurt it now. One that can, wakes it.</summary>
    bool Admits(BaseLifeObject? attacker)
    {
        // Both checks come before the waking, so a refused hit leaves its debuffs as they were.
        if (!IsUnderAttackAbleState(attacker) || !IsUnderAttackAbleBuffState(attacker, false))
            return false;
        UnderAttackDebuffPre();
        return true;
    }

    bool AdmitsOrShows(BaseLifeObject attacker)
    {
        if (Admits(attacker))
            return true;
        SetDmgEffectState(false);
        return false;
    }

    /// <summary>
    /// Decides what a skill does: a helpful one only plays its effect and condition, any other must
    /// pass the state check, then the buff check, before it hurts.
    /// </summary>
    bool TakeSkill(BaseLifeObject attacker, uint skillCode, bool isMissile, bool isOfPlayer)
    {
        // Unlike in Admits, this comes before the checks, so even a refused skill wakes it.
        UnderAttackDebuffPre();
        var by = attacker.GameObject;
        // Buff skills return before the checks, so they work on a monster that cannot be hurt now,
        // and they never reach the damage code.
        if (SkillOf(skillCode) is { } skill
            && Tables.Condition.Collection.GetValueOrDefault(skill.m_uConditionTIDRef)
                is { m_eUse: UseType.BUFF or UseType.DOT_BUFF })
        {
            PlaySkillHitEffect(skill.m_szHitEffect);
            PlaySkillCondition(skillCode, by);
            return true;
        }
        if (!IsUnderAttackAbleState(attacker))
        {
            SetDmgEffectState(true);
            return false;
        }
        if (isOfPlayer)
            PlayComboStackConditionDeBuff(by);
        // Played before the buff check: a shielded monster still gets the skill's conditions,
        // although the method then returns false.
        PlaySkillCondition(skillCode, by);
        if (isOfPlayer)
            PlayItemSkillCondition(by);
        if (!IsUnderAttackAbleBuffState(attacker, true))
            return false;
        var isHurt = isOfPlayer
            ? base.UnderAttackPlayerINS(attacker, skillCode, isMissile)
            : base.UnderAttackMobINS(attacker, skillCode, isMissile);
        if (isHurt)
            UnderAttack(attacker, isMissile, skillCode);
        return isHurt;
    }

    /// <summary>
    /// Null for a code that is not in the table.
    /// </summary>
    protected static SkillInfo? SkillOf(uint code) => Tables.Skill.Collection.GetValueOrDefault(code);

    /// <summary>After somebody's hit. False if that has shattered it.</summary>
    bool UnderAttack(BaseLifeObject cAttacker, bool bMissile, uint uiSkillCode)
    {
        UnderAttackDebuff(cAttacker);
        // Has to come before IsDead: it may give back a point of health, and the boss must not be
        // sent to his death then.
        GetAway();
        if (IsDead())
        {
            SetFsmInputMsg(eInputType.eDead, Boxed.Of(true));
            // Shattering ends it here, with no hit effect and no change to the boss bar. Other
            // dead monsters go on to both.
            if (IsBrokenObject() || m_bBrokenDead)
            {
                cAttacker.ExplodeBrokenObject(GameObject);
                VezSoundManager.Instance.PlaySound("shatter", GameObject);
                return false;
            }
        }
        // The skill's own effect replaces the common one. A missile without its own effect only
        // colours the rim; SetDmgEffect does that colouring itself.
        var hasOwnEffect = SkillOf(uiSkillCode) is { } skill && PlaySkillHitEffect(skill.m_szHitEffect);
        if (!hasOwnEffect && !bMissile)
            SetDmgEffect(uiSkillCode != 0);
        else
            DamageRimColor();
        ShowBossHP();
        return true;
    }

    /// <summary>
    /// A boss of the first battle leaves it alive: a step of the tutorial shows how, once he is nearly beaten. No blow kills him
    /// while it does, nor while a lesson keeps it waiting.
    /// </summary>
    void GetAway()
    {
        if (!IsBossMonster()
            || IsRaidPhaseMonster()
            || Attr.GetHPRate() >= NearlyBeaten
            || !IsScene(SceneType.GameScene)
            || Now.GamePlayType != ContentType.TUTORIAL)
            return;
        var lesson = IsRaidMonster() ? RaidTutorial : BossTutorial;
        // Asked again at each hit below the threshold, so whether the lesson really starts is left
        // to Tutorials.
        Tutorials.CheckStartTutorial(lesson, TutoTermsType.BOSS_KILL, $"{Now.CurrentStageID}");
        // Checked after the lesson had its chance to start, so the very blow that would kill him
        // can begin it and be survived.
        if (IsDying() && Tutorials.IsTutorialOngoing())
            Attr.AddHP(1);
    }

    /// <summary>After damage that no blow came with.</summary>
    bool UnderAttack()
    {
        GetAway();
        ShowBossHP();
        if (IsDead())
            SetFsmInputMsg(eInputType.eDead, Boxed.Of(true));
        // True even if it died, so callers see that the damage was taken.
        return true;
    }

    void ShowBossHP()
    {
        if (HasBossBar)
            Bus?.ChangeBossHP(Attr.HP, Attr.MaxHP);
    }

    public void SetDmgEffect(bool bSkill)
    {
        // Raid and net monsters wear the effect at half size.
        Wear(bSkill ? eCommonEffect.DmgSkill : eCommonEffect.DmgNormal, scale: IsRaidMonster() || IsNetMonster() ? 0.5f : 1);
        DamageRimColor();
    }

    /// <summary>A hit has done nothing to it.</summary>
    public virtual void SetDmgEffectState(bool bSkill) { }

    /// <summary>
    /// A player's push varies by up to 2 either way, so 5 becomes something from 3 to 7. An
    /// attacker that is no player pushes by a fixed 10.
    /// </summary>
    public void SetDmgBackDist(GameObject? goAttacker) =>
        m_fDmgBackDist = goAttacker.Actor<PlayerLifeObject>() is { } hero ? hero.NatkPushDist + Dice.Range(-2f, 2) : 10;

    // ---- Breaking

    public override void ExplodeBrokenObject(GameObject goBrokenObject) =>
        (m_cObjectBreaker ??= new()).ExplodeObject(goBrokenObject, GetDummy("Dum_WP").Transform.Position.Y);

    /// <summary>What can be broken falls apart, as if struck so far above its foot.</summary>
    public void SetForceBroken(float fExpPosY)
    {
        // Anything that is not breakable is left alone, neither broken nor killed.
        if (!IsBrokenObject())
            return;
        (m_cObjectBreaker ??= new()).ExplodeObject(GameObject, Transform.Position.Y + fExpPosY);
        SetForceDeadState(true);
    }
}
