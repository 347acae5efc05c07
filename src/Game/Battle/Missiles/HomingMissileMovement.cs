using System.Numerics;
using Engine.Core;
using Rules.Fight;

namespace Game.Battle;

/// <summary>Turns from the way that it set out in to the way to its goal. After some seconds it gives up.</summary>
public abstract class HomingMissileMovement : MissileMovement
{
    /// <summary>How far it has turned, from 0 to 1.</summary>
    protected float m_fRate;

    /// <summary>Seconds for which it steers.</summary>
    protected float m_fChaseTime = 3.5f;

    protected bool IsChasing => m_fAccumLifeTime < m_fChaseTime;

    protected BaseLifeObject? Prey => ActorOf(MissileTargetObject) is { } actor && !actor.IsDying() ? actor : null;

    protected override bool NeedsSpeed => false;

    public override void LaunchMissile(uint uiUnitCode, BasicMissileInfo cBasicMissileInfo)
    {
        base.LaunchMissile(uiUnitCode, cBasicMissileInfo);
        m_fLifeTime = 8.5f;
    }

    protected sealed override void Fly()
    {
        if (IsSpent)
            RunOut();
        else
            Home(Spend());
    }

    protected abstract void Home(float seconds);

    protected virtual void RunOut() => RemoveMissile();

    /// <summary>
    /// True if it has arrived. Once it heads straight for its goal it doesn't shoot past, however long the frame.
    /// </summary>
    protected bool Steer(Vector3 goal, float seconds)
    {
        var toGoal = goal - Transform.Position;
        var step = m_fHSpeed * seconds;
        var arrives = m_fRate == 1 && toGoal.Length() <= step;
        Advance(Vector3.Lerp(m_v3Movedir, toGoal.Unit(), m_fRate).Unit(), arrives ? toGoal.Length() : step);
        return arrives;
    }

    protected void Coast(float seconds) => Advance(Transform.Forward.Flat(), m_fHSpeed * seconds);

    protected void StrikeIfTouching()
    {
        if (Touches(MissileTargetObject, out var point))
            ExplosionMissile(point);
    }

    public override void ExplosionMissile(Vector3 v3Pos)
    {
        base.ExplosionMissile(v3Pos);
        CheckMissileTerms(true);
    }
}

/// <summary>Follows its target, and strikes nobody else.</summary>
public class GuidedMissileMovement : HomingMissileMovement
{
    protected override void Home(float seconds)
    {
        var prey = Prey;
        if (prey && IsChasing)
        {
            m_fRate = Math.Min(m_fRate + Time.Delta * 0.85f, 1);
            Steer(MiddleOf(prey), seconds);
        }
        else
        {
            Coast(seconds);
        }
        if (prey)
            StrikeIfTouching();
    }
}

/// <summary>Follows its target for its row's time, and hits all round it when it gets there or that is over.</summary>
public sealed class GuidedAreaMissileMovement : GuidedMissileMovement
{
    public override void LaunchMissile(uint uiUnitCode, BasicMissileInfo cBasicMissileInfo)
    {
        base.LaunchMissile(uiUnitCode, cBasicMissileInfo);
        m_fChaseTime = m_fLifeTime = cBasicMissileInfo.fProjectileTime;
    }

    protected override void RunOut() => ExplosionMissile(Transform.Position);

    public override void ExplosionMissile(Vector3 v3Pos)
    {
        ExplosionMissileRes(v3Pos);
        HitAround(v3Pos);
        RemoveMissile();
    }
}

/// <summary>Drifts out behind its owner, nearly stops, and then darts at its target.</summary>
public class TraceSoulMissileMovement : HomingMissileMovement
{
    public override void LaunchMissile(uint uiUnitCode, BasicMissileInfo cBasicMissileInfo)
    {
        base.LaunchMissile(uiUnitCode, cBasicMissileInfo);
        m_fHSpeed = 25;
        m_v3Movedir = cBasicMissileInfo.v3Forward;
        MoveTo(m_v3BombStartPos, m_v3Movedir);
    }

    protected override void Home(float seconds)
    {
        if (IsChasing)
            Gather();
        if (IsChasing && Prey is { } prey)
        {
            Steer(MiddleOf(prey), seconds);
            StrikeIfTouching();
        }
        else
        {
            Coast(seconds);
        }
    }

    /// <summary>It loses speed while it turns, by a share in each sixtieth of a second, and gains it from then on.</summary>
    protected void Gather()
    {
        m_fRate = Math.Min(m_fRate + Time.Delta * 1.25f, 1);
        m_fHSpeed = m_fRate < 1
            ? m_fHSpeed * MathF.Pow(1 - 0.7f * m_fRate, Time.Delta * 60)
            : m_fHSpeed + Time.Delta * 220;
    }
}

/// <summary>
/// Drifts out and darts like a <see cref="TraceSoulMissileMovement"/>, but at a place that is marked on the ground,
/// where it hits all round.
/// </summary>
public sealed class TraceSoulDecalMissileMovement : TraceSoulMissileMovement
{
    public override void LaunchMissile(uint uiUnitCode, BasicMissileInfo cBasicMissileInfo)
    {
        base.LaunchMissile(uiUnitCode, cBasicMissileInfo);
        ExplosionDecalMissileRes(m_v3BombDestPos, m_fDecalTime);
    }

    protected override void Home(float seconds)
    {
        if (!IsChasing)
            return;
        Gather();
        if (Steer(m_v3BombDestPos, seconds))
            ExplosionMissile(m_v3BombDestPos);
    }

    public override void ExplosionMissile(Vector3 v3Pos)
    {
        ExplosionMissileRes(v3Pos);
        RemoveMissile();
        HitAround(v3Pos);
    }
}
