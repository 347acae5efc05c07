namespace Game.App;

/// <summary>
/// Keeps what a scene has asked for until the next one is there, even if nothing uses it yet. Of the old scene's assets
/// those stay that the new one has asked for, too.
/// </summary>
public static class MemoryScope
{
    static readonly Stack<HashSet<object>> around = [];
    static HashSet<object>? previous;
    static HashSet<object> current = [];

    internal static void Keep(object? asset)
    {
        if (asset != null)
            current.Add(asset);
    }

    // ---- Within a scene

    /// <summary>
    /// What is asked for from now on is kept only until <see cref="EndScope"/>, unless the scene had it before.
    /// </summary>
    public static void BeginScope(string scopeName)
    {
        if (previous != null)
        {
            VezLogManager.Error("BeginScope('{0}') is failed. call EndPrevScope() first.", scopeName);
            return;
        }
        around.Push(current);
        current = [];
    }

    /// <summary>
    /// The request ends when the scope's assets are gone. A change of scenes ends all open scopes by itself.
    /// </summary>
    public static Request EndScope()
    {
        if (previous != null)
            VezLogManager.Error("EndScope() is failed. call EndPrevScope() first.");
        else if (around.TryPop(out var outer))
        {
            var ended = current;
            current = outer;
            DestroyPools(ended);
        }
        return Content.ReleaseUnused();
    }

    // ---- From one scene to the next

    /// <summary>Begins to keep for the next scene, which is about to load.</summary>
    public static void BeginNextScope()
    {
        previous ??= [];
        do
            previous.UnionWith(current);
        while (around.TryPop(out current!));
        current = [];
    }

    /// <summary>The next scene is there. The request ends when the rest of the old one's assets is gone.</summary>
    public static Request EndPrevScope()
    {
        DestroyPools(previous ?? []);
        previous = null;
        return Content.ReleaseUnused();
    }

    static void DestroyPools(HashSet<object> ended)
    {
        foreach (var pool in ended.OfType<ObjectPool>())
            if (pool && !current.Contains(pool) && !around.Any(scope => scope.Contains(pool)))
                ObjectPoolManager.DestroyPool(pool.Name);
    }
}
