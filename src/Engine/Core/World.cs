namespace Engine.Core;

/// <summary>
/// All that lives, and the frame that keeps it going. It knows no window: <see cref="Step"/> runs one frame of any
/// length, so a test can play minutes in milliseconds. There is one world at a time.
/// </summary>
public sealed class World : IDisposable
{
    const int MostRounds = 20;
    static World? current;

    readonly List<GameObject> roots = [];
    readonly List<WorldService> services = [];
    readonly List<Component> starting = [];
    readonly List<(EngineObject Target, double Due)> doomed = [];
    readonly Stack<List<Component>> spare = [];
    readonly StepList<PhysicsStep> physicsSteps = new();
    readonly StepList<FrameStep> frameSteps = new();
    readonly StepList<LateStep> lateSteps = new();
    double physicsTime;

    /// <summary>Begins anew; the world before it is ended.</summary>
    public World()
    {
        current?.Dispose();
        current = this;
        Time.Reset();
        KeepsAssets = false;
        Scenes = new(this);
    }

    public static World Current => current ?? new();

    /// <summary>The objects at the top of the open scene and the persistent ones, in their order.</summary>
    public IReadOnlyList<GameObject> Roots => roots;

    public Scenes Scenes { get; }

    /// <summary>
    /// A frame waits for the assets that are being read, instead of showing a picture meanwhile. So a run without a
    /// window takes the same frames every time.
    /// </summary>
    public bool WaitsForAssets { get; set; } = true;

    /// <summary>Nothing that was loaded is ever released: for tests that change scenes by the hundred.</summary>
    public bool KeepsAssets { get => Content.KeepsAll; set => Content.KeepsAll = value; }

    internal Routines Routines { get; } = new();

    /// <summary>The world's one service of a class, made on first use.</summary>
    public T Service<T>() where T : WorldService, new()
    {
        foreach (var service in services)
            if (service is T found)
                return found;
        var made = new T();
        var at = 0;
        while (at < services.Count && (services[at].Phase, services[at].Order).CompareTo((made.Phase, made.Order)) <= 0)
            at++;
        services.Insert(at, made);
        return made;
    }

    /// <summary>Runs frames of equal length until so much real time has passed.</summary>
    public void Play(float seconds, float frame = 1 / 30f)
    {
        for (var count = (int)MathF.Round(seconds / frame); count > 0; count--)
            Step(frame);
    }

    /// <summary>Runs one frame.</summary>
    public void Step(float seconds)
    {
        Time.BeginFrame(seconds);
        AssetQueue.Step(WaitsForAssets);
        Scenes.Step();
        Run(Phase.Input);
        StartNew();
        RunPhysics();
        Run(Phase.Pointer);
        frameSteps.Run();
        Routines.Step();
        Run(Phase.Animate);
        lateSteps.Run();
        DestroyDoomed();
        Run(Phase.Draw);
        Routines.EndFrame();
    }

    /// <summary>
    /// Physics steps count from now, so that what begins here plays the same however long the way to it was.
    /// </summary>
    public void AlignPhysics() => physicsTime = 0;

    void RunPhysics()
    {
        var frameDelta = Time.Delta;
        physicsTime += frameDelta;
        const double slack = 1e-6;
        while (physicsTime >= Time.StepLength - slack && Time.Scale > 0)
        {
            physicsTime -= Time.StepLength;
            Time.BeginStep();
            physicsSteps.Run();
            Run(Phase.Physics);
        }
        Time.EndSteps(frameDelta);
    }

    void Run(Phase phase)
    {
        for (var i = 0; i < services.Count; i++)
        {
            var service = services[i];
            if (service.Phase != phase)
                continue;
            try
            {
                service.Run();
            }
            catch (Exception e)
            {
                Log.Exception(e, service.GetType().Name);
            }
            i = services.IndexOf(service); // its step may have brought others
        }
    }

    /// <summary>Whether somebody asked for the end; the window's loop then ends after this frame.</summary>
    public bool IsQuitting { get; private set; }

    public void Quit() => IsQuitting = true;

    /// <summary>Tells all components that the window went away or came back.</summary>
    public void Pause(bool paused) => TellAll(c => c.RunPause(paused));

    /// <summary>Ends the world: OnQuit to all, then everything is destroyed.</summary>
    public void Dispose()
    {
        if (current != this)
            return;
        TellAll(static c => c.RunQuit());
        Clear(persistent: true);
        foreach (var service in services)
            service.End();
        current = null;
    }

    /// <summary>Destroys the open scene, and what is persistent only if that is asked for.</summary>
    internal void Clear(bool persistent)
    {
        // What goes may still make others, so once is not enough.
        for (var round = 0; round < MostRounds; round++)
        {
            var going = roots.FindAll(r => persistent || !r.KeptAlive);
            if (going.Count == 0)
                return;
            foreach (var root in going)
                EngineObject.DestroyNow(root);
        }
        Log.Error($"{roots[^1].Name} comes back whenever it is destroyed; left as it is");
    }

    void TellAll(Action<Component> hook)
    {
        foreach (var root in roots.ToArray())
            foreach (var component in root.GetAllBelow<Component>(inactive: true))
                if (component.IsCreated && component)
                    hook(component);
    }

    // ---- The tops of the tree

    internal void AddRoot(GameObject root)
    {
        roots.Add(root);
        root.Transform.IsInScene = true;
    }

    internal void RemoveRoot(GameObject root)
    {
        roots.Remove(root);
        root.Transform.IsInScene = false;
    }

    internal int RootIndex(GameObject root) => roots.IndexOf(root);

    internal void MoveRoot(GameObject root, int index)
    {
        if (roots.Remove(root))
            roots.Insert(Math.Clamp(index, 0, roots.Count), root);
    }

    internal GameObject? FirstActive<T>(T wanted, Func<GameObject, T, bool> fits)
    {
        foreach (var root in roots)
            if (Search(root) is { } found)
                return found;
        return null;

        GameObject? Search(GameObject at)
        {
            if (!at.ActiveInHierarchy)
                return null;
            if (fits(at, wanted))
                return at;
            for (var i = 0; i < at.Transform.ChildCount; i++)
                if (Search(at.Transform.GetChild(i).GameObject) is { } found)
                    return found;
            return null;
        }
    }

    // ---- Steps of components

    internal void Schedule(Component component)
    {
        if (component.IsStarted)
        {
            AddSteps(component);
        }
        else if (component.Class.HasSteps && !component.IsQueued)
        {
            component.IsQueued = true;
            starting.Add(component);
        }
    }

    internal void Unschedule(Component component)
    {
        physicsSteps.Remove(component);
        frameSteps.Remove(component);
        lateSteps.Remove(component);
    }

    void StartNew()
    {
        // Those that one of these makes start in the same frame.
        for (var i = 0; i < starting.Count; i++)
        {
            var component = starting[i];
            component.IsQueued = false;
            if (!component.IsAwake || component.IsStarted)
                continue;
            component.IsStarted = true;
            if (component.Class.HasStart)
                component.RunStart();
            if (component.IsAwake)
                AddSteps(component);
        }
        starting.Clear();
    }

    void AddSteps(Component component)
    {
        if (component.Class.HasPhysicsStep)
            physicsSteps.Add(component);
        if (component.Class.HasFrame)
            frameSteps.Add(component);
        if (component.Class.HasLateFrame)
            lateSteps.Add(component);
    }

    // ---- Destruction

    internal void DestroyLater(EngineObject target, float delay) =>
        doomed.Add((target, delay > 0 ? Time.Now + delay : double.NegativeInfinity));

    void DestroyDoomed()
    {
        if (doomed.Count == 0)
            return;
        var kept = 0;
        for (var i = 0; i < doomed.Count; i++) // an end may bring others
        {
            var (target, due) = doomed[i];
            if (due <= Time.Now)
                EngineObject.DestroyNow(target);
            else
                doomed[kept++] = (target, due);
        }
        doomed.RemoveRange(kept, doomed.Count - kept);
    }

    // ---- Lists for walks over a tree, lent so that none is made in a frame

    internal List<Component> Borrow() => spare.TryPop(out var list) ? list : [];

    internal void GiveBack(List<Component> list)
    {
        list.Clear();
        spare.Push(list);
    }
}
