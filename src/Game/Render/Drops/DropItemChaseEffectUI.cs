using System.Numerics;
using Engine.Core;

namespace Game.Render;

/// <summary>Flies from one thing on a screen to another each time it is switched on.</summary>
public sealed class DropItemChaseEffectUI : Component
{
    public GameObject m_goStartTarget = null!, m_goDestTarget = null!;

    /// <summary>What is seen flying.</summary>
    public GameObject m_goRootAxeObject = null!;

    /// <summary>Shown where it arrives, if there is one.</summary>
    public GameObject? m_goExplosionObject;

    public Vector3 m_v3FaceDir = Vector3.UnitY;
    public float m_fSlerpMoveTime = 0.5f, m_fSlerpMoveSpeed = 6, m_fDelayMoveTime;

    ChaseFlight flight;
    float delay;
    bool m_bExplosion;

    protected override void OnEnable()
    {
        Transform.Position = m_goStartTarget.Transform.Position;
        (flight, delay, m_bExplosion) = (new(Transform.Position, m_v3FaceDir, m_fSlerpMoveTime, m_fSlerpMoveSpeed), m_fDelayMoveTime, false);
        m_goRootAxeObject.SetActive(true);
        if (m_goExplosionObject)
            m_goExplosionObject.SetActive(false);
    }

    protected override void OnFrame()
    {
        if (m_bExplosion || !m_goDestTarget || (delay -= Time.Delta) > 0)
            return;
        m_bExplosion = flight.Step(m_goDestTarget.Transform.Position, Time.Delta);
        Transform.Position = flight.Place;
        if (!m_bExplosion)
            return;
        m_goRootAxeObject.SetActive(false);
        if (!m_goExplosionObject)
            return;
        m_goExplosionObject.Transform.Position = flight.Place;
        m_goExplosionObject.SetActive(true);
    }
}
