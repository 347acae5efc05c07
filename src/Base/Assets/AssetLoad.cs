namespace Base;

/// <summary>One asset: being read, there, or known to be missing.</summary>
sealed class AssetLoad(Type kind, string path)
{
    readonly List<Action> waiting = [];
    readonly List<AssetLoad> needs = [];
    int open;
    bool isEnding;

    // While a sweep runs, all that is known of the asset.
    WeakReference? resting;

    public Type Kind => kind;
    public string Path => path;
    public bool IsDone { get; private set; }
    public object? Asset { get; private set; }
    public string? Error { get; private set; }

    public float Progress
    {
        get
        {
            if (IsDone)
                return 1;
            return needs.Count == 0 ? 0 : 0.1f + 0.8f * needs.Average(n => n.Progress);
        }
    }

    public void Then(Action next)
    {
        if (IsDone)
            next();
        else
            waiting.Add(next);
    }

    /// <summary>Reads the asset now, on this thread.</summary>
    public void Run()
    {
        if (isEnding)
            Log.Error($"{path} needs itself");
        else
            End(Read());
    }

    /// <summary>Reads on another thread, then what the asset needs, and ends in a later frame.</summary>
    public void Begin() => AssetQueue.Read(() =>
    {
        var read = Read();
        return () => ReadNeeds(read);
    });

    (AssetWork? Work, string? Error) Read()
    {
        try
        {
            return Content.Find(kind, path) is { } file
                ? (Content.KindOf(kind, file).Read(file), null)
                : (null, $"there is no {kind.Name} {path}");
        }
        catch (Exception e)
        {
            return (null, e.Message);
        }
    }

    void ReadNeeds((AssetWork? Work, string? Error) read)
    {
        if (read.Work != null && !IsDone)
            foreach (var (needed, at) in read.Work.Needs())
                if (Content.Begin(needed, at) is var need && !need.WaitsFor(this))
                    needs.Add(need);
        open = 1 + needs.Count;
        foreach (var need in needs.ToArray())
            need.Then(NeedCame);
        NeedCame();

        void NeedCame()
        {
            if (--open == 0)
                AssetQueue.Finish(() => End(read));
        }
    }

    /// <summary>Whether this one can't end before the other. Two that need each other would wait for ever.</summary>
    bool WaitsFor(AssetLoad other) => this == other || needs.Exists(n => n.WaitsFor(other));

    void End((AssetWork? Work, string? Error) read)
    {
        if (IsDone)
            return; // somebody could not wait and has read it meanwhile
        isEnding = true;
        Error = read.Error;
        try
        {
            Asset = read.Work?.Finish();
        }
        catch (Exception e)
        {
            Error = e.Message;
        }
        isEnding = false;
        (Asset as IAsset)?.CameFrom(path);
        if (Error != null)
            Log.Error(Error);
        needs.Clear();
        IsDone = true;
        foreach (var next in waiting)
            next();
        waiting.Clear();
    }

    // ---- Sweeps

    /// <summary>Holds the asset so loosely that the garbage collector may take it.</summary>
    public void Rest()
    {
        if (Asset != null)
        {
            resting = new(Asset);
            Asset = null;
        }
    }

    /// <summary>The asset if it is still there, without taking hold of it.</summary>
    public object? Peek => Asset ?? resting?.Target;

    /// <summary>Takes hold of the asset again. False if it is gone or was destroyed, and must be read anew.</summary>
    public bool WakeUp()
    {
        if (resting != null)
        {
            Asset = resting.Target;
            resting = null;
        }
        return !IsDone || Error != null || Asset is not (null or IAsset { IsGone: true });
    }
}
