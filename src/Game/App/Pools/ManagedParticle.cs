using Engine.Core;
using Engine.Graphics.Particles;

namespace Game.App;

/// <summary>Particles that go back to their pool when the last of them has vanished.</summary>
public sealed class ManagedParticle : ManagedObject
{
    /// <summary>The particles go on at their own pace while the game is slow or pauses.</summary>
    public bool m_bUnscaledTime;

    List<ParticleSystem> particles = [];

    protected override void OnCreate() => particles = GameObject.GetAllBelow<ParticleSystem>(inactive: true);

    protected override void OnEnable() => particles.ForEach(p => p.Restart());

    protected override void OnFrame()
    {
        if (Pool != null && !particles.Exists(p => p.IsAlive))
            ObjectPoolManager.PushInstance(this);
        else if (m_bUnscaledTime)
            particles.ForEach(FollowRealTime);
    }

    public void SetUnscaledTime(bool bUnscaledTime)
    {
        if (m_bUnscaledTime && !bUnscaledTime)
            particles.ForEach(p => p.Pace = 1);
        m_bUnscaledTime = bUnscaledTime;
    }

    static void FollowRealTime(ParticleSystem particles)
    {
        particles.Pace = Time.Scale > 0 ? 1 / Time.Scale : 1;
        if (Time.Scale == 0)
            particles.Simulate(Time.UnscaledDelta);
    }
}
