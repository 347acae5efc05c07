using System.Collections;
using Engine.Core;
using Game.App;
using Game.Model;
using Game.Render;
using Game.Stage;
using Rules.Fight;
using Rules.Tables;
using static Rules.Fight.ePlayerFsm;

namespace Game.Battle;

// Skills and their chains.
partial class PlayerFsmLifeObject
{
    const uint LessonOfBlitz = 10022;

    internal uint CurSkillCode => m_uiCurSkillCode;

    public override bool IsNextSkillLock(uint uiInputSkillID) =>
        Tables.Skill.FindContext(uiInputSkillID) is not { } skill || MyHero.level < skill.m_iLearnLv;

    internal void BeginSkill(uint uiSkillCode)
    {
        SetCurSkillInfo(uiSkillCode);
        AddSkillSequence();
    }

    /// <summary>The slot of that skill has to wait, and its button shows the first link again.</summary>
    void CoolDownSlotOf(uint skill)
    {
        var slot = Skills.GetSlot(skill);
        UseSkillSlot(slot, GetSkillCoolTime(skill));
        ShowOnButton(slot, Skills.GetSkillID(slot));
    }

    void ShowOnButton(ActiveSlotType slot, uint skill)
    {
        if (skill != 0 && Tables.Skill.FindContext(skill) is { } row)
            Hud?.OnChangeSkillIcon((int)slot, row);
    }

    void AnchorUnlessClipMoves()
    {
        if (EmptyMotionEventMoveInfo())
            SetNavWalkAbleLayer(AnchorMask);
    }

    /// <summary>Ends whatever the clip of a skill has begun and not ended.</summary>
    void EndSkillMotion()
    {
        m_listIgnoreTargets.Clear();
        if (!IsBotAll())
        {
            VezTimeManager.Instance.StopTimeScaleEvent(4);
            VezCameraManager.Instance.FovZoomOut(0.23f);
        }
        base.OnExitINSState();
        m_v3AddHitPos = default;
        m_fAddHitAngle = 0;
        SetNavWalkAbleLayerPre();
    }

    // ---- A skill

    internal void OnEnterINSState()
    {
        StopMoving();
        SetSkillAttackTargetDirection();
        ReserveNextSkillCode = 0;
        SetINSStateMotionSpeed();
        if (!IsBotAll())
            CheckLinkTagSkillGauge();
        AddComboStackUI();
        PlayComboStackConditionBuff();
        AnchorUnlessClipMoves();
        Hud?.OnSkillLockBlitzAttack(true);
    }

    void SetINSStateMotionSpeed()
    {
        if (CurSkillInfo is not { } skill || IsSpiritMob())
            return;
        SetStateMotionSpeed(INS, skill.m_fSkillMotionSpeed);
        SetSpeedStateMotion(1);
    }

    /// <summary>Ends a skill. The waiting begins when the whole chain is over.</summary>
    public override void OnExitINSState()
    {
        EndSkillMotion();
        if (ReserveNextSkillCode != 0 ? Next is not (NAtkDash or INS) : Next != INSPS)
            CoolDownSlotOf(m_uiCurSkillCode);
        Buff.RemoveBuff(ConditionType.BUFF_NEXT_SKILL_DMG_UP);
        ReserveComboStackCondition = 0;
        INSTagMode = false;
        if (Next != INS)
            Hud?.OnSkillLockBlitzAttack(false);
    }

    /// <summary>
    /// How it gets to use the link that is reserved: at once, or after a rush. None if there is nobody left to use it
    /// on.
    /// </summary>
    internal ePlayerFsm? ReasonINSAfter()
    {
        var distance = m_fDashAbleSightMaxDist;
        if (Actors.GetSatkAbleNearTarget(GameObject, ref distance, 0).Actor() is not { } target
            || CheckNoActionStateWithDebuff()
            || Tables.Skill.FindContext(ReserveNextSkillCode) is not { } link)
        {
            ReserveNextSkillCode = 0;
            ReserveComboStackCondition = 0;
            return null;
        }
        var bodies = link.m_iHitAngle != 360 && link.m_eGridType != GridType.QUAD ? target.GetRange() + GetRange() : 0;
        return distance <= link.m_fHitRange + bodies ? INS : NAtkDash;
    }

    internal void ReqPvPSkillReserve()
    {
        if (!IsBotAll())
            VezNetworkManger.TCP_PVP?.ReqTcpPVPSkillReserve(GetSkillSet(m_uiCurSkillCode));
    }

    // ---- The ring on the button that shows how long the next link can be asked for

    void CheckLinkTagSkillGauge()
    {
        float delay = 0, duration = 0;
        CheckGetMotionEventTime("Event_NextSkill", ref delay, ref duration);
        var slot = Skills.GetSlot(m_uiCurSkillCode);
        StartRoutine(DelayStartLinkTagSkillGague(delay, duration, slot, Skills.GetNextSkillID(m_uiCurSkillCode)));
    }

    IEnumerator DelayStartLinkTagSkillGague(float fDelayTime, float fDuration, ActiveSlotType eSlotType, uint uiNextSkillID)
    {
        var next = Skills.GetNextSkillSequence(m_uiCurSkillCode);
        var use = CurSkillSequence;
        if (next == SkillSequence.LINK_1ST)
            Hud?.OnClickChainSkillEffect(false, eSlotType, false);
        yield return Wait.Seconds(fDelayTime);
        if (CurFsm != INS || CurSkillSequence != use)
            yield break; // it was cut short, and the button is back at its first link
        var place = Skills.GetPcSkillSet(uiNextSkillID);
        var heroKnows = Skills.IsLearnSkill(place, false);
        var partnerKnows = Skills.IsLearnSkill(place, true) && GameData.IsGetSpiritInScenario();
        if (fDuration != 0 && uiNextSkillID != 0)
        {
            Hud?.OnStartChainSkillTime(fDuration, false, eSlotType, uiNextSkillID, heroKnows, partnerKnows);
            ShowOnButton(eSlotType, uiNextSkillID);
        }
        Hud?.OnStartChainSkillEffect(fDuration, next == SkillSequence.LINK_2ND, eSlotType, heroKnows, partnerKnows);
    }

    /// <summary>The next link has been asked for.</summary>
    /// <param name="bTag">Of the partner.</param>
    internal void SetLinkTagSkillGaugeEffect(bool bTag)
    {
        var next = Skills.GetNextSkillID(m_uiCurSkillCode);
        var place = Skills.GetPcSkillSet(next);
        var heroKnows = Skills.IsLearnSkill(place, false);
        var partnerKnows = Skills.IsLearnSkill(place, true);
        var isLast = Skills.GetNextSkillSequence(m_uiCurSkillCode) == SkillSequence.LINK_2ND;
        Hud?.OnStartChainSkillTime(0, bTag, ActiveSlotType.NONE, next, heroKnows, partnerKnows);
        Hud?.OnClickChainSkillEffect(bTag, Skills.GetSlot(m_uiCurSkillCode), isLast);
    }

    // ---- The rage skill with which it makes room for its partner

    /// <param name="uiChainSkill">The link that it has just used.</param>
    internal uint GetPatternSkill(uint uiChainSkill)
    {
        var next = Skills.GetNextSkillSequence(uiChainSkill);
        if (next is not (SkillSequence.LINK_1ST or SkillSequence.LINK_2ND))
            return Motions.PlainPatternSkill;
        var place = next == SkillSequence.LINK_1ST ? PCSkillSet.PATTERN_SKILL_1 : PCSkillSet.PATTERN_SKILL_2;
        var ofRival = IsBotAll() ? Now.PVPOpponentHero?.GetEquipPatternSkill(place) : null;
        var chosen = ofRival ?? MyHero.GetEquipPatternSkill(place);
        return chosen?.PatternSkillContext.m_uPatternSkillTIDRef ?? Motions.PlainPatternSkill;
    }

    internal string GetINSPatternStackAniName(uint uiChainSkill)
    {
        var isSecondChain = Skills.GetSlot(uiChainSkill) == ActiveSlotType.SKILL_2ND;
        var isFirstLink = Skills.GetNextSkillSequence(uiChainSkill) == SkillSequence.LINK_1ST;
        return GetAniName((isSecondChain, isFirstLink) switch
        {
            (false, true) => eAniName.eINSPS1,
            (false, false) => eAniName.eINSPS101,
            (true, true) => eAniName.eINSPS2,
            (true, false) => eAniName.eINSPS201,
        });
    }

    internal void OnEnterINSPSState()
    {
        PlayPatternStackEffect(CurSkillInfo?.m_szTagEffect ?? "0");
        SetAttackTargetDirectionAuto(m_fDashAbleSightMaxDist);
        AnchorUnlessClipMoves();
    }

    internal void OnExitINSPSState(uint uiPreSkillCode)
    {
        EndSkillMotion();
        if (IsDying() || Next != INSTagOut)
            CoolDownSlotOf(uiPreSkillCode);
    }

    // ---- Blitz

    internal void OnEnterINSBlitzState()
    {
        StopMoving();
        SetSkillAttackTargetDirection();
        AnchorUnlessClipMoves();
        EndLesson(LessonOfBlitz);
    }

    internal void OnExitINSBlitzState() => EndSkillMotion();

    // ---- The attack of hero and partner together

    internal void OnEnterINSMainPreState()
    {
        SetCurSkillInfo(GetSpeATSKill());
        HideTrappings();
        RemoveAllBuff();
        VezCameraManager.Instance.SetFreezeEventNodePos();
    }

    internal void OnEnterINSMainState()
    {
        SetCurSkillInfo(GetSpeATSKill());
        Face(CameraForward);
        SetCameraOnBody(false);
    }

    internal void OnExitINSMainState()
    {
        SetVisible(true);
        VezEffectManager.Instance.ShowLoopEffectRef(GameObject);
        VisibleHudHp(true);
        SetCameraOnBody(true);
    }

    internal void OnEnterINSSubState()
    {
        SetCurSkillInfo(GetSpeATSKill());
        GameObject.SetActive(true);
        VisibleHudHp(false);
        Face(CameraForward);
    }

    internal void OnExitINSSubState() => LeaveField();
}
