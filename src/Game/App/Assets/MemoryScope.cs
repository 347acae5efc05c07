using Engine.Assets;

namespace Game.App;

/// <summary>
/// Keeps what a scene has asked for until the next one is there, even if nothing uses it yet. Of the old scene's assets
/// those stay that the new one has asked for, too.
/// </summary>
public static class MemoryScope
{
    static HashSet<object>? previous;
    static HashSet<object> current = [];

    internal static void Keep(object? asset)
    {
        if (asset != null)
            current.Add(asset);
    }

    /// <summary>The next scene begins to load.</summary>
    public static void BeginNextScope() => (previous, current) = (current, []);

    /// <summary>The next scene is there. The request ends when the rest of the old one's assets is gone.</summary>
    public static Engine.Core.Request EndPrevScope()
    {
        foreach (var pool in previous?.OfType<ObjectPool>() ?? [])
            if (pool && !current.Contains(pool))
                ObjectPoolManager.DestroyPool(pool.Name);
        previous = null;
        return Content.ReleaseUnused();
    }
}
