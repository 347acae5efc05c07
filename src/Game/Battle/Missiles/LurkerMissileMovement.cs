using System.Numerics;
using Engine.Core;
using Rules.Fight;

namespace Game.Battle;

/// <summary>Runs along the ground as far as its skill reaches, and bursts out of it again and again.</summary>
public sealed class LurkerMissileMovement : MissileMovement
{
    float m_fCurExpDelay, m_fExpPosY;

    public override void LaunchMissile(uint uiUnitCode, BasicMissileInfo cBasicMissileInfo)
    {
        base.LaunchMissile(uiUnitCode, cBasicMissileInfo);
        m_fCurExpDelay = Row.m_fFireArrayDelay;
        m_fExpPosY = MissileOwnerObject?.Transform.Position.Y ?? 0;
    }

    protected override void Fly()
    {
        if (Vector3.Distance(m_v3BombStartPos, Transform.Position) >= m_fSkillScope)
        {
            RemoveMissile();
        }
        else if (FlyStraight()
            && m_fAccumLifeTime > Row.m_fDecalResTime
            && (m_fCurExpDelay += Time.Delta) > Row.m_fFireArrayDelay)
        {
            m_fCurExpDelay = 0;
            ExplosionMissile(Transform.Position);
        }
    }

    public override void ExplosionMissile(Vector3 v3Pos)
    {
        v3Pos.Y = m_fExpPosY;
        ExplosionMissileRes(v3Pos)?.Transform.LookAt(v3Pos + Transform.Forward.Flat());
        HitAround(v3Pos);
    }
}
