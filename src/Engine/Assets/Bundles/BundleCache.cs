namespace Engine.Assets;

/// <summary>
/// Downloaded bundles on the disk, each unpacked in a folder that is named after its hash. What was damaged or left
/// unfinished counts as not there.
/// </summary>
public sealed class BundleCache(string folder)
{
    const string Unfinished = ".new";
    readonly HashSet<string> whole = [];

    /// <summary>
    /// Looks through everything that is stored, beside the game. Nothing is found before that has ended.
    /// </summary>
    public Request Check() => new DiskWork(() =>
    {
        lock (whole)
            whole.Clear();
        foreach (var stored in Directory.Exists(folder) ? Directory.GetDirectories(folder) : [])
        {
            if (Bundle.Hash(ReadAll(stored)) == Path.GetFileName(stored))
                lock (whole)
                    whole.Add(Path.GetFileName(stored));
            else
                Directory.Delete(stored, true);
        }
    });

    /// <summary>The folder with the bundle's files, or null.</summary>
    public string? Find(string hash)
    {
        lock (whole)
            return whole.Contains(hash) ? Path.Combine(folder, hash) : null;
    }

    /// <summary>Stores a downloaded archive. The request fails if it does not hold what the hash says.</summary>
    public Request Add(byte[] archive, string hash) => new DiskWork(() =>
    {
        var files = Bundle.Unpack(archive);
        if (Bundle.Hash(files) != hash)
            throw new InvalidDataException("the archive is damaged");
        var draft = Path.Combine(folder, hash + Unfinished);
        if (Directory.Exists(draft))
            Directory.Delete(draft, true);
        foreach (var (name, bytes) in files)
        {
            var full = Path.GetFullPath(Path.Combine(draft, name));
            if (!full.StartsWith(Path.GetFullPath(draft) + Path.DirectorySeparatorChar, StringComparison.Ordinal))
                throw new InvalidDataException($"the archive wants to write to {name}");
            Directory.CreateDirectory(Path.GetDirectoryName(full)!);
            File.WriteAllBytes(full, bytes);
        }
        Directory.CreateDirectory(draft);
        var place = Path.Combine(folder, hash);
        if (Find(hash) != null)
        {
            Directory.Delete(draft, true);
            return;
        }
        if (Directory.Exists(place))
            Directory.Delete(place, true); // left by a check that failed
        Directory.Move(draft, place);
        lock (whole)
            whole.Add(hash);
    });

    /// <summary>Removes every bundle but these.</summary>
    public void Keep(IReadOnlySet<string> hashes)
    {
        lock (whole)
            foreach (var hash in whole.Where(h => !hashes.Contains(h)).ToArray())
            {
                whole.Remove(hash);
                Directory.Delete(Path.Combine(folder, hash), true);
            }
    }

    static Dictionary<string, byte[]> ReadAll(string stored) =>
        Directory.EnumerateFiles(stored, "*", SearchOption.AllDirectories).ToDictionary(
            file => Path.GetRelativePath(stored, file).Replace(Path.DirectorySeparatorChar, '/'), File.ReadAllBytes);

    sealed class DiskWork : Work
    {
        public DiskWork(Action work) => Begin(work);
    }
}
