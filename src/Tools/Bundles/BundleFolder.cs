using System.Text.Json;
using Game.App;

namespace Tools.Bundles;

/// <summary>
/// A folder that becomes bundles: each folder in it is one, with files by their paths in the content, and Bundles.json
/// tells which of them the game can't begin without and which need others.
/// </summary>
static class BundleFolder
{
    public const string Plan = "Bundles.json";

    sealed record Wanted(bool IsPreDownload, string[]? Dependencies);

    sealed record Everything(int Revision, Dictionary<string, Wanted> Bundles);

    /// <param name="files">By their paths in the folder.</param>
    public static IReadOnlyDictionary<string, byte[]> Pack(IReadOnlyDictionary<string, byte[]> files)
    {
        if (!files.TryGetValue(Plan, out var json))
            throw new UsageException($"the folder lacks {Plan}");
        Everything plan;
        try
        {
            plan = JsonSerializer.Deserialize<Everything>(json, JsonSerializerOptions.Web)!;
        }
        catch (JsonException e)
        {
            throw new Place(Plan, (int)(e.LineNumber ?? 0) + 1).Error(e.Message);
        }
        var writer = new BundleWriter(plan.Revision);
        foreach (var (name, bundle) in plan.Bundles)
            writer.Add(name, files.Where(f => f.Key.StartsWith(name + "/")).ToDictionary(f => f.Key[(name.Length + 1)..], f => f.Value),
                bundle.IsPreDownload, bundle.Dependencies ?? []);
        return writer.Finish();
    }
}
