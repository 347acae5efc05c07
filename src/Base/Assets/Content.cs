using System.Collections.Concurrent;

namespace Base;

/// <summary>
/// Assets by path (without ending) and kind. Each is read once and shared. A missing or broken one answers none and
/// writes one line to the log; who shows it shows a plain stand-in.
/// </summary>
public static class Content
{
    static readonly Dictionary<Type, List<AssetKind>> kinds = [];
    static readonly Dictionary<(Type, string), AssetLoad> loads = [];
    static readonly Dictionary<Type, Func<object>> standIns = [];
    static readonly ConcurrentDictionary<(Type, string), bool> existing = []; // a fight asks at each shot
    static volatile string[] folders = []; // replaced, never changed: other threads read it

    static Content()
    {
        Register<string>(".txt", file => { var text = file.ReadText(); return () => text; });
        Register<string>(".json", file => { var text = file.ReadText(); return () => text; });
        Register<byte[]>(".bytes", file => { var bytes = file.ReadBytes(); return () => bytes; });
    }

    /// <summary>There are other folders, so what was learned from files may no longer hold.</summary>
    internal static event Action? FoldersChanged;

    /// <summary>While this is set, <see cref="ReleaseUnused"/> releases nothing.</summary>
    internal static bool KeepsAll { get; set; }

    /// <summary>Where compiled content stands; later folders are asked when the earlier ones lack a file.</summary>
    public static IReadOnlyList<string> Folders => folders;

    /// <summary>Replaces the folders and forgets all that was read.</summary>
    public static void Open(params ReadOnlySpan<string> roots)
    {
        folders = Array.ConvertAll(roots.ToArray(), FolderAt);
        loads.Clear();
        existing.Clear();
        FoldersChanged?.Invoke();
    }

    /// <summary>
    /// Asks one more folder, before all others, until it is taken away again. Assets that it brings anew are read anew;
    /// who holds an old one keeps it.
    /// </summary>
    public static void Mount(string root)
    {
        var folder = FolderAt(root);
        if (folders.Contains(folder))
            return;
        folders = [folder, .. folders];
        ForgetThoseIn(folder);
    }

    public static void Unmount(string root)
    {
        var folder = FolderAt(root);
        if (!folders.Contains(folder))
            return;
        folders = [.. folders.Where(f => f != folder)];
        ForgetThoseIn(folder);
    }

    static string FolderAt(string path) => Path.TrimEndingDirectorySeparator(Path.GetFullPath(path));

    static void ForgetThoseIn(string folder)
    {
        foreach (var (kind, path) in loads.Keys)
            if (kinds[kind].Exists(way => File.Exists(Path.Combine(folder, path + way.Ending))))
                loads.Remove((kind, path));
        existing.Clear();
        FoldersChanged?.Invoke();
    }

    /// <summary>The names, with their endings, that the file of an asset may have.</summary>
    public static IEnumerable<string> FileNames<T>(string path) where T : class =>
        kinds[typeof(T)].Select(way => path + way.Ending);

    /// <summary>
    /// Teaches a kind of asset. <paramref name="read"/> runs on any thread and does the slow part; what it answers runs
    /// on the main thread and ends with the asset. Object trees that name a missing one get what
    /// <paramref name="standIn"/> makes, or none.
    /// </summary>
    public static void Register<T>(string ending, Func<AssetFile, Func<T>> read, Func<T>? standIn = null)
        where T : class
    {
        if (!kinds.TryGetValue(typeof(T), out var ways))
            kinds[typeof(T)] = ways = [];
        ways.RemoveAll(w => w.Ending == ending);
        ways.Add(new(ending, file => new(read(file))));
        if (standIn != null)
            standIns[typeof(T)] = standIn;
    }

    /// <summary>Teaches a kind of asset whose files need others, or are read in several ways.</summary>
    internal static void Register(Type kind, Func<object>? standIn, params AssetKind[] ways)
    {
        kinds[kind] = [.. ways];
        if (standIn != null)
            standIns[kind] = standIn;
    }

    internal static object? StandIn(Type kind) => standIns.GetValueOrDefault(kind)?.Invoke();

    public static bool IsKind(Type type) => kinds.ContainsKey(type);

    /// <summary>
    /// Whether there is such an asset. The disk is asked once, and again only when there are other folders.
    /// </summary>
    public static bool Exists<T>(string path) where T : class =>
        existing.GetOrAdd((typeof(T), path), static asset => Find(asset.Item1, asset.Item2) != null);

    /// <summary>Whether there is an asset of any kind.</summary>
    internal static bool Exists(string path) => kinds.Keys.Any(kind => Find(kind, path) != null);

    /// <summary>The asset, read now if need be.</summary>
    public static T? Load<T>(string path) where T : class => (T?)Load(typeof(T), path);

    public static object? Load(Type kind, string path)
    {
        var load = Get(kind, path, out _);
        if (!load.IsDone)
            load.Run();
        return load.Asset;
    }

    /// <summary>The asset in a later frame, read on other threads together with all that it needs.</summary>
    public static AssetRequest<T> Request<T>(string path) where T : class => new(Begin(typeof(T), path));

    /// <summary>How many assets are in memory, or on their way there.</summary>
    public static int Count => loads.Count;

    /// <summary>All of a kind that are there now.</summary>
    internal static IEnumerable<T> Loaded<T>() where T : class => loads.Values.Select(load => load.Peek).OfType<T>();

    /// <summary>
    /// Forgets every asset that nothing refers to any more. Runs beside the game and takes a few frames.
    /// </summary>
    public static Request ReleaseUnused() => new AssetSweep(loads);

    internal static AssetLoad Begin(Type kind, string path)
    {
        var load = Get(kind, path, out var isNew);
        if (isNew)
            load.Begin();
        return load;
    }

    static AssetLoad Get(Type kind, string path, out bool isNew)
    {
        isNew = !loads.TryGetValue((kind, path), out var load) || !load.WakeUp();
        if (isNew)
            loads[(kind, path)] = load = new(kind, path);
        return load!;
    }

    /// <summary>The paths of all assets of a kind, or of those below a folder.</summary>
    internal static IEnumerable<string> NamesOf(Type kind, string below = "") =>
        from folder in folders
        let part = Path.Combine(folder, below)
        where Directory.Exists(part)
        from file in Directory.EnumerateFiles(part, "*", SearchOption.AllDirectories)
        let name = Path.GetRelativePath(folder, file)
        from way in kinds[kind]
        where name.EndsWith(way.Ending, StringComparison.Ordinal)
        select name[..^way.Ending.Length];

    /// <summary>The file of an asset, or null.</summary>
    internal static AssetFile? Find(Type kind, string path)
    {
        if (!kinds.TryGetValue(kind, out var ways))
            throw new ArgumentException($"{kind.Name} is no kind of asset");
        foreach (var way in ways)
            if (FindFile(path + way.Ending) is { } full)
                return new(path, full);
        return null;
    }

    internal static AssetKind KindOf(Type kind, AssetFile file) =>
        kinds[kind].Find(way => file.FullPath.EndsWith(way.Ending, StringComparison.Ordinal))!;

    /// <summary>The full path of a content file given with its ending, or null.</summary>
    public static string? FindFile(string name)
    {
        foreach (var folder in folders)
        {
            var full = Path.GetFullPath(Path.Combine(folder, name));
            if (full.StartsWith(folder + Path.DirectorySeparatorChar, StringComparison.Ordinal) && File.Exists(full))
                return full;
        }
        return null;
    }
}
