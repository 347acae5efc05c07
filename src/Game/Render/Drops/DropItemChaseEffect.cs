using System.Numerics;
using Engine.Core;

namespace Game.Render;

/// <summary>A soul that flies to a hero, tells it, fades, and waits for its next use.</summary>
public sealed class DropItemChaseEffect : Component
{
    const float Fading = 0.8f, Smallest = 0.01f;

    GameObject? m_goDestTarget, m_goRetObject;
    ChaseFlight flight;
    float m_fDelayMoveTime;
    bool m_bExplosion;

    /// <summary>Whose it was.</summary>
    public uint MonsterID { get; set; }

    /// <param name="goRetObject">Is told when it arrives.</param>
    public void StartChase(GameObject goDestTarget, Vector3 v3StartDir, float fSlerpTime, float fSlerpSpeed, float fDelayTime = 0, GameObject? goRetObject = null)
    {
        (m_goDestTarget, m_goRetObject, m_fDelayMoveTime, m_bExplosion) = (goDestTarget, goRetObject, fDelayTime, false);
        flight = new(Transform.Position, v3StartDir, fSlerpTime, fSlerpSpeed);
    }

    /// <summary>Another hero has taken the place of the one to whom it flies.</summary>
    public void ReSetTargetObject(GameObject goDestTarget, GameObject goRetObject, GameObject goPreObject)
    {
        if (m_goRetObject == goPreObject)
            (m_goDestTarget, m_goRetObject) = (goDestTarget, goRetObject);
    }

    protected override void OnDisable() => m_goDestTarget = null;

    protected override void OnFrame()
    {
        if (!m_goDestTarget || (m_fDelayMoveTime -= Time.Delta) > 0)
            return;
        if (m_bExplosion)
        {
            Fade();
            return;
        }
        m_bExplosion = flight.Step(m_goDestTarget.Transform.Position, Time.Delta);
        Transform.Position = flight.Place;
        if (m_bExplosion && m_goRetObject && m_goRetObject.Get<IDropReceiver>() is { } receiver)
            receiver.DropItemExplosion(MonsterID);
    }

    void Fade()
    {
        Transform.Position = m_goDestTarget!.Transform.Position;
        var scaler = GameObject.GetOrAdd<ParticleScaler>();
        scaler.ReSetParticleScale(Math.Max(scaler.particleScale - Fading * Time.Delta, Smallest));
        if (scaler.particleScale > Smallest)
            return;
        m_goDestTarget = null;
        VezEffectManager.Instance.EndEffect(GameObject);
    }
}
