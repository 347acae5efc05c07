using System.Numerics;
using Engine.Core;
using Game.Stage;
using Rules.Fight;

namespace Game.Battle;

// Running, rolling and rushing at somebody, and whom it turns to.
partial class PlayerFsmLifeObject
{
    const float FastRun = 1.7f;
    const float m_fNatkDashMaxTime = 0.6f;

    static readonly float[] waysOutOfDanger = [-35, 35, -140];

    float m_fNatkDashMaxAccumTime;

    /// <summary>Where the stick points in the world; zero at rest, and for those whom no stick leads.</summary>
    internal Vector3 PadDir => IsBotAll() ? default : VezControllerManager.Instance.GetPadDir();

    static Vector3 CameraForward => VezCameraManager.Instance.Camera?.Transform.Forward ?? Vector3.UnitZ;

    float ClipTime => CurClip?.NormalizedTime ?? 1;

    /// <summary>Turns that way; for no way at all it stays as it is.</summary>
    void Face(Vector3 way) => SetLookAt(Transform.Position + way);

    float ReSetCurRunSpeed(bool bFast) => m_fCurRunSpeed * m_fSlowRate * (bFast ? FastRun : 1);

    internal void OnInputRunningToDir(sVector3Float2 stick, bool bFast)
    {
        var seconds = stick.fValue2 == 0 ? Time.Delta : stick.fValue2;
        var place = Transform.Position + stick.v3Value * ReSetCurRunSpeed(bFast) * seconds;
        SetMovePosition(m_cNavMeshAgent ? m_cNavMeshAgent.Steer(place) : place);
    }

    internal void OnExitRunState()
    {
        StopMoving();
        openGround = null;
        if (m_cNavMeshAgent)
            m_cNavMeshAgent.Priority = (int)m_eAvoidPriority;
    }

    // ---- Dodging

    public override void OnEnterDodgeState()
    {
        base.OnEnterDodgeState();
        Face(PadDir);
    }

    public override void OnExitDodgeState()
    {
        UseSkillSlot(ActiveSlotType.EVA_SKILL, GetSkillCoolTime() * (IsBotAll() ? 2 : 1));
        base.OnExitDodgeState();
    }

    /// <summary>A player rolls where it faces; the game rolls past its enemy, wherever there is room.</summary>
    internal Vector3 GetDodgeDir()
    {
        var ahead = Transform.Forward;
        if (!IsBotAll() || !IsAliveTarget())
            return ahead;
        foreach (var degrees in waysOutOfDanger)
            if (CheckValidPosition(Transform.Position + 10 * ahead.Turned(degrees), out _, 1))
                return ahead.Turned(degrees);
        return ahead.Turned(140);
    }

    /// <summary>Rolls between two moments of the clip: fastest early on, then ever slower.</summary>
    internal void OnUpdatePosDodge(float fStartRate, float fEndRate, float fSpeed, Vector3 v3DodgeFaceDir)
    {
        var now = ClipTime;
        var peak = (fStartRate + fEndRate) / 4;
        if (now >= fEndRate)
        {
            StopMoving();
        }
        else if (now > fStartRate && !IsPauseMotion())
        {
            var speed = fSpeed * 8 * (fEndRate - peak - Math.Abs(now - peak)) * GetCurAnimationMotionSpeed();
            SetMovePosition(Transform.Position + v3DodgeFaceDir * (speed * Time.Delta));
        }
    }

    // ---- Rushing

    /// <summary>Goes one step towards its target; the farther that is, the faster.</summary>
    /// <param name="fAddRange">The gap that it leaves for its blow.</param>
    /// <returns>What it does next; none while it is on its way.</returns>
    internal ePlayerFsm? OnUpdatePosDash(float fSpeed, float fAddRange)
    {
        var next = ePlayerFsm.NAtk1;
        if (IsAliveTarget() && TargetObject.Actor() is { } target)
        {
            if (IsPauseMotion())
                return null;
            m_fNatkDashMaxAccumTime += Time.Delta;
            var here = Transform.Position;
            var there = target.Transform.Position;
            var gap = Vector3.Distance(here, there) - target.GetRange() - GetRange();
            if (gap >= fAddRange)
            {
                var step = (MathF.Pow(Math.Min(gap, 5), 2.45f) + fSpeed) * GetCurAnimationMotionSpeed() * Time.Delta;
                var arrives = gap - step < fAddRange;
                if (arrives || m_fNatkDashMaxAccumTime <= m_fNatkDashMaxTime)
                    SetMovePosition(here + (there - here).Unit() * Math.Min(step, gap - fAddRange));
                if (!arrives && m_fNatkDashMaxAccumTime <= m_fNatkDashMaxTime)
                    return null;
            }
            next = ePlayerFsm.NAtkDashAtk;
        }
        return ReserveNextSkillCode != 0 ? ePlayerFsm.INS : next;
    }

    /// <summary>Ends its rush. A link that it never gets to use has to wait all the same.</summary>
    internal void OnExitNatkDashState()
    {
        if (Next != ePlayerFsm.INS)
        {
            if (ReserveNextSkillCode != 0)
                CoolDownSlotOf(ReserveNextSkillCode);
            INSTagMode = false;
        }
        ReserveNextSkillCode = 0;
    }

    // ---- Aiming

    /// <summary>Turns to where it strikes, in the midst of a clip. A stick that is held counts for more than an enemy.</summary>
    public override bool SetAttackTargetDirection() =>
        TurnTo(PadDir == default ? ChooseTarget(m_fDashAbleSightMaxDist) : null);

    public override bool SetChaseTargetDirection() => SetAttackTargetDirection();

    /// <summary>Turns to where it strikes, as a blow begins. An enemy counts for more than the stick.</summary>
    internal bool SetAttackTargetDirectionAuto(float fDashAbleSigthMax)
    {
        StopMoving();
        m_fNatkDashMaxAccumTime = 0;
        return TurnTo(ChooseTarget(fDashAbleSigthMax));
    }

    internal bool OnEnterNatkStateAutoTarget() =>
        SetAttackTargetDirectionAuto(ReserveNextSkillCode == 0 ? m_fNatkDashAbleSightMaxDist : m_fDashAbleSightMaxDist);

    void SetSkillAttackTargetDirection()
    {
        if (CurSkillInfo is { m_iTargetType: (int)eSkillTargetType.eTarget_Far } skill
            && Actors.GetFarTargetWithSkill(GameObject, skill) is { } far)
            TurnTo(far);
        else
            SetAttackTargetDirectionAuto(m_fDashAbleSightMaxDist);
    }

    /// <summary>Somebody within reach who is still standing, or else the nearest in sight.</summary>
    GameObject? ChooseTarget(float sight) =>
        Actors.GetNatkAbleStandUpTarget(GameObject, m_fNatkHitDist, GetRange()) is { } near
            ? near
            : Actors.GetNatkAbleNearTarget(GameObject, sight - EdgeOfSight, 0);

    bool TurnTo(GameObject? target)
    {
        SetTarget(target);
        Face(target ? target.Transform.Position - Transform.Position : PadDir);
        return target;
    }
}
