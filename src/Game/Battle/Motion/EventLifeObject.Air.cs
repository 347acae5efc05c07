using System.Collections;
using System.Numerics;
using Engine.Core;
using Game.Stage;
using Rules.Fight;

namespace Game.Battle;

// How the body leaves the ground, while the actor stays on it.
partial class EventLifeObject
{
    /// <summary>Seconds since it left the ground.</summary>
    protected float m_fAccumUpDownMoveTime;

    /// <summary>Seconds for which it has whirled in the air.</summary>
    protected float m_fAccumKnockDownRotTime;

    /// <summary>The degrees by which it has turned in its whirl.</summary>
    protected float m_fAccumKnockDownRotAngle;

    /// <summary>How far the body is off the ground: exactly 0 on it, and never below.</summary>
    float Altitude
    {
        get => m_goTPose ? m_goTPose.Transform.LocalPosition.Y : 0;
        set => m_goTPose?.Transform.LocalPosition = m_goTPose.Transform.LocalPosition with { Y = Math.Max(0, value) };
    }

    /// <summary>Rises for half of the time between two seconds of the clip, and falls until it has landed.</summary>
    /// <param name="fCoeffHeightUp">0 for only the fall.</param>
    public void UpdatePositionUpDown(float fStartTime, float fEndTime, float fVSpeed, float fCoeffHeightUp, float fCoeffHeightDown)
    {
        var top = (fEndTime - fStartTime) / 2;
        var before = m_fAccumUpDownMoveTime;
        var now = m_fAccumUpDownMoveTime + Time.Delta;
        if (IsPauseMotion()
            || CurClip is { IsPlaying: true } clip && clip.Time <= fStartTime
            || before > 2 * top && Altitude == 0)
            return;
        m_fAccumUpDownMoveTime = now;
        if (now < top && fCoeffHeightUp == 0)
            m_fAccumUpDownMoveTime = top;
        else if (now < top)
            Altitude += Time.Delta * Math.Max(0, fVSpeed + (top - now) * (1 + fCoeffHeightUp));
        else if (before < top)
        {
            var rising = top - before;
            var falling = now - top;
            Altitude += rising * (rising * fCoeffHeightUp + fVSpeed) - falling * (fVSpeed - falling * fCoeffHeightDown);
        }
        else
        {
            Altitude -= Time.Delta * Math.Max(0, fVSpeed + (now - top) * (1 + fCoeffHeightDown));
        }
    }

    /// <summary>
    /// Only rises between two seconds of the clip; with a negative coefficient only falls, until it has landed.
    /// </summary>
    public void UpdatePositionVertical(float fStartRate, float fEndRate, float fVSpeed, float fCoeffHeightUp)
    {
        if (fCoeffHeightUp == 0 || fEndRate <= fStartRate || CurClip is not { Speed: not 0, Length: var length })
            return;
        var start = fStartRate / length;
        var end = fEndRate / length;
        var rises = fCoeffHeightUp > 0;
        if (rises ? !IsWithin(start, end) : ClipTime <= start || Altitude == 0)
            return;
        var done = UpdateCurFrameAccelRate(start, end);
        var speed = Swell(rises ? 1 - done : done, Math.Abs(fCoeffHeightUp)) + fVSpeed;
        Altitude += UpdateCurFrameDeltaTime(start, end) * (rises ? speed : -speed) + fVSpeed;
    }

    /// <summary>
    /// How strongly a blow throws somebody who is in the air already: one that is meant for that keeps him there, any
    /// other brings him down.
    /// </summary>
    /// <param name="blow">The <see cref="eInputType"/> that struck.</param>
    public static (float Up, float Down) LiftOf(object? blow) =>
        blow is eInputType.eEventAirAtk or eInputType.eEventSkillAirAtk && Dice.Range(20f, 60) is var both
            ? (both, both)
            : (0, Dice.Range(40f, 60));

    public void UpdatePositionDownMove(float fVSpeed) => Altitude -= fVSpeed * Time.Delta;

    /// <summary>The body flies back to the actor. Answers how far the clip has come.</summary>
    public float UpdatePositionToZero(float fStartRate, float fEndRate, float fSpeed, float fAccelSpeed)
    {
        m_goTPose?.Transform.LocalPosition = Fly(m_goTPose.Transform.LocalPosition, default, fStartRate, fEndRate, fSpeed, fAccelSpeed);
        return ClipTime;
    }

    /// <summary>
    /// The body flies to one of the camera's nodes, which count from 1. True when it is there, or if there is none.
    /// </summary>
    public bool UpdatePositionToNode(float fStartRate, float fEndRate, float fSpeed, float fAccelSpeed, int iNodeNum)
    {
        if (!m_goTPose || VezCameraManager.Instance.GetEventNode(iNodeNum) is not { Transform.Position: var node })
            return true;
        var place = Fly(m_goTPose.Transform.Position, node, fStartRate, fEndRate, fSpeed, fAccelSpeed);
        if (place != m_goTPose.Transform.Position)
            m_goTPose.Transform.Position = place;
        return (place - node).Unit() == default;
    }

    /// <summary>The body flies up to the camera.</summary>
    public void UpdatePositionToCamera(float fStartRate, float fEndRate, float fSpeed, float fAccelSpeed)
    {
        if (!m_goTPose || VezCameraManager.Instance.Camera is not { Transform: var eye })
            return;
        var goal = eye.Position + eye.Forward - Transform.Position;
        m_goTPose.Transform.LocalPosition = Fly(m_goTPose.Transform.LocalPosition, goal, fStartRate, fEndRate, fSpeed, fAccelSpeed);
    }

    Vector3 Fly(Vector3 from, Vector3 to, float start, float end, float speed, float power)
    {
        if (ClipTime <= start || ClipTime >= end)
            return from;
        var step = (Swell(1 - (ClipTime - start) / (end - start), power) + speed) * Time.Delta;
        return step < Vector3.Distance(from, to) ? from + (to - from).Unit() * step : to;
    }

    /// <summary>The body grows or shrinks; what it can reach and touch stays.</summary>
    public IEnumerator ScaleCoroutine(float fDuration, float fDestScale)
    {
        if (!m_goTPose)
            yield break;
        var from = m_goTPose.Transform.LocalScale.X;
        for (var done = 0f; done < 1 && from != fDestScale;)
        {
            yield return Wait.EndOfFrame;
            done = fDuration > 0 ? Math.Min(1, done + Time.Delta / fDuration) : 1;
            m_goTPose.Transform.LocalScale = new(float.Lerp(from, fDestScale, done));
        }
    }

    /// <summary>The body spins for that time at least, and then until it has come full circle.</summary>
    internal void OnUpdateRotUpDamage(float fMoveTime, float fAngleSpeed)
    {
        m_fAccumKnockDownRotAngle += Time.Delta * fAngleSpeed;
        if (m_fAccumKnockDownRotTime > fMoveTime && Math.Abs(m_fAccumKnockDownRotAngle) > 360)
        {
            TurnBody(0);
            return;
        }
        m_fAccumKnockDownRotAngle %= 360;
        m_fAccumKnockDownRotTime += Time.Delta;
        TurnBody(-m_fAccumKnockDownRotAngle);
    }

    internal void TurnBody(float degrees)
    {
        if (m_goTPose)
            m_goTPose.Transform.LocalRotation = degrees == 0 ? Quaternion.Identity : Angles.Yaw(degrees);
    }
}
