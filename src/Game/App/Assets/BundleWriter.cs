using System.Text;
using System.Text.Json;
using Engine.Assets;

namespace Game.App;

/// <summary>Makes the files of a download folder, as <see cref="BundleManager"/> reads them.</summary>
public sealed class BundleWriter(int revision)
{
    readonly Dictionary<string, BundleManifest.Entry> manifest = [];
    readonly Dictionary<string, BundleInfo> infos = [];
    readonly Dictionary<string, AssetInfo> catalogue = [];
    readonly Dictionary<string, byte[]> output = [];

    /// <param name="files">By their paths in the content.</param>
    /// <param name="isPreDownload">The game can't begin without it.</param>
    /// <param name="dependencies">Other bundles that its files need.</param>
    public void Add(string name, IReadOnlyDictionary<string, byte[]> files, bool isPreDownload,
        params string[] dependencies)
    {
        var archive = output[name] = Bundle.Pack(files);
        manifest[name] = new(Bundle.Hash(files), dependencies);
        infos[name] = new(name, isPreDownload, archive.Length);
        foreach (var path in files.Keys)
            catalogue[path] = new(name, path, AssetInfo.ROOT + path);
    }

    /// <summary>All files of the folder, by name. Nothing can be added any more.</summary>
    public IReadOnlyDictionary<string, byte[]> Finish()
    {
        var report = Encoding.UTF8.GetBytes($"Revision: {revision}\n");
        Add(AssetInfo.BUNDLE_NAME, new Dictionary<string, byte[]>
        {
            [AssetInfo.FILE_NAME] = JsonSerializer.SerializeToUtf8Bytes(catalogue),
            [$"{DevTools.SvnInfo.BundleFile}.txt"] = report,
        }, false);
        output[BundleManager.Revision] = Bundle.Pack(new Dictionary<string, byte[]>
        {
            [BundleManager.RevisionFile] = report,
        });
        output[BundleManager.Platform] = Bundle.Pack(new Dictionary<string, byte[]>
        {
            [BundleManifest.FILE_NAME] = JsonSerializer.SerializeToUtf8Bytes(new BundleManifest(manifest)),
        });
        output[BundleInfo.FILE_NAME] = JsonSerializer.SerializeToUtf8Bytes(infos);
        return output;
    }
}
