using System.Numerics;
using Engine.Core;
using Rules.Fight;

namespace Game.Battle;

// How clips move the actor over the ground, in physics steps. Starts and ends are in lengths of the clip.
partial class EventLifeObject
{
    const float Gap = 0.2f, Creeping = 0.1f;

    /// <summary>Seconds for which a hit stops it, and how many of them are left.</summary>
    protected float m_fNatkSucDelayTime = 0.13f, m_fNatkSucDelayAccumTime;

    float ClipTime => CurClip?.NormalizedTime ?? 0;

    /// <summary>Makes the moves of the current clip.</summary>
    /// <param name="v3MoveDir">Where the player steers, for the moves that follow that.</param>
    public void OnUpdatePosFromExcel(Vector3 v3MoveDir)
    {
        foreach (var (kind, start, end, speed, type) in m_cEventInfo.GetCurListMotionEventMoveToTargets())
            switch (type)
            {
                case 0 when kind == eAniEventType.Event_MoveNode: UpdatePositionToZero(start, end, speed, 2); break;
                case var node when kind == eAniEventType.Event_MoveNode: UpdatePositionToNode(start, end, speed, 2, node); break;
                case 0: UpdatePosionFromAniChaseDir(start, end, speed, Transform.Forward); break;
                case 1: UpdatePositionTargetAttack(start, end, speed, Gap); break;
                case 2: UpdatePosionFromAniAccelNor(start, end, Creeping, speed, Transform.Forward, true); break;
                case 3: UpdatePosionFromAniChaseDir(start, end, speed, v3MoveDir); break;
                case 4: UpdatePositionUpDown(start, end, 0, speed, speed); break;
                case >= 5 and <= 8:
                    UpdatePosionFromAniAccel(start, end, Creeping, speed, Transform.Forward,
                        bDownAccel: type is 6 or 8, bTargetStop: type <= 6, Gap);
                    break;
                case 9: UpdatePositionVertical(start, end, 0, speed); break;
            }
    }

    /// <summary>At one speed along a way, which it faces unless it goes backwards.</summary>
    public void UpdatePosionFromAniChaseDir(float fStartRate, float fEndRate, float fSpeed, Vector3 v3MoveDir)
    {
        if (!IsWithin(fStartRate, fEndRate))
            return;
        var step = fSpeed * GetCurAnimationMotionSpeed() * UpdateCurFrameDeltaTime(fStartRate, fEndRate);
        var place = Transform.Position + v3MoveDir * step;
        _ = fSpeed < 0 ? SetPosition(place) : SetMovePosition(place);
    }

    /// <summary>At one speed to its target, until they touch; without one, straight ahead.</summary>
    public bool UpdatePositionTargetAttack(float fStartRate, float fEndRate, float fSpeed, float fAddRange)
    {
        if (!IsWithin(fStartRate, fEndRate))
            return false;
        var step = fSpeed * GetCurAnimationMotionSpeed() * UpdateCurFrameDeltaTime(fStartRate, fEndRate);
        return fSpeed >= 0 && IsAliveTarget()
            ? StepToTarget(step, fAddRange)
            : SetPosition(Transform.Position + Transform.Forward * step);
    }

    /// <summary>Faster and faster along a way, or slower and slower.</summary>
    public void UpdatePosionFromAniAccelNor(float fStartRate, float fEndRate, float fSpeed, float fAccelSpeed, Vector3 v3MoveDir,
        bool bDownAccel)
    {
        if (!IsWithin(fStartRate, fEndRate))
            return;
        var done = UpdateCurFrameAccelRate(fStartRate, fEndRate);
        var speed = Swell(bDownAccel ? 1 - done : done, fAccelSpeed) + fSpeed;
        SetPosition(Transform.Position + v3MoveDir * (speed * UpdateCurFrameDeltaTime(fStartRate, fEndRate)));
    }

    /// <summary>Faster and faster along a way, or slower and slower, on a steep curve.</summary>
    /// <param name="bTargetStop">It goes for its target, if it has one, until they touch.</param>
    public bool UpdatePosionFromAniAccel(float fStartRate, float fEndRate, float fSpeed, float fAccelSpeed, Vector3 v3MoveDir,
        bool bDownAccel, bool bTargetStop, float fAddRange)
    {
        if (!IsWithin(fStartRate, fEndRate))
            return false;
        var done = (Math.Min(ClipTime, fEndRate) - fStartRate) / (fEndRate - fStartRate);
        var speed = MathF.Pow(10 * (bDownAccel ? 1 - done : done), fAccelSpeed) / 10 + fSpeed;
        var step = speed * UpdateCurFrameDeltaTime(fStartRate, fEndRate);
        return fSpeed >= 0 && bTargetStop && IsAliveTarget()
            ? StepToTarget(step, fAddRange)
            : SetPosition(Transform.Position + v3MoveDir * step);
    }

    /// <summary>Slides back from a heavy hit.</summary>
    public bool UpdatePosionAccelDown(float fStartRate, float fEndRate, float fSpeed, float fAccelSpeed, Vector3 v3MoveDir) =>
        UpdatePosionFromAniAccel(fStartRate, fEndRate, fSpeed, fAccelSpeed, v3MoveDir, bDownAccel: true, bTargetStop: false, Gap);

    /// <summary>Is drawn to a point, until it is near enough.</summary>
    public void UpdatePositionGrabAttack(float fSpeed, Vector3 v3GrabPos, float fGrabMinRange, float fAddRange)
    {
        if (fSpeed >= 0 && !IsPauseMotion())
            StepTo(v3GrabPos, fSpeed * Time.Delta, GetRange() + fGrabMinRange + fAddRange, turns: false);
    }

    /// <summary>Is drawn to a point for a part of the clip, and faces it.</summary>
    public bool UpdatePositionGrabAttack(float fStartRate, float fEndRate, float fSpeed, Vector3 v3GrabPos, float fGrabMinRange,
        float fAddRange)
    {
        if (fSpeed < 0 || IsPauseMotion() || ClipTime <= fStartRate || ClipTime >= fEndRate)
            return false;
        var step = fSpeed * GetCurAnimationMotionSpeed() * Time.Delta;
        return StepTo(v3GrabPos, step, GetRange() + fGrabMinRange + fAddRange, turns: true);
    }

    bool StepToTarget(float step, float gap)
    {
        var target = TargetObject.Actor()!;
        var nearest = IsNoCollisonTarget() ? 0 : target.GetRange() + GetRange() + gap;
        return StepTo(target.Transform.Position, step, nearest, turns: true);
    }

    /// <summary>False if the step would lead past the point.</summary>
    bool StepTo(Vector3 point, float step, float nearest, bool turns)
    {
        var way = point - Transform.Position;
        var distance = way.Length();
        if (step >= distance)
            return false;
        SetPosition(point - way / distance * Math.Max(distance - step, nearest));
        return !turns || SetLookAt(point);
    }

    /// <summary>
    /// Whether this step lies between two moments of the clip. The one in which it passes the end still counts.
    /// </summary>
    bool IsWithin(float start, float end) =>
        end > start && ClipTime > start && !IsPauseMotion() && (ClipTime < end || m_fPreNormalizedTime < end);

    /// <summary>The seconds of this step that fall between start and end.</summary>
    public float UpdateCurFrameDeltaTime(float fStartRate, float fEndRate)
    {
        var now = ClipTime;
        var before = m_fPreNormalizedTime;
        if (before == 0 || now <= before)
            return Time.Delta;
        if (before < fStartRate)
            return Time.Delta * (now - fStartRate) / (now - before);
        if (now > fEndRate && before < fEndRate)
            return Time.Delta * (fEndRate - before) / (now - before);
        return Time.Delta;
    }

    /// <summary>How far between start and end the middle of this step lies, from 0 to 1.</summary>
    public float UpdateCurFrameAccelRate(float fStartRate, float fEndRate) =>
        (Math.Min(ClipTime, fEndRate) + Math.Max(m_fPreNormalizedTime, fStartRate) - 2 * fStartRate) / 2 / (fEndRate - fStartRate);

    static float Swell(float share, float power) => MathF.Pow(7 * Math.Max(0, share), power);

    /// <summary>Begins to turn that way.</summary>
    public void SetLerpTargetLook(Vector3 v3DestDir)
    {
        m_v3LookSlerpDestDir = v3DestDir.Unit();
        m_fRotT = 0;
    }

    /// <summary>Lets it go through others, and them through it.</summary>
    /// <param name="bExit">No longer.</param>
    public virtual void SetNoCollision(bool bExit)
    {
        if (m_cNavMeshAgent && m_cNavMeshAgent.Avoids != bExit)
        {
            m_cNavMeshAgent.Avoids = bExit;
            m_cNavMeshAgent.Priority = (int)(bExit ? m_eAvoidPriority : eAvoidPriority.Default);
        }
    }

    // ---- The short freeze of a hit

    public virtual void SetPauseDelayTime() => m_fNatkSucDelayAccumTime = m_fNatkSucDelayTime;

    public virtual void ReSetPauseDelayTime() => m_fNatkSucDelayAccumTime = 0;

    /// <summary>Counts down the moment for which a hit stops it. True while that lasts.</summary>
    public bool CheckPauseDelayTime()
    {
        if (m_fNatkSucDelayAccumTime <= 0)
            return false;
        if ((m_fNatkSucDelayAccumTime -= Time.Delta) <= 0)
            ReSetPauseDelayTime();
        return true;
    }
}
