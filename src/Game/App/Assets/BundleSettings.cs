using System.Text.Json;

namespace Game.App;

/// <summary>Where the game's bundles come from, as its content says.</summary>
public sealed class BundleSettings
{
    const string File = "Tiskel.BundleSettings";
    static readonly JsonSerializerOptions options = new() { IncludeFields = true };

    /// <summary>The address of the bundles, below which stands a folder for each platform.</summary>
    public string downloadBaseUrl = "";

    /// <summary>How many bundles are fetched at a time.</summary>
    public int preDownloadCapacity = 1;

    /// <summary>The bundles came with the game, and no server is asked.</summary>
    public bool loadFromStreamingAssets;

    public static BundleSettings Load() =>
        Content.Exists<string>(File)
            ? JsonSerializer.Deserialize<BundleSettings>(Content.Load<string>(File)!, options)!
            : new();
}
