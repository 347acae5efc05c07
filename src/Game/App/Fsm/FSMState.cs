namespace Game.App;

/// <summary>One state of an <see cref="FSMSystem"/>.</summary>
public abstract class FSMState
{
    /// <summary>
    /// The state becomes current. A transition calls this one or the one with a parameter, never both.
    /// </summary>
    public virtual void OnEnter() { }

    public virtual void OnEnter(object? oParam) { }

    /// <summary>Called after all other work of a frame: the place to decide on another state.</summary>
    public virtual void Reason() { }

    public virtual void OnUpdate() { }

    public virtual void OnFixedUpdate() { }

    public virtual void OnLateUpdate() { }

    public virtual void OnExit() { }

    /// <summary>Answers an input. False when the state has no answer to it.</summary>
    public virtual bool OnInput(object oInputType, object? oParam) => false;
}
