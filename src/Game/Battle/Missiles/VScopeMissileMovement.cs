using System.Numerics;
using Engine.Core;
using Rules.Fight;

namespace Game.Battle;

/// <summary>Marks a place, waits, falls on it and hits all round. A shower of them comes down round their owner.</summary>
public class VScopeMissileMovement : MissileMovement
{
    public override void LaunchMissile(uint uiUnitCode, BasicMissileInfo cBasicMissileInfo)
    {
        base.LaunchMissile(uiUnitCode, cBasicMissileInfo);
        if (!ExplosionDecalMissileRes(m_v3BombDestPos, m_fDecalTime + m_fLifeTime))
            m_fDecalTime = 0.001f;
    }

    protected override void Fly()
    {
        if (m_fDecalTime > 0)
        {
            m_fDecalTime -= Time.Delta;
        }
        else if (!IsSpent)
        {
            FlyStraight();
        }
        else
        {
            HitAround(Transform.Position);
            ExplosionMissile(Transform.Position);
        }
    }

    public override void ExplosionMissile(Vector3 v3Pos)
    {
        var way = m_v3Movedir.Flat();
        if (ExplosionMissileRes(v3Pos) is { } effect && way != default)
            effect.Transform.Rotation = Angles.Towards(way);
        RemoveMissile();
    }
}

/// <summary>A <see cref="VScopeMissileMovement"/> whose shower comes down round the target.</summary>
public sealed class VScopeTargetMissileMovement : VScopeMissileMovement;
