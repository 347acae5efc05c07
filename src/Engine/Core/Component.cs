using System.Collections;
using System.Diagnostics.CodeAnalysis;
using Engine.Space;

namespace Engine.Core;

/// <summary>
/// A piece of behaviour on a <see cref="GameObject"/>. Its life: OnCreate, OnEnable, OnStart, then the steps, and
/// OnDisable and OnDestroy at the end. Public fields are filled by content and copied; see
/// <see cref="ContentAttribute"/>.
/// </summary>
public abstract class Component : EngineObject
{
    internal readonly ComponentClass Class;

    // Places in the lists of the steps, -1 for none. See StepList.
    internal int FrameSlot = -1, PhysicsSlot = -1, LateSlot = -1;

    internal bool IsCreated, IsAwake, IsStarted, IsQueued;
    internal Routine? FirstRoutine;

    bool enabled = true;

    protected Component() => Class = ComponentClass.Of(GetType());

    public GameObject GameObject { get; internal set; } = null!;

    public Transform Transform => GameObject.Transform;

    /// <summary>The object's name.</summary>
    public sealed override string Name
    {
        get => GameObject.Name;
        set => GameObject.Name = value;
    }

    /// <summary>The component's own switch. Off, it gets no steps; its routines go on.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value || IsDestroyed)
                return;
            enabled = value;
            if (GameObject && GameObject.ActiveInHierarchy)
            {
                if (value)
                    Wake();
                else
                    Sleep();
            }
        }
    }

    /// <summary>Switched on, on an active object: it gets its steps.</summary>
    public bool IsActive => enabled && !IsDestroyed && GameObject.ActiveInHierarchy;

    /// <summary>
    /// Once, inside the call that makes the object, parents before children; on an inactive
    /// object, when it wakes first.
    /// </summary>
    protected virtual void OnCreate() { }

    /// <summary>Each time the component becomes active, the first time right after OnCreate.</summary>
    protected virtual void OnEnable() { }

    /// <summary>Once, before the first step of any kind, and never inside the creating call.</summary>
    protected virtual void OnStart() { }

    /// <summary>Every 0.02 s of game time: none to several in a frame.</summary>
    protected virtual void OnPhysicsStep() { }

    protected virtual void OnFrame() { }

    /// <summary>After routines and animation, before drawing.</summary>
    protected virtual void OnLateFrame() { }

    /// <summary>
    /// A trigger on this object met a body, or a body on this object a trigger. After a physics step.
    /// </summary>
    protected virtual void OnTriggerEnter(Collider other) { }

    /// <summary>A trigger and a body that had met parted, or the other one is gone or switched off.</summary>
    protected virtual void OnTriggerLeave(Collider other) { }

    protected virtual void OnDisable() { }

    protected virtual void OnDestroy() { }

    /// <summary>The window went away (true) or came back.</summary>
    protected virtual void OnPause(bool paused) { }

    /// <summary>The program ends. All objects are still there.</summary>
    protected virtual void OnQuit() { }

    /// <summary>
    /// Runs the first step at once and the others in later frames, until the routine or its object ends or the object
    /// is switched off.
    /// </summary>
    public Routine StartRoutine(IEnumerator steps) => World.Current.Routines.Start(this, steps);

    /// <summary>Ends all of this component's routines. One that is running now still finishes its step.</summary>
    public void StopRoutines()
    {
        while (FirstRoutine != null)
            FirstRoutine.Stop();
    }

    /// <summary>Calls something after so many seconds of game time, unless the routine is stopped before.</summary>
    public Routine After(float seconds, Action action)
    {
        return StartRoutine(Run());

        IEnumerator Run()
        {
            yield return Wait.Seconds(seconds);
            action();
        }
    }

    /// <inheritdoc cref="GameObject.Get{T}"/>
    public T? Get<T>() where T : class => GameObject.Get<T>();

    /// <inheritdoc cref="GameObject.TryGet{T}"/>
    public bool TryGet<T>([NotNullWhen(true)] out T? found) where T : class => GameObject.TryGet(out found);

    /// <inheritdoc cref="GameObject.GetBelow{T}(bool)"/>
    public T? GetBelow<T>(bool inactive = false) where T : class => GameObject.GetBelow<T>(inactive);

    /// <inheritdoc cref="GameObject.GetAbove{T}"/>
    public T? GetAbove<T>() where T : class => GameObject.GetAbove<T>();

    /// <summary>Creates and enables what is due, now that component and object are active.</summary>
    internal void Wake()
    {
        if (!IsCreated)
        {
            IsCreated = true;
            if (Class.HasCreate)
                Guard(static c => c.OnCreate());
        }
        if (IsAwake || !IsActive)
            return;
        IsAwake = true;
        World.Current.Schedule(this);
        if (Class.HasEnable)
            Guard(static c => c.OnEnable());
    }

    internal void Sleep()
    {
        if (!IsAwake)
            return;
        IsAwake = false;
        World.Current.Unschedule(this);
        if (Class.HasDisable)
            Guard(static c => c.OnDisable());
    }

    internal override void Dismantle()
    {
        if (GameObject.Forget(this))
            End();
    }

    /// <summary>The last part of a component's life, when its object no longer lists it.</summary>
    internal void End()
    {
        if (IsDestroyed)
            return;
        Sleep();
        if (IsCreated && Class.HasDestroy)
            Guard(static c => c.OnDestroy());
        IsDestroyed = true;
        StopRoutines(); // those that OnDestroy has started, too
    }

    // Only this class may call the hooks, so that every override is plainly "protected".
    internal void RunStart() => Guard(static c => c.OnStart());
    internal void RunPhysicsStep() => OnPhysicsStep();
    internal void RunFrame() => OnFrame();
    internal void RunLateFrame() => OnLateFrame();
    internal void RunTriggerEnter(Collider other) => OnTriggerEnter(other);
    internal void RunTriggerLeave(Collider other) => OnTriggerLeave(other);
    internal void RunPause(bool paused) => Guard(paused ? static c => c.OnPause(true) : static c => c.OnPause(false));
    internal void RunQuit() => Guard(static c => c.OnQuit());

    /// <summary>Runs a hook; what it throws is logged with the object's place and goes no further.</summary>
    void Guard(Action<Component> hook)
    {
        try
        {
            hook(this);
        }
        catch (Exception e)
        {
            Report(e);
        }
    }

    internal void Report(Exception e) => Log.Exception(e, $"{GetType().Name} on {Transform.Path}");
}
