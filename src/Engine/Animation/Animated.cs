using Engine.Core;

namespace Engine.Animation;

/// <summary>What moves by itself once a frame, after the game's own steps: clips, states, tweens.</summary>
public abstract class Animated : Component
{
    internal int Place = -1;

    protected override void OnEnable() => World.Current.Service<Animator>().Add(this);

    protected override void OnDisable() => World.Current.Service<Animator>().Remove(this);

    /// <summary>Goes on by one frame.</summary>
    protected internal abstract void Advance();
}
