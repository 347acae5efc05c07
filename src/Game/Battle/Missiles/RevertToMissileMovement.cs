using System.Numerics;
using Engine.Core;
using Rules.Fight;

namespace Game.Battle;

/// <summary>
/// Flies out, slows down, and comes back to the hand that threw it. It strikes all whom it touches, again and again.
/// </summary>
public class RevertToMissileMovement : MissileMovement
{
    /// <summary>Seconds until it turns.</summary>
    protected float turnsAt;

    /// <summary>How hard it is drawn back.</summary>
    protected float m_fCoeff;

    /// <summary>Seconds between its hits.</summary>
    protected float m_fExpGap = 0.2f;

    float m_fAccumExpGap = float.MaxValue;
    GameObject? m_goDummy;

    public override void LaunchMissile(uint uiUnitCode, BasicMissileInfo cBasicMissileInfo)
    {
        base.LaunchMissile(uiUnitCode, cBasicMissileInfo);
        m_goDummy = cBasicMissileInfo.goOwnerDummy;
        m_fCoeff = Math.Max(0, m_fHSpeed);
        turnsAt = m_fLifeTime / 2;
    }

    protected override void Fly()
    {
        if (MoveOn())
        {
            RemoveMissile();
            return;
        }
        if ((m_fAccumExpGap += Time.Delta) <= m_fExpGap)
            return;
        m_fAccumExpGap = 0;
        var hasHit = false;
        foreach (var body in m_listTargets)
            if (Touches(body, out var point))
            {
                ExplosionMissile(point);
                hasHit = true;
            }
        if (hasHit)
            CheckMissileTerms(true);
    }

    /// <summary>True when it is back, or has nobody to come back to. In the frame in which it turns, it stands.</summary>
    bool MoveOn()
    {
        var before = m_fAccumLifeTime;
        var dt = Time.Delta;
        var now = m_fAccumLifeTime += dt;
        if (now < turnsAt)
            Advance(m_v3Movedir, dt * (turnsAt - before + dt) * (1 + m_fCoeff));
        if (before < turnsAt || !m_goDummy)
            return now > turnsAt && !m_goDummy;
        var outwards = Transform.Position - m_goDummy.Transform.Position;
        var step = dt * (now - turnsAt) * (1 + m_fCoeff);
        MoveTo(Transform.Position - outwards.Unit() * Math.Min(step, outwards.Length()), outwards.Unit());
        return outwards.Length() <= step;
    }

    public override void ExplosionMissile(Vector3 v3Pos)
    {
        ExplosionMissileRes(v3Pos);
        HitTarget(v3Pos);
    }
}

/// <summary>Goes about 11 units whatever its row says, and brings back those whom it hits.</summary>
public sealed class RevertToGrabMissileMovement : RevertToMissileMovement
{
    protected override bool NeedsSpeed => false;

    public override void LaunchMissile(uint uiUnitCode, BasicMissileInfo cBasicMissileInfo)
    {
        base.LaunchMissile(uiUnitCode, cBasicMissileInfo);
        turnsAt = 0.6f;
        m_fCoeff = 60;
        m_fExpGap = 0.1f;
    }

    public override void ExplosionMissile(Vector3 v3Pos)
    {
        base.ExplosionMissile(v3Pos);
        Owner?.MissileGrabAttackTarget(m_cExpInfo with { goTarget = MissileTargetObject, goMissile = GameObject });
    }
}
