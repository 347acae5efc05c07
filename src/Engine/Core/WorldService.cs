namespace Engine.Core;

/// <summary>
/// Places in a frame where services work, in this order. Components have their own steps between them.
/// </summary>
public enum Phase
{
    /// <summary>Before anything else: what went down or up holds for the whole frame.</summary>
    Input,
    /// <summary>In every physics step, after the components'.</summary>
    Physics,
    /// <summary>After physics, before OnFrame.</summary>
    Pointer,
    /// <summary>After OnFrame and routines, before OnLateFrame: agents, clips, tweens, particles.</summary>
    Animate,
    /// <summary>After everything else. Without a window there is nothing to do.</summary>
    Draw,
}

/// <summary>
/// Does the work of all components of a kind together. Made by <see cref="World.Service{T}"/> on first use.
/// </summary>
public abstract class WorldService
{
    public abstract Phase Phase { get; }

    /// <summary>Its place within the phase: services with a lower one go first.</summary>
    public virtual int Order => 0;

    protected abstract void Step();

    /// <summary>The world ends: give back what is not memory.</summary>
    protected virtual void OnEnd() { }

    internal void Run() => Step();

    internal void End() => OnEnd();
}
