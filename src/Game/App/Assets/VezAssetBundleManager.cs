using System.Collections;
using System.Numerics;
using System.Text.Json;
using Engine.Core;
using Engine.Movies;

namespace Game.App;

/// <summary>
/// The one road to assets, by path. They come from what the game brought along, until the bundles are there; then from
/// those first.
/// </summary>
public sealed class VezAssetBundleManager : MonoSingleton<VezAssetBundleManager>
{
    readonly Dictionary<string, string> m_bundleOf = []; // by managed name
    string m_catalogueError = "";
    bool m_hasCatalogue;
    Routine? m_reading;

    /// <summary>Everything that the game can't begin without is here.</summary>
    public bool IsPreloadComplete => m_hasCatalogue;

    public bool IsPreloadError => PreloadError != "";

    /// <summary>Why the bundles can't be had; "" while nothing is wrong.</summary>
    public string PreloadError => BundleManager.Instance.isError ? BundleManager.Instance.error : m_catalogueError;

    /// <summary>Whether any bundle is on its way.</summary>
    public static bool IsDownloading => BundleManager.IsInstance() && BundleManager.Instance.downloadingCount > 0;

    protected override void Init() => ComponentFactory.AddChildComponent<BundleManager>(Transform);

    public void InitTiskelManagers()
    {
        BundleManager.Instance.InitManager(false);
        if (!m_hasCatalogue)
            m_reading = StartRoutine(CoReadCatalogue());
    }

    /// <summary>
    /// Back to what the game brought along. Requests for assets go on; those that wait for a bundle fail.
    /// </summary>
    public void ClearTiskelManagers()
    {
        m_reading?.Stop();
        BundleManager.Instance.Clear();
        m_bundleOf.Clear();
        m_hasCatalogue = false;
        m_catalogueError = "";
    }

    /// <summary>Gives permission to fetch what is missing.</summary>
    public void StartBundleDownload() => BundleManager.Instance.StartPredownload();

    IEnumerator CoReadCatalogue()
    {
        var bundle = BundleManager.Instance.LoadBundleAsync(AssetInfo.BUNDLE_NAME);
        yield return bundle;
        if (bundle.Error != null)
        {
            m_catalogueError = bundle.Error;
            yield break;
        }
        try
        {
            var file = Path.GetFileNameWithoutExtension(AssetInfo.FILE_NAME);
            var json = Content.Load<string>(file) ?? "null";
            foreach (var asset in JsonSerializer.Deserialize<Dictionary<string, AssetInfo>>(json)!.Values)
            {
                if (m_bundleOf.ContainsKey(asset.managedName))
                    VezLogManager.Error("{0} is already exist asset name.", asset.managedName);
                m_bundleOf[asset.managedName] = asset.bundleName;
            }
            m_hasCatalogue = true;
        }
        catch (Exception e)
        {
            m_catalogueError = $"the catalogue of the bundles can't be read: {e.Message}";
        }
    }

    // ---- Assets

    /// <summary>The asset, or none if it does not exist or its bundle has not been fetched.</summary>
    public static T? ResourcesLoad<T>(string szPath) where T : class
    {
        if (string.IsNullOrEmpty(szPath) || !Content.Exists<T>(szPath))
            return null;
        var asset = Content.Load<T>(szPath);
        MemoryScope.Keep(asset);
        return asset;
    }

    /// <summary>The asset in a later frame. Its bundle is fetched if need be.</summary>
    public static AsyncAssetRequest<T> ResourcesLoadAsync<T>(string szPath) where T : class
    {
        var bundle = Content.Exists<T>(szPath) ? null : Instance.BundleOf<T>(szPath);
        return new(Instance, szPath, bundle == null ? null : LoadBundleAsync(bundle));
    }

    /// <summary>A copy of a template in the scene, or none if there is no such template.</summary>
    public static GameObject? Instantiate(string szPath, Transform? parent = null) =>
        ResourcesLoad<GameObject>(szPath) is { } template ? EngineObject.Instantiate(template, parent) : null;

    /// <inheritdoc cref="Instantiate(string, Transform?)"/>
    public static GameObject? Instantiate(string szPath, Vector3 position, Quaternion rotation,
        Transform? parent = null) => ResourcesLoad<GameObject>(szPath) is { } template
            ? EngineObject.Instantiate(template, position, rotation, parent)
            : null;

    /// <summary>What a <see cref="MoviePlayer"/> takes for the movie of that name; "" if it is not here.</summary>
    public static string GetVideoUrl(string target)
    {
        var path = MoviePlayer.Folder + Path.GetFileNameWithoutExtension(target);
        return Content.Exists<GameObject>(path) ? path : "";
    }

    // ---- Bundles

    public static AsyncBundleRequest LoadBundleAsync(string bundleName) =>
        BundleManager.Instance.LoadBundleAsync(bundleName);

    /// <summary>The bundle that holds an asset; the request fails if none does.</summary>
    public static AsyncBundleRequest LoadBundleAsyncByAssetPath<T>(string assetPath) where T : class =>
        LoadBundleAsync(Instance.BundleOf<T>(assetPath) ?? assetPath);

    /// <summary>Bytes to fetch before the asset can be loaded; -1 if nothing is known of it.</summary>
    public static long IsAssetNeedDownload<T>(string assetPath) where T : class
    {
        if (Content.Exists<T>(assetPath))
            return 0;
        return Instance.BundleOf<T>(assetPath) is { } bundle ? IsBundleNeedDownload(bundle) : -1;
    }

    /// <summary>Bytes to fetch for a bundle and all that it needs; -1 if there is none of that name.</summary>
    public static long IsBundleNeedDownload(string bundleName) =>
        BundleManager.Instance.GetManagedBundle(bundleName) is { } bundle
            ? bundle.WithAllNeeded.Where(b => b.Folder == null).Sum(b => BundleManager.Instance.GetBundleSize(b.Name))
            : -1;

    /// <summary>The bundle of an asset by its whole name in the catalogue; "" if none holds it.</summary>
    public string GetBundleName(string assetName) => m_bundleOf.GetValueOrDefault(assetName, "");

    /// <summary>The bundle of the first asset with a word in its name in the catalogue; "" if there is none.</summary>
    public string FindBundleName(string szKeyword) =>
        m_bundleOf.FirstOrDefault(asset => asset.Key.Contains(szKeyword)).Value ?? "";

    string? BundleOf<T>(string path) where T : class
    {
        foreach (var name in Content.FileNames<T>(path))
            if (m_bundleOf.TryGetValue(AssetInfo.ROOT + name, out var bundle))
                return bundle;
        return null;
    }

    // ---- Long routines

    /// <summary>
    /// Runs a routine that reports how far it is: the first that it yields is its <see cref="CoroutineProgress"/>. One
    /// that does not counts as done, and is not run any further.
    /// </summary>
    public static CoroutineProgress ProgressCoroutine(IEnumerator routine)
    {
        if (routine.MoveNext() && routine.Current is CoroutineProgress progress)
        {
            Instance.StartRoutine(routine);
            return progress;
        }
        VezLogManager.Warning(
            "Iterartion block of the Progress coroutine must return a CoroutineProgress instance in the first yield.");
        return new() { Progress = 1, IsDone = true };
    }
}
