using System.Numerics;
using Engine.Core;

namespace Game.Battle;

/// <summary>
/// Is lobbed, and strikes each whom it touches on its way. It comes down at about seven tenths of the way to its
/// target.
/// </summary>
public sealed class N_ArcMissileMovement : N_MissileMovement
{
    const float m_fUpDownTime = 0.75f, Pull = 60;

    float m_fAccumUpDownMoveTime, m_fOwnerPosY;

    protected override bool NeedsSpeed => false;

    public override void LaunchMissile(uint uiUnitCode, BasicMissileInfo cBasicMissileInfo)
    {
        base.LaunchMissile(uiUnitCode, cBasicMissileInfo);
        m_fOwnerPosY = MissileOwnerObject?.Transform.Position.Y ?? 0;
        if (MissileTargetObject is { } target)
            m_fHSpeed = ((target.Transform.Position - m_v3BombStartPos) with { Y = 0 }).Length() * (m_fUpDownTime + 0.2f);
    }

    protected override void Fly()
    {
        Advance(m_v3Movedir, m_fHSpeed * Time.Delta);
        if (UpdatePositionUpDown())
        {
            ExplosionDecalMissileRes(Transform.Position, m_fDecalTime);
            RemoveMissile();
        }
        else if (TouchesAnybody(out var point))
        {
            Owner?.MissileNAttackTarget(MissileTargetObject, m_cExpInfo);
            RemoveTargetList(MissileTargetObject);
            ExplosionMissile(point);
            CheckMissileTerms(false);
        }
    }

    /// <summary>True once it has landed.</summary>
    bool UpdatePositionUpDown()
    {
        const float top = m_fUpDownTime / 2;
        var before = m_fAccumUpDownMoveTime;
        var dt = Time.Delta;
        var place = Transform.Position;
        if (before > m_fUpDownTime && place.Y <= m_fOwnerPosY)
            return true;
        var now = m_fAccumUpDownMoveTime += dt;
        float rise;
        if (now < top)
            rise = dt * (1 + Pull) * (top - before + dt);
        else if (before < top)
            rise = Pull * ((top - before) * (top - before) + (now - top) * (now - top));
        else
            rise = -dt * (1 + Pull) * (now - top);
        Transform.Position = place with { Y = Math.Max(place.Y + rise, m_fOwnerPosY) };
        return false;
    }

    public override void ExplosionMissile(Vector3 v3Pos) => ExplosionMissileRes(v3Pos);
}
