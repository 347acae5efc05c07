using System.Numerics;
using Engine.Core;

namespace Game.Battle;

/// <summary>
/// Springs out of the ground, stays a moment and sinks back; all the while it knocks back who stands there. It rises twice its
/// model's scale in z, and reaches as far as its scale in x.
/// </summary>
public sealed class N_TrapUpMissileMovement : N_MissileMovement
{
    const float m_fExpDelayTime = 0.5f, m_fTopPosDelayTime = 0.5f;

    bool m_bReturnMove;
    float m_fAccumExpDelayTime = m_fExpDelayTime - 0.1f, m_fAccumTopPosDelayTime;

    Vector3 Size => Model?.LocalScale ?? Vector3.One;

    public override void LaunchMissile(uint uiUnitCode, BasicMissileInfo cBasicMissileInfo)
    {
        base.LaunchMissile(uiUnitCode, cBasicMissileInfo);
        m_v3BombDestPos = m_v3BombStartPos + Vector3.UnitY * (Size.Z * 2);
        m_v3Movedir = Vector3.UnitY;
        MoveTo(m_v3BombStartPos, m_v3Movedir);
        if (m_fHSpeed > 0)
            return;
        ComplainOfSpeed();
        RemoveMissile();
    }

    protected override void Fly()
    {
        var step = m_fHSpeed * Time.Delta;
        if (Vector3.Distance(Transform.Position, m_v3BombDestPos) >= step)
        {
            Transform.Position += m_v3Movedir * (m_bReturnMove ? -step : step);
        }
        else
        {
            Transform.Position = m_v3BombDestPos;
            if (m_bReturnMove)
            {
                RemoveMissile();
                return;
            }
            if ((m_fAccumTopPosDelayTime += Time.Delta) > m_fTopPosDelayTime)
            {
                m_bReturnMove = true;
                m_v3BombDestPos = m_v3BombStartPos;
                m_fHSpeed = m_fHSpeed / 2;
            }
        }
        if ((m_fAccumExpDelayTime += Time.Delta) > m_fExpDelayTime)
            Strike();
    }

    void Strike()
    {
        foreach (var body in m_listTargets)
        {
            if (ActorOf(body) is not { Transform.Position: var feet } actor
                || actor.IsDying()
                || Vector3.Distance(feet, m_v3BombStartPos) >= actor.GetRange() + Size.X)
                continue;
            MissileTargetObject = body;
            ExplosionMissile(feet + Vector3.UnitY * actor.GetRange());
            m_fAccumExpDelayTime = 0;
        }
        if (m_fAccumExpDelayTime == 0)
            CheckMissileTerms(false);
    }

    public override void ExplosionMissile(Vector3 v3Pos)
    {
        ExplosionMissileRes(v3Pos);
        Owner?.MissileTrapNAttackTarget(MissileTargetObject);
    }
}
