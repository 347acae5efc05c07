using Engine.Core;
using Engine.Graphics.Particles;

namespace Game.Render;

/// <summary>Shows one moment of the particles on and below its object.</summary>
public sealed class ParticlePause : Component
{
    /// <summary>Seconds from their beginning.</summary>
    public float fPauseTime = 1;

    protected override void OnStart() => Freeze();

    protected override void OnEnable() => Freeze();

    void Freeze()
    {
        foreach (var system in GameObject.GetAllBelow<ParticleSystem>())
        {
            system.Restart();
            system.Simulate(fPauseTime);
            system.Pause();
        }
    }
}
