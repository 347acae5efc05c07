using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Engine.Graphics.Particles;

namespace Game.Render;

/// <summary>
/// Fits the size of an effect's particles and trails to the effect's own; what they were made with stays known, so that an
/// effect can be used at any size again and again. An object with <see cref="ParticleScalerOff"/> keeps its own.
/// </summary>
public sealed class ParticleScaler : Component
{
    readonly List<(ParticleSystem System, Between Size, Vector3 Force)> systems = [];
    readonly List<(TrailRenderer Trail, float Width, float EndWidth)> trails = [];

    public float particleScale { get; private set; } = 1;

    void Gather()
    {
        foreach (var system in GameObject.GetAllBelow<ParticleSystem>(inactive: true))
            if (system.Get<ParticleScalerOff>() is null)
                systems.Add((system, system.Size, system.Force));
        foreach (var trail in GameObject.GetAllBelow<TrailRenderer>(inactive: true))
            if (trail.Get<ParticleScalerOff>() is null)
                trails.Add((trail, trail.Width, trail.EndWidth));
    }

    /// <param name="scale">1 for what it was made with; 0 and less change nothing.</param>
    public void ReSetParticleScale(float scale)
    {
        if (scale <= 0 || scale == particleScale)
            return;
        if (systems.Count + trails.Count == 0)
            Gather();
        particleScale = scale;
        foreach (var (system, size, force) in systems)
            if (system)
                (system.Size, system.Force) = (size * scale, force * scale);
        foreach (var (trail, width, end) in trails)
            if (trail)
                (trail.Width, trail.EndWidth) = (width * scale, end * scale);
    }
}
