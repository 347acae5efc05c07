/*
 * Takes a hero through being hit or healed and reports its movement to other players. A hit is
 * first checked against state and buffs, then the base class decides whether it counts, and the
 * UnderAttack helpers add what follows: effects, health display and death. Skills pass through
 * TakeBlessing first, because one that does good must not go on as an attack. ReportMoveWhenDue
 * runs apart from this on its own timer and counters.
 */
using Engine.Core;
using Game.App;
using Game.Stage;
using Rules.Fight;
using Rules.Tables;

namespace Game.Battle;

// Being hit and healed, and telling the other players where it is.
partial class PlayerLifeObject
{
    const float m_fSyncSendTime = 0.1f;

    /// <summary>
    /// Seconds gathered since the last report.
    /// </summary>
    float m_fAccumSyncSendTime;
    /// <summary>
    /// Starts at 2 so that the very first report also goes the sure way.
    /// </summary>
    int m_nSyncSubSend = 2;
    /// <summary>
    /// Both ways draw from this one count, so a number is not used twice: the first report sends 1
    /// surely and 2 quickly, the next sends 3 quickly.
    /// </summary>
    uint m_uSyncReqMoveSequence = 1;

    /// <summary>
    /// The attacker may be null, when just an amount of damage is known. The false marks an
    /// ordinary blow; skills pass true.
    /// </summary>
    bool TakesBlowsOf(BaseLifeObject? attacker) =>
        IsUnderAttackAbleState(attacker) && IsUnderAttackAbleBuffState(attacker, false);

    /// <summary>Whether an ordinary blow gets through. One that does wakes a sleeper.</summary>
    bool AdmitBlow(BaseLifeObject? attacker)
    {
        if (!TakesBlowsOf(attacker))
            return false;
        // Comes after the check, so a blow that is refused wakes nobody, but before the damage, so
        // one the base class then refuses has woken the sleeper all the same.
        UnderAttackDebuffPre();
        return true;
    }

    public override bool UnderAttackPlayerNormal(BaseLifeObject cAttacker, bool bMissile, float fNAtkRatio)
    {
        if (!AdmitBlow(cAttacker) || !base.UnderAttackPlayerNormal(cAttacker, bMissile, fNAtkRatio))
            return false;
        // Skill code 0 means an ordinary blow: no skill effect is looked up.
        UnderAttack(cAttacker, bMissile, 0);
        PlayItemNAtkCondition(cAttacker.GameObject);
        ShakeCamera();
        return true;
    }

    public override bool UnderAttackMobNormal(BaseLifeObject cAttacker, bool bMissile)
    {
        if (!AdmitBlow(cAttacker) || !base.UnderAttackMobNormal(cAttacker, bMissile))
            return false;
        UnderAttack(cAttacker, bMissile, 0);
        VezSoundManager.Instance.PlayHitByMobSound(GameObject, cAttacker as MonsterLifeObject);
        return true;
    }

    /// <summary>
    /// Without an attacker there is nobody to answer, so this takes the short UnderAttack, with
    /// neither debuffs nor rim colour. That one returns true, so the result tells whether the blow
    /// counted.
    /// </summary>
    public override bool UnderAttackPlayerNormal(int iDamage, bool bMissile) =>
        AdmitBlow(null) && base.UnderAttackPlayerNormal(iDamage, bMissile) && UnderAttack();

    public override bool UnderAttackMobNormal(int iDamage, bool bMissile) =>
        AdmitBlow(null) && base.UnderAttackMobNormal(iDamage, bMissile) && UnderAttack();

    /// <summary>
    /// Asks TakesBlowsOf and not AdmitBlow, so fixed damage does not wake a sleeper.
    /// </summary>
    public override bool UnderFixedDmgAttack(BaseLifeObject cAttacker, int iDamage) =>
        TakesBlowsOf(cAttacker) && base.UnderFixedDmgAttack(cAttacker, iDamage) && UnderAttack();

    /// <summary>The server has decided. The heroes of others die when their own games say so.</summary>
    public override bool UnderAttackPlayerSync(int iDamage, bool bMissile, bool bCritical)
    {
        // State and buffs are not asked here.
        if (!base.UnderAttackPlayerSync(iDamage, bMissile, bCritical))
            return false;
        if (!bMissile)
            DamageRimColor();
        OnUIPlayerHP();
        if (IsDying() && !IsBotAll())
            SetFsmInputMsg(eInputType.eDead, Boxed.Of(true));
        return true;
    }

    public override bool UnderAttackPlayerINS(BaseLifeObject cAttacker, uint uiSkillCode, bool bMissile)
    {
        if (TakeBlessing(cAttacker, uiSkillCode))
            return true;
        if (!IsUnderAttackAbleState(cAttacker))
            return false;
        // These conditions take hold before buffs are asked, so a skill that a buff turns back
        // still leaves them behind. Moving them below the check would change that.
        PlayComboStackConditionDeBuff(cAttacker.GameObject);
        PlaySkillCondition(uiSkillCode, cAttacker.GameObject);
        PlayItemSkillCondition(cAttacker.GameObject);
        if (!IsUnderAttackAbleBuffState(cAttacker, true)
            || !base.UnderAttackPlayerINS(cAttacker, uiSkillCode, bMissile))
            return false;
        UnderAttack(cAttacker, bMissile, uiSkillCode);
        ShakeCamera();
        return true;
    }

    public override bool UnderAttackMobINS(BaseLifeObject cAttacker, uint uiSkillCode, bool bMissile)
    {
        if (TakeBlessing(cAttacker, uiSkillCode))
            return true;
        if (!IsUnderAttackAbleState(cAttacker))
            return false;
        // As with a player's skill, the condition lands even if a buff then stops the damage.
        PlaySkillCondition(uiSkillCode, cAttacker.GameObject);
        return IsUnderAttackAbleBuffState(cAttacker, true)
            && base.UnderAttackMobINS(cAttacker, uiSkillCode, bMissile)
            && UnderAttack(cAttacker, bMissile, uiSkillCode);
    }

    /// <summary>Any skill wakes a sleeper. One that does good always arrives, and does no harm: then this answers true.</summary>
    bool TakeBlessing(BaseLifeObject giver, uint skillCode)
    {
        UnderAttackDebuffPre();
        // A skill without a row, without a condition or with a harmful one answers false, and the
        // caller goes on with it as an attack.
        if (Tables.Skill.FindContext(skillCode) is not { m_uConditionTIDRef: not 0 } skill
            || !Tables.Condition.IsBuffCondition(skill.m_uConditionTIDRef))
            return false;
        PlaySkillHitEffect(skill.m_szHitEffect);
        PlaySkillCondition(skillCode, giver.GameObject);
        return true;
    }

    /// <summary>What follows on a hit that has taken health. It answers true, as does whoever was hit.</summary>
    bool UnderAttack(BaseLifeObject cAttacker, bool bMissile, uint uiSkillCode)
    {
        UnderAttackDebuff(cAttacker);
        var isShown = uiSkillCode != 0
            && Tables.Skill.FindContext(uiSkillCode) is { } skill
            && PlaySkillHitEffect(skill.m_szHitEffect);
        // The rim colour stands in where no skill effect was played; missiles go without it.
        if (!isShown && !bMissile)
            DamageRimColor();
        return UnderAttack();
    }

    bool UnderAttack()
    {
        // Reads the health from Attr, so it must follow the loss. The death input comes after it,
        // and the hit is counted even if it kills.
        OnUIPlayerHP();
        if (IsDying())
            SetFsmInputMsg(eInputType.eDead, Boxed.Of(true));
        Now.RaidUnderAttackCount++;
        return true;
    }

    void ShakeCamera()
    {
        if (!IsBotAll())
            VezCameraManager.Instance.PlayShake(eShakeType.Normal);
    }

    /// <summary>Who waits will take over the health of whoever is on the field, and has none to restore.</summary>
    public override int UnderHeal(int iHealAmount) =>
        GameObject.ActiveInHierarchy || IsSyncScene ? base.UnderHeal(iHealAmount) : 0;

    public override void Heal(int iHealAmount)
    {
        base.Heal(iHealAmount);
        OnUIPlayerHP();
    }

    public void OnUIPlayerHP()
    {
        if (Bus is not { } bus)
            return;
        if (!IsBotAll())
        {
            // The player's own hero feeds both displays. A bot in the world boss scene is named by
            // its HeroSerialID, as the party display needs to know whose health it is; in other
            // scenes a bot counts as the opponent.
            bus.OnChangePlayerHP(Attr.HP, Attr.MaxHP);
            bus.OnChangePVPPlayerHP(Attr.HP, Attr.MaxHP);
        }
        else if (VezSceneManager.Instance.IsCurrentSceneType(SceneType.WorldBossScene))
        {
            bus.OnChangeWorldBossPartyHP(HeroSerialID, Attr.HP, Attr.MaxHP);
        }
        else
        {
            bus.OnChangePVPBotEHP(Attr.HP, Attr.MaxHP);
        }
    }

    // ---- Where it is

    /// <summary>Ten times a second by the quick way, which may lose some; every second time by the sure way as well.</summary>
    void ReportMoveWhenDue()
    {
        if (IsBotAll())
            return;
        m_fAccumSyncSendTime += Time.Delta;
        // The timer restarts from zero and drops the excess, so ten a second is the upper limit:
        // with frames of 0.03 seconds a report leaves every 0.12.
        if (m_fAccumSyncSendTime <= m_fSyncSendTime)
            return;
        // The counter runs 2, 1, 2, 1 at this check, so the first, third and fifth reports go both
        // ways.
        if (m_nSyncSubSend > 1)
        {
            ReportMove(isSure: true);
            m_nSyncSubSend = 0;
        }
        ReportMove(isSure: false);
        m_fAccumSyncSendTime = 0;
        m_nSyncSubSend++;
    }

    void ReportMove(bool isSure)
    {
        var place = Transform.Position;
        var turn = Transform.Rotation;
        var ahead = place + Transform.Forward;
        var sequence = m_uSyncReqMoveSequence++;
        // How far the body is from its object, such as in a jump; zero if it has no separate body.
        var offset = m_goTPose ? m_goTPose.Transform.LocalPosition : default;
        if (isSure)
            VezNetworkManger.TCP_PVP?.ReqTcpPvpRoomMoveSub(SerialID, place, turn, ahead, offset, sequence);
        else
            VezNetworkManger.TCP_PVP?.ReqTcpPvpRoomMove(SerialID, place, turn, ahead, offset, sequence);
    }
}
