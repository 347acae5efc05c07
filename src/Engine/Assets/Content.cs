using System.Diagnostics;
using Engine.Assets.Templates;
using Engine.Core;

namespace Engine.Assets;

/// <summary>
/// Assets by path (without ending) and kind. Each is read once and shared. A missing or broken one answers none and
/// writes one line to the log; who shows it shows a plain stand-in.
/// </summary>
public static class Content
{
    sealed class Entry
    {
        public object? Asset;
        public WeakReference? Resting;
        public string? Error;
    }

    // One way to read a kind: its ending, and a reader that runs on any thread and answers what is left for the main one.
    sealed record Kind(string Ending, Func<AssetFile, Func<object>> Read);

    static readonly Dictionary<Type, List<Kind>> kinds = [];
    static readonly Dictionary<(Type, string), Entry> entries = [];
    static readonly Dictionary<(Type, string), Request> underway = [];
    static readonly List<string> folders = [];

    static Content()
    {
        Register<string>(".txt", file => { var text = file.ReadText(); return () => text; });
        Register<string>(".json", file => { var text = file.ReadText(); return () => text; });
        Register<byte[]>(".bytes", file => { var bytes = file.ReadBytes(); return () => bytes; });
        Register<GameObject>(".xml", TemplateFile.Read);
    }

    /// <summary>Where compiled content stands; later folders are asked when the earlier ones lack a file.</summary>
    public static IReadOnlyList<string> Folders => folders;

    /// <summary>Replaces the folders and forgets all that was read.</summary>
    public static void Open(params ReadOnlySpan<string> roots)
    {
        folders.Clear();
        foreach (var root in roots)
            folders.Add(Path.GetFullPath(root));
        entries.Clear();
        TemplateFile.Forget();
    }

    /// <summary>
    /// Teaches a kind of asset. <paramref name="read"/> runs on any thread and does the slow part; what it answers runs on
    /// the main thread and ends with the asset.
    /// </summary>
    public static void Register<T>(string ending, Func<AssetFile, Func<T>> read) where T : class
    {
        if (!kinds.TryGetValue(typeof(T), out var ways))
            kinds[typeof(T)] = ways = [];
        ways.RemoveAll(w => w.Ending == ending);
        ways.Add(new(ending, file => read(file)));
    }

    public static bool Exists<T>(string path) where T : class => Find(typeof(T), path) != null;

    /// <summary>The asset, read now if need be.</summary>
    public static T? Load<T>(string path) where T : class => (T?)Load(typeof(T), path);

    public static object? Load(Type type, string path)
    {
        if (Kept(type, path) is { } entry)
            return entry.Asset;
        return Read(type, path)().Asset;
    }

    /// <summary>The asset in a later frame, read on another thread.</summary>
    public static AssetRequest<T> Request<T>(string path) where T : class
    {
        var key = (typeof(T), path);
        if (Kept(typeof(T), path) is { } entry)
        {
            var done = new AssetRequest<T>();
            done.End((T?)entry.Asset, entry.Error);
            return done;
        }
        if (underway.TryGetValue(key, out var same))
            return (AssetRequest<T>)same;
        var request = new AssetRequest<T>();
        underway[key] = request;
        AssetQueue.Add(() =>
        {
            var finish = Read(typeof(T), path);
            return () =>
            {
                underway.Remove(key);
                var made = Kept(typeof(T), path) ?? finish();
                request.End((T?)made.Asset, made.Error);
            };
        });
        return request;
    }

    /// <summary>
    /// Forgets every asset that nothing refers to any more. It runs beside the game and takes a few frames.
    /// </summary>
    public static Request ReleaseUnused() => new Sweep();

    /// <summary>The file of an asset, or null.</summary>
    public static AssetFile? Find(Type type, string path)
    {
        if (!kinds.TryGetValue(type, out var ways))
            throw new ArgumentException($"{type.Name} is no kind of asset");
        foreach (var way in ways)
            if (FindFile(path + way.Ending) is { } full)
                return new(path, full);
        return null;
    }

    public static bool IsKind(Type type) => kinds.ContainsKey(type);

    /// <summary>The full path of a content file given with its ending, or null.</summary>
    internal static string? FindFile(string name)
    {
        foreach (var folder in folders)
        {
            var full = Path.GetFullPath(Path.Combine(folder, name));
            if (full.StartsWith(folder + Path.DirectorySeparatorChar, StringComparison.Ordinal) && File.Exists(full))
                return full;
        }
        return null;
    }

    static Entry? Kept(Type type, string path)
    {
        if (!entries.TryGetValue((type, path), out var entry))
            return null;
        if (entry.Resting?.Target is { } found)
            entry.Asset = found;
        if (entry.Asset is EngineObject { IsDestroyed: true } || (entry.Asset == null && entry.Error == null))
        {
            entries.Remove((type, path));
            return null;
        }
        entry.Resting = null;
        return entry;
    }

    /// <summary>Does the part of the work that any thread can do, and answers the rest.</summary>
    static Func<Entry> Read(Type type, string path)
    {
        Func<object>? finish = null;
        string? error = null;
        try
        {
            if (Find(type, path) is { } file)
                finish = kinds[type].First(w => file.FullPath.EndsWith(w.Ending, StringComparison.Ordinal)).Read(file);
            else
                error = $"there is no {type.Name} {path}";
        }
        catch (Exception e)
        {
            error = e.Message;
        }
        return () =>
        {
            var entry = new Entry();
            try
            {
                entry.Asset = finish?.Invoke();
            }
            catch (Exception e)
            {
                error = e.Message;
            }
            if (entry.Asset is Asset asset)
                (asset.Path, asset.Name) = (path, Path.GetFileName(path));
            if ((entry.Error = error) != null)
                Log.Error(error!);
            return entries[(type, path)] = entry;
        };
    }

    // The cache holds the assets weakly while the garbage collector runs; those that are still there afterwards are in use.
    sealed class Sweep : Request
    {
        static readonly TimeSpan Patience = TimeSpan.FromSeconds(2);

        public Sweep()
        {
            foreach (var entry in entries.Values)
                if (entry.Asset != null)
                    (entry.Resting, entry.Asset) = (new(entry.Asset), null);
            AssetQueue.Add(() =>
            {
                Collect();
                return End;
            });
        }

        static void Collect()
        {
            var before = LastFull();
            var start = Stopwatch.GetTimestamp();
            GC.Collect(2, GCCollectionMode.Forced, blocking: false);
            while (LastFull() == before)
            {
                if (Stopwatch.GetElapsedTime(start) > Patience)
                {
                    GC.Collect();
                    return;
                }
                Thread.Sleep(5);
            }

            // The runtime decides which of the two kinds it does.
            static long LastFull() =>
                Math.Max(GC.GetGCMemoryInfo(GCKind.Background).Index, GC.GetGCMemoryInfo(GCKind.FullBlocking).Index);
        }

        void End()
        {
            foreach (var (key, entry) in entries.ToArray())
            {
                if (entry.Resting == null)
                    continue;
                entry.Asset = entry.Resting.Target;
                entry.Resting = null;
                if (entry.Asset == null && entry.Error == null)
                    entries.Remove(key);
            }
            Finish();
        }
    }
}
