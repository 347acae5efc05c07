using System.Numerics;
using Engine.Core;

namespace Game.Render;

/// <summary>
/// A soul that flies to a hero, tells it, fades, and waits for its next use. Where its target is gone, it stays in the
/// air.
/// </summary>
public sealed class DropItemChaseEffect : Component
{
    const float Fading = 0.8f, Smallest = 0.01f;

    GameObject? m_goDestTarget, m_goRetObject;
    ChaseFlight flight;
    float m_fDelayMoveTime;
    bool m_bExplosion;

    /// <summary>The row of the monster whose soul it was.</summary>
    public uint MonsterID { get; set; }

    /// <summary>Lets the soul set out from where it is now.</summary>
    /// <param name="fSlerpTime">Seconds that it curves before it shoots home.</param>
    /// <param name="goRetObject">Is told when it arrives, if it is an <see cref="IDropReceiver"/>.</param>
    public void StartChase(GameObject goDestTarget, Vector3 v3StartDir, float fSlerpTime, float fSlerpSpeed,
        float fDelayTime = 0, GameObject? goRetObject = null)
    {
        m_goDestTarget = goDestTarget;
        m_goRetObject = goRetObject;
        m_fDelayMoveTime = fDelayTime;
        m_bExplosion = false;
        flight = new(Transform.Position, v3StartDir, fSlerpTime, fSlerpSpeed);
    }

    /// <summary>Turns it to the hero who has taken the place of the one to whom it flies.</summary>
    public void ReSetTargetObject(GameObject goDestTarget, GameObject goRetObject, GameObject goPreObject)
    {
        if (m_goRetObject == goPreObject)
        {
            m_goDestTarget = goDestTarget;
            m_goRetObject = goRetObject;
        }
    }

    // Its next use may be as an effect that doesn't fly.
    protected override void OnDisable()
    {
        m_goDestTarget = null;
        m_goRetObject = null;
        MonsterID = 0;
    }

    protected override void OnFrame()
    {
        if ((m_fDelayMoveTime -= Time.Delta) > 0 || !m_goDestTarget)
            return;
        var target = m_goDestTarget.Transform.Position;
        var hasFaded = flight.IsHoming && Fade();
        var arrives = !m_bExplosion && flight.Step(target, Time.Delta);
        m_bExplosion |= arrives;
        Transform.Position = m_bExplosion ? target : flight.Place;
        if (arrives && m_goRetObject && m_goRetObject.TryGet<IDropReceiver>(out var receiver))
            receiver.DropItemExplosion(MonsterID);
        if (m_bExplosion && hasFaded)
            VezEffectManager.Instance.EndEffect(GameObject);
    }

    /// <summary>True when nothing is left of its particles and its trail.</summary>
    bool Fade()
    {
        var scaler = GameObject.GetOrAdd<ParticleScaler>();
        scaler.ReSetParticleScale(Math.Max(scaler.particleScale - Fading * Time.Delta, Smallest));
        return scaler.particleScale == Smallest;
    }
}
