/*
 * Runs the skills of a hero: the chain, the guard and the blitz. The code of a skill comes in as
 * the state's parameter, and the base hands what GetSkill makes of it to Parent.BeginSkill before
 * Enter runs. A chain stays in INS from link to link, or goes by INSPS to INSTagOut when the
 * partner is to take over. The blitz goes from INSMainPre to INSMain, while Actors.INSSub calls
 * for the partner's part. Blows that the clips report go to Parent through HitWithSkill.
 */
using System.Numerics;
using Rules.Fight;
using static Rules.Fight.eInputType;
using static Rules.Fight.ePlayerFsm;

namespace Game.Battle;

/// <summary>A skill's clip that hits, and that the stick steers if it moves that way.</summary>
abstract class FsmPlayerSkillState(PlayerFsmLifeObject parent, ePlayerFsm fsm) : FsmPlayerState(parent, fsm)
{
    /// <summary>None while the stick is at rest.</summary>
    Vector3? m_v3PadDir;

    /// <summary>
    /// Only a boxed uint counts; null or an int gives 0, and a skill 0 is still begun, since only
    /// null means none.
    /// </summary>
    protected override uint? GetSkill(object? oParam) => oParam as uint? ?? 0;

    protected override void Enter(object? oParam)
    {
        m_v3PadDir = null;
        Parent.ChangeMotion(Parent.GetSkillAniName(), 0);
    }

    public override void OnFixedUpdate() => OnUpdatePosNAttack(m_v3PadDir ?? Parent.Transform.Forward);

    protected override bool Answer(eInputType input, object? oParam)
    {
        // Noted before anything can refuse the input, so the stick still steers while a reserved
        // link keeps the hero from running.
        if (input is ePadRunToDir or ePadCenter)
            m_v3PadDir = input == ePadCenter ? null : Parent.RunInfo.v3Value;
        if (IsBlowOrGrab(input))
            return HitWithSkill(input, oParam);
        if (input == eEventPause)
            return Parent.OnInputEventPause(oParam);
        return !Refuses(input, oParam) && base.Answer(input, oParam);
    }

    protected virtual bool Refuses(eInputType input, object? oParam) => false;
}

/// <summary>
/// One link of a chain of skills. While its clip allows, the next link can be asked for, of the hero or of the partner;
/// the first wish counts, and is granted when that time is over.
/// </summary>
sealed class FsmPlayerINSState(PlayerFsmLifeObject parent) : FsmPlayerSkillState(parent, INS)
{
    bool m_bNextSkillClick, m_bNextTagSkillClick;

    bool IsLinkReserved => m_bNextSkillClick || m_bNextTagSkillClick;

    /// <summary>
    /// A link can be asked for during AniFrame_In and is granted in AniFrame_Post.
    /// </summary>
    eAniFrameState TimeToAsk => Parent.CheckMotionEventFrameState("Event_NextSkill");

    protected override void Enter(object? oParam)
    {
        base.Enter(oParam);
        Parent.OnEnterINSState();
        m_bNextSkillClick = m_bNextTagSkillClick = false;
    }

    public override void Reason()
    {
        if (IsClipOver)
        {
            Go(BIdle);
            return;
        }
        if (!IsLinkReserved || TimeToAsk != eAniFrameState.AniFrame_Post)
            return;
        var skill = Parent.CurSkillCode;
        var skills = Parent.Skills;
        if (m_bNextTagSkillClick)
        {
            // From the third slot no INSPS follows: the clip runs out and the hero goes to BIdle.
            if (skills.GetSlot(skill) != ActiveSlotType.SKILL_3RD)
                Go(INSPS, skill);
            return;
        }
        // Stored before ReasonINSAfter is asked, because a rush that leads to the next link reads
        // it from Parent and lets hardly any input through while it is not 0. If the answer is
        // null, the question is put again next time.
        var link = Parent.ReserveNextSkillCode = skills.GetNextSkillID(skill);
        if (Parent.ReasonINSAfter() is { } next)
            Go(next, link);
    }

    protected override bool Answer(eInputType input, object? oParam) => input switch
    {
        ePadSkillClick => oParam is uint pressed && Parent.IsSameSkillSlot(pressed) && Reserve(isTag: false),
        ePadLinkTagSkillClick => Parent.CanTag(false) && Reserve(isTag: true),
        _ => base.Answer(input, oParam),
    };

    bool Reserve(bool isTag)
    {
        if (!Parent.CheckLearnNextSkill(isTag) || TimeToAsk != eAniFrameState.AniFrame_In)
            return false;
        // A second wish is taken but changes nothing: after a press for the hero's own link, one
        // for the partner leaves the own link reserved.
        if (IsLinkReserved)
            return true;
        m_bNextSkillClick = !isTag;
        m_bNextTagSkillClick = isTag;
        if (!isTag)
            Parent.ReqPvPSkillReserve();
        Parent.SetLinkTagSkillGaugeEffect(isTag);
        return true;
    }

    /// <summary>
    /// With a link reserved, running or guarding would throw the wish away, as the table's late
    /// rules lead from INS to both. A strong knock-back gets through only with an int other than 0:
    /// 1 breaks the skill, while 0 or null does not.
    /// </summary>
    protected override bool Refuses(eInputType input, object? oParam) => input switch
    {
        ePadRunToDir or ePadSkillDefClick => IsLinkReserved,
        ePadDodgeClick => Parent.IsPositionAir() || App.VezSceneManager.Instance.IsSyncScene(),
        eDamageKnockBackStrong => oParam is not (int and not 0), // only a blow that is meant to break skills
        _ => false,
    };

    protected override void Exit() => Parent.OnExitINSState();
}

/// <summary>
/// A single skill without links. Steering and blows come from FsmPlayerSkillState, and the base
/// ends it with its clip, unless the stick or the guard cuts in after the main part.
/// </summary>
sealed class FsmPlayerINSBlitzState(PlayerFsmLifeObject parent) : FsmPlayerSkillState(parent, INSBlitz)
{
    protected override void Enter(object? oParam)
    {
        base.Enter(oParam);
        Parent.OnEnterINSBlitzState();
    }

    protected override void Exit() => Parent.OnExitINSBlitzState();
}

/// <summary>A rage skill between two links of a chain, after which the partner takes over.</summary>
sealed class FsmPlayerINSPSState(PlayerFsmLifeObject parent) : FsmPlayerState(parent, INSPS)
{
    /// <summary>The link before.</summary>
    uint m_uiCurSkillCode;

    /// <summary>
    /// Also stores the link, which Enter, Reason and Exit need. This works because the base calls
    /// GetSkill before Enter.
    /// </summary>
    protected override uint? GetSkill(object? oParam) =>
        Parent.GetPatternSkill(m_uiCurSkillCode = oParam as uint? ?? 0);

    protected override void Enter(object? oParam)
    {
        Parent.ChangeMotion(Parent.GetINSPatternStackAniName(m_uiCurSkillCode), 0);
        Parent.OnEnterINSPSState();
    }

    /// <summary>
    /// Called for its effect alone; the hero does not move here.
    /// </summary>
    public override void OnFixedUpdate() => Parent.CheckPauseDelayTime();

    public override void Reason()
    {
        // The clip can end the state early with eEventNextNatk, which sets m_bNextAttack. The
        // partner is given the link before, not the rage skill.
        if (IsClipOver || m_bNextAttack)
            Go(INSTagOut, m_uiCurSkillCode);
    }

    protected override bool Answer(eInputType input, object? oParam)
    {
        // Whichever blow the clip reports, it counts as eEventPSAtk.
        if (IsBlowOrGrab(input))
            return HitWithSkill(eEventPSAtk, oParam);
        return input == eEventPause ? Parent.OnInputEventPause(oParam) : base.Answer(input, oParam);
    }

    protected override void Exit() => Parent.OnExitINSPSState(m_uiCurSkillCode);
}

/// <summary>The hero guards for as long as the button is held. Light hits only push it back a little.</summary>
sealed class FsmPlayerINSDefState(PlayerFsmLifeObject parent) : FsmPlayerState(parent, INSDef)
{
    const float m_fBackMoveTime = 0.05f, PushSpeed = 8;

    bool m_bDefenceClick;
    float m_fAccumBackMoveTime;

    protected override uint? GetSkill(object? oParam) => Parent.GetSpeDFSKill();

    protected override void Enter(object? oParam)
    {
        Play(Soft);
        m_bDefenceClick = true;
        // Starts at the limit, so nothing pushes the hero until a light hit sets it to 0.
        m_fAccumBackMoveTime = m_fBackMoveTime;
    }

    public override void OnFixedUpdate()
    {
        // The time is added before the test: with steps of 0.02 a hit pushes at 0.02 and 0.04, and
        // no more at 0.06.
        if ((m_fAccumBackMoveTime += Time.Delta) < m_fBackMoveTime)
            Parent.OnUpdatePosUnderAttack(PushSpeed);
    }

    public override void Reason()
    {
        if (!m_bDefenceClick)
            Go(BIdle);
    }

    protected override bool Answer(eInputType input, object? oParam)
    {
        if (input is ePadSkillRelease or eSDamageStopFreeze) // in the ice it would not have heard of the button
            m_bDefenceClick = false;
        else if (input is eDamageNatk or eDamageAir)
            m_fAccumBackMoveTime = 0;
        // The table has no rule for light hits from INSDef, so the guard holds; a knock-back or a
        // stun has one and breaks it.
        return base.Answer(input, oParam);
    }
}

/// <summary>The beginning of the blitz, the attack that hero and partner do together.</summary>
sealed class FsmPlayerINSMainPreState(PlayerFsmLifeObject parent) : FsmPlayerState(parent, INSMainPre)
{
    bool m_bTagIn;

    protected override void Enter(object? oParam)
    {
        Parent.OnEnterINSMainPreState();
        Play(Soft);
        m_bTagIn = false;
    }

    public override void Reason()
    {
        // The partner's arrival or the end of the clip is enough, so the blitz goes on even if
        // eEventTagIn never comes.
        if (!m_bTagIn && !IsClipOver)
            return;
        Parent.SetVisible(false);
        Go(INSMain);
        Actors.INSSub();
    }

    protected override bool Answer(eInputType input, object? oParam)
    {
        m_bTagIn |= input == eEventTagIn;
        // The base is not asked, so no input leads out of this state by the table, not even a hit.
        return IsBlowOrGrab(input) && HitWithSkill(input, oParam);
    }
}

/// <summary>The hero's part of the blitz.</summary>
sealed class FsmPlayerINSMainState(PlayerFsmLifeObject parent) : FsmPlayerState(parent, INSMain)
{
    protected override void Enter(object? oParam)
    {
        Parent.OnEnterINSMainState();
        Play();
    }

    public override void OnFixedUpdate() => OnUpdatePosNAttack(Parent.Transform.Forward);

    protected override bool Answer(eInputType input, object? oParam) =>
        IsBlowOrGrab(input) ? HitWithSkill(input, oParam) : base.Answer(input, oParam);

    protected override void Exit() => Parent.OnExitINSMainState();
}

/// <summary>The partner's part of the blitz.</summary>
sealed class FsmPlayerINSSubState(PlayerFsmLifeObject parent) : FsmPlayerState(parent, INSSub)
{
    /// <summary>
    /// The table has no rule from INSSub, so inputs are dropped here, blows included, and the state
    /// ends with its clip.
    /// </summary>
    protected override void Enter(object? oParam)
    {
        Parent.OnEnterINSSubState();
        Play();
    }

    public override void OnFixedUpdate() => OnUpdatePosNAttack(Parent.Transform.Forward);

    protected override void Exit() => Parent.OnExitINSSubState();
}
