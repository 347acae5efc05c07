using System.Numerics;
using Engine.Graphics;
using Engine.Graphics.Particles;

namespace Game.Render;

/// <summary>
/// Fits the size of particles and trails, and the forces on them. An object with <see cref="ParticleScalerOff"/> keeps
/// its own.
/// </summary>
public sealed class ParticleScaler : BaseParticleScaler
{
    readonly List<(ParticleSystem System, Between Size, Vector3 Force)> systems = [];
    readonly List<(TrailRenderer Trail, float Width, float EndWidth)> trails = [];

    protected override void Gather(float undo)
    {
        foreach (var system in GameObject.GetAllBelow<ParticleSystem>(inactive: true))
            if (!system.Get<ParticleScalerOff>())
                systems.Add((system, system.Size * undo, system.Force * undo));
        foreach (var trail in GameObject.GetAllBelow<TrailRenderer>(inactive: true))
            if (!trail.Get<ParticleScalerOff>())
                trails.Add((trail, trail.Width * undo, trail.EndWidth * undo));
    }

    protected override void Apply(float scale)
    {
        foreach (var (system, size, force) in systems)
        {
            system.Size = size * scale;
            if (!system.Follows) // the ways of the others grow with their object already
                system.Force = force * scale;
        }
        foreach (var (trail, width, end) in trails)
        {
            trail.Width = width * scale;
            trail.EndWidth = end * scale;
        }
    }
}
