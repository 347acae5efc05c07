using System.Text.Json;
using Engine.Assets;

namespace Game.App;

/// <summary>All bundles of a download folder: their hashes, and the others that each of them needs.</summary>
public sealed record BundleManifest(Dictionary<string, BundleManifest.Entry> bundles)
{
    public const string FILE_NAME = "Manifest.json";

    public sealed record Entry(string hash, string[] dependencies);

    /// <summary>Reads a manifest. Throws <see cref="InvalidDataException"/> when something in it can't be.</summary>
    public static BundleManifest Read(byte[] json)
    {
        BundleManifest? manifest;
        try
        {
            manifest = JsonSerializer.Deserialize<BundleManifest>(json);
        }
        catch (JsonException e)
        {
            throw new InvalidDataException(e.Message);
        }
        if (manifest?.bundles == null || manifest.bundles.Values.Any(b => b.hash == null || b.dependencies == null))
            throw new InvalidDataException("it lacks a part");
        foreach (var bundle in manifest.bundles.Values)
            if (!Bundle.IsHash(bundle.hash))
                throw new InvalidDataException($"{bundle.hash} is no hash");
        return manifest;
    }

    /// <exception cref="InvalidDataException">A bundle needs one that is not listed.</exception>
    public void CheckDependencies()
    {
        foreach (var (name, bundle) in bundles)
            if (Array.Find(bundle.dependencies, d => !bundles.ContainsKey(d)) is { } missing)
                throw new InvalidDataException($"SetDependencies of '{name}' is failed. '{missing}' is not exist");
    }

    /// <summary>What a bundle needs, directly or not, and at the end the bundle itself.</summary>
    public List<string> WithAllNeeded(string name)
    {
        var found = new List<string>();
        var seen = new HashSet<string>();
        Walk(name);
        return found;

        void Walk(string at)
        {
            if (!seen.Add(at))
                return;
            foreach (var needed in bundles[at].dependencies)
                Walk(needed);
            found.Add(at);
        }
    }
}
