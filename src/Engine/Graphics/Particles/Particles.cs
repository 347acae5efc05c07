using Engine.Core;

namespace Engine.Graphics.Particles;

/// <summary>Lets all particle systems go on by a frame.</summary>
sealed class Particles : WorldService
{
    public readonly List<ParticleSystem> All = [];

    public override Phase Phase => Phase.Animate;

    public override int Order => 10; // behind the clips that move them

    protected override void Step()
    {
        for (var i = All.Count - 1; i >= 0; i--)
            All[i].Advance(Time.Delta);
    }
}
