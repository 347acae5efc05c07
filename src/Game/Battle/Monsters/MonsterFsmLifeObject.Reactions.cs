using System.Numerics;
using Engine.Core;
using Game.App;
using Rules.Fight;
using Rules.Tables;
using static Rules.Fight.eInputType;

namespace Game.Battle;

// How hits move it: which blow asks for which reaction, and the pushes, flights and spins of those.
partial class MonsterFsmLifeObject
{
    /// <summary>How fast a grab pulls, for how long, and how much room it leaves.</summary>
    const float GrabSpeed = 42, m_fGrabTime = 0.4f, GrabGap = 0.3f;

    /// <summary>Seconds that it lies before it gets up.</summary>
    const float m_fUpDelayTime = 0.5f;

    GameObject? m_goGrabObject;
    Vector3 m_v3GrabPos;
    float m_v3GrabMinRange = 0.7f, m_fGrabAccumTime = 1;
    float m_fUpDelayAccumTime;

    public bool IsKnockBackAbleTarget() => m_cMonsterInfo.CanBePushed;

    public bool IsKnockDownAbleTarget() => m_eCurFsm != eMobFsm.INS && m_cMonsterInfo.CanFall;

    /// <summary>It is knocked about, but doesn't flinch.</summary>
    public bool IsKnockBackAbleTargetExceptNor() =>
        m_cMonsterInfo.m_iDamageMotion == (int)eMobDmgMotion.eDmgMotionAllExceptNor;

    /// <summary>A blow has struck it; the damage comes after. True if it reacts.</summary>
    public override bool UnderAttackChangeStatus(GameObject goByObject, eInputType eStatusType, object? oParam)
    {
        if (!EnableTageting || !goByObject)
            return false;
        DmgMoveBackDir = Transform.Position - goByObject.Transform.Position;
        if (IsBrokenObject())
            return false;
        // A skill's blows are those of a normal attack, but for the plain one and the grab.
        var blow = eStatusType is > eEventSkill and < eEventSkillGrab
            ? eEventNatk + (eStatusType - eEventSkill)
            : eStatusType;
        bool? reacts = blow switch
        {
            eEventOnlyDmg => false,
            _ when IsDownAtkAbleTarget() && !MovesWhoLies(blow) => !IsBossMonster() && SetFsmInputMsg(eDamageDownAtk),
            eEventNatk or eEventSkill => Flinch(goByObject, eStatusType),
            eEventKnockBack => IsKnockBackAbleTarget() && Stagger(goByObject, eStatusType, oParam as int? ?? 0),
            eEventDashAtk or eEventKnockDownRot => IsKnockDownAbleTarget() && Whirl(goByObject, oParam),
            eEventPSAtk or eEventKnockDown => IsKnockDownAbleTarget() && SetFsmInputMsg(eDamageKnockDown, oParam),
            eEventAirAtk => IsKnockDownAbleTarget() && SetFsmInputMsg(eDamageAir, Boxed.Of(eStatusType)),
            eEventUpAtk => IsKnockDownAbleTarget() && SetFsmInputMsg(eDamageUp, Boxed.Of(eStatusType)),
            eEventKnockBackStrong =>
                IsKnockDownAbleTarget() && SetFsmInputMsg(eDamageKnockBackStrong, Boxed.Of(eStatusType)),
            _ => null,
        };
        if (reacts == null) // these make no sound
            return blow == eEventSkillGrab
                ? Grab(goByObject, oParam as float? ?? 0)
                : blow == eEventPause && SetFsmInputMsg(eEventPause, oParam);
        VezSoundManager.Instance.PlayCommonHitCharSound(goByObject, GameObject);
        return reacts.Value;
    }

    /// <summary>Whether a blow does to whoever lies what it does to others. The rest only shake him.</summary>
    static bool MovesWhoLies(eInputType blow) =>
        blow is eEventDashAtk or eEventUpAtk or eEventPSAtk or eEventKnockBackStrong or eEventKnockDown or eEventKnockDownRot
            or eEventSkillGrab or eEventPause;

    /// <summary>Those who don't flinch may leap out of a skill's way.</summary>
    bool Flinch(GameObject by, eInputType blow)
    {
        SetDmgBackDist(blow == eEventNatk ? by : GameObject);
        if (blow == eEventNatk)
            DmgMoveBackDir = by.Transform.Forward;
        if (IsKnockBackAbleTarget())
            return !IsKnockBackAbleTargetExceptNor() && SetFsmInputMsg(eDamageNatk, Boxed.Of(blow));
        return blow == eEventSkill
            && (IsBossMonster() ? !IsRaidMonster() : IsHalfBossMonster() && Dice.Range(0, 100) < 25)
            && SetFsmInputMsg(eEventRunBack, Boxed.Of(blow));
    }

    /// <param name="leastAngle">By so many degrees it is pushed aside of the attacker's way.</param>
    bool Stagger(GameObject by, eInputType blow, int leastAngle)
    {
        if (leastAngle != 0)
            PushAside(by, leastAngle);
        return SetFsmInputMsg(eDamageKnockBack, Boxed.Of(blow));
    }

    bool Whirl(GameObject by, object? angle)
    {
        if (angle is 0)
            angle = Boxed.Of(-PushAside(by, 45));
        else if (angle is int degrees)
            SetRotDmgMoveBackDir(degrees);
        return SetFsmInputMsg(eDamageKnockDownRot, angle);
    }

    int PushAside(GameObject by, int leastAngle)
    {
        if (SetBackMoveDirMinAngleRot(by.Transform.Forward, DmgMoveBackDir, leastAngle, out var angle))
            SetRotDmgMoveBackDir(angle);
        return angle;
    }

    // ---- Grabs

    /// <summary>An actor pulls it to a place before himself, a missile takes it along.</summary>
    bool Grab(GameObject by, float ahead)
    {
        var actor = by.Actor();
        m_v3GrabPos = by.Transform.Position + by.Transform.Forward * ahead;
        m_v3GrabMinRange = actor?.GetRange() ?? 0.1f;
        m_goGrabObject = actor ? null : by;
        return !IsBossMonster() && SetFsmInputMsg(eDamageGrab, Boxed.Of(eEventSkillGrab));
    }

    public void InitGrabAttack() => m_fGrabAccumTime = 0;

    public void OnUpdatePosUnderGrabTarget(float fSpeed)
    {
        if (m_fGrabAccumTime > m_fGrabTime)
        {
            m_goGrabObject = null;
            return;
        }
        m_fGrabAccumTime += Time.Delta;
        if (m_goGrabObject)
            m_v3GrabPos = m_goGrabObject.Transform.Position with { Y = Transform.Position.Y };
        if (!IsUnderGrabAbleState())
            return;
        SetNavWalkAbleLayerPre();
        UpdatePositionGrabAttack(fSpeed, m_v3GrabPos, m_v3GrabMinRange, GrabGap);
    }

    /// <summary>Is pulled by a grab during a part of the clip.</summary>
    public void OnUpdatePosUnderGrabTarget(float fStartRate, float fEndRate, float fSpeed) =>
        UpdatePositionGrabAttack(fStartRate, fEndRate, fSpeed, m_v3GrabPos, m_v3GrabMinRange, GrabGap);

    // ---- Leaving the ground

    public override void OnEnterDmgAirState()
    {
        StopMoving();
        OnEnterResetKnockDownMoveTime();
        base.OnEnterDmgAirState();
    }

    public override void OnEnterDmgKnockBackStrongState()
    {
        BeginThrow(TermsType.KNOCKBACK);
        base.OnEnterDmgKnockBackStrongState();
    }

    public override void OnEnterDmgKnockDownRotState()
    {
        BeginThrow(TermsType.KNOCKDOWN);
        base.OnEnterDmgKnockDownRotState();
    }

    public override void OnEnterDmgKnockDownState()
    {
        BeginThrow(TermsType.KNOCKDOWN);
        base.OnEnterDmgKnockDownState();
    }

    public override void OnEnterDmgUpState()
    {
        BeginThrow(TermsType.AIRBORNE);
        base.OnEnterDmgUpState();
    }

    public override void OnEnterDmgUpStrongState()
    {
        BeginThrow(TermsType.AIRBORNE);
        base.OnEnterDmgUpStrongState();
    }

    void BeginThrow(TermsType kind)
    {
        OnEnterResetKnockDownMoveTime();
        ReportTerms(kind);
    }

    void OnEnterResetKnockDownMoveTime() =>
        m_fRotT = m_fAccumUpDownMoveTime = m_fAccumKnockDownRotTime = m_fAccumKnockDownRotAngle = 0;

    public void OnExitDmgUpState() => TurnBody(0);

    // ---- Pushes and spins. Rates are parts of the clip that plays.

    public void OnUpdatePosUnderAttack(float fStartRate, float fEndRate, float fSpeed)
    {
        if (IsPushed(fStartRate, fEndRate))
            SetPosition(Transform.Position + DmgMoveBackDir * (fSpeed * Time.Delta));
    }

    /// <summary>True if it has met a wall, and bounces off.</summary>
    public bool OnUpdateBackPosUnderAttack(float fStartRate, float fEndRate, float fSpeed)
    {
        if (!IsPushed(fStartRate, fEndRate))
            return false;
        var next = Transform.Position + DmgMoveBackDir * (fSpeed * Time.Delta);
        var bounces = !CheckValidPosition(next + DmgMoveBackDir * 0.3f, out _, 1);
        if (bounces)
            SetRotDmgMoveBackDir(-180);
        SetPosition(next);
        return bounces;
    }

    bool IsPushed(float from, float until)
    {
        if (CurClip is not { NormalizedTime: var now } || now >= until)
        {
            StopMoving();
            return false;
        }
        return now > from;
    }

    public void OnUpdatePosDown(float fStartRate, float fEndRate, float fSpeed)
    {
        if (CurClip is { NormalizedTime: var now } && now > fStartRate && now < fEndRate)
            UpdatePositionDownMove(fSpeed);
    }

    // ---- Lying

    /// <summary>Hits on the ground don't keep it there any longer.</summary>
    public void OnEnterDownState()
    {
        if (!CameFrom(eMobFsm.DmgDown))
            m_fUpDelayAccumTime = 0;
    }

    public void UpdateStateUpDelay() => m_fUpDelayAccumTime += Time.Delta;

    public bool IsStateUpAble() => m_fUpDelayAccumTime > m_fUpDelayTime;

    public eMobFsm? OnReasonStatusDown()
    {
        if (!IsStateUpAble())
            return null;
        m_fUpDelayAccumTime = 0;
        return eMobFsm.Up;
    }
}
