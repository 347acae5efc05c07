using Engine.Core;

namespace Engine.Graphics.Particles;

/// <summary>Lets all particle systems go on by a frame.</summary>
sealed class Particles : WorldService
{
    readonly List<ParticleSystem> all = [];

    public override Phase Phase => Phase.Animate;

    public override int Order => 10; // behind the clips that move them

    public void Add(ParticleSystem system)
    {
        system.PlaceAmongParticles = all.Count;
        all.Add(system);
    }

    /// <summary>Takes a system off the list, where the last one then stands in its place.</summary>
    public void Remove(ParticleSystem system)
    {
        var last = all[^1];
        all[system.PlaceAmongParticles] = last;
        last.PlaceAmongParticles = system.PlaceAmongParticles;
        all.RemoveAt(all.Count - 1);
    }

    protected override void Step()
    {
        for (var i = all.Count - 1; i >= 0; i--)
            all[i].Advance(Time.Delta);
    }
}
