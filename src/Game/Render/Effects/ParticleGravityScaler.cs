using Engine.Graphics.Particles;

namespace Game.Render;

/// <summary>
/// Beside a <see cref="ParticleScalerOff"/> at the top of an effect: its particles keep their size, but fall further in
/// a larger one.
/// </summary>
public sealed class ParticleGravityScaler : BaseParticleScaler
{
    readonly List<(ParticleSystem System, float Gravity)> systems = [];

    protected override void Gather(float undo)
    {
        foreach (var system in GameObject.GetAllBelow<ParticleSystem>(inactive: true))
            if (!system.Follows) // the ways of the others grow with their object already
                systems.Add((system, system.Gravity * undo));
    }

    protected override void Apply(float scale)
    {
        foreach (var (system, gravity) in systems)
            system.Gravity = gravity * scale;
    }
}
