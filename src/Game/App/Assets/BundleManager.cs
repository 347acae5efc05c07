using System.Collections;
using System.Text;
using System.Text.Json;
using Engine.Assets;
using Engine.Core;
using Game.DevTools;

namespace Game.App;

/// <summary>
/// Content that comes in bundles from a download folder. It first reads what there is, then waits for permission to
/// fetch what the game can't begin without, and afterwards fetches any other bundle on demand. What is here is found by
/// path, before what came with the game.
/// </summary>
public sealed class BundleManager : MonoSingleton<BundleManager>
{
    public enum STATUS
    {
        NONE = 0,
        INITIALIZE_STARTED = 1,
        LOADING_MANIFEST = 2,
        /// <summary>It is known what has to be fetched; permission is awaited.</summary>
        LOADED_BUNDLEINFO = 3,
        PREDOWNLOADING = 4,
        INITIALIZED = 5,
        ERROR = 6,
    }

    /// <summary>The folder for desktop machines.</summary>
    public const string Platform = "Standalones";
    const string PackagedFolder = "Tiskel/AssetBundles/";
    internal const string Revision = "bundlesvninfo";
    internal const string RevisionFile = "BundleSvnInfo.txt";

    readonly Dictionary<string, ManagedBundle> m_bundles = [];
    readonly List<AsyncBundleRequest> m_requests = [];
    readonly List<string> m_mounted = [];
    BundleSettings m_settings = new();
    BundleCache m_cache = null!;
    Dictionary<string, BundleInfo> m_dicBundleInfo = [];
    List<string> m_listPreloadBundles = [];
    bool m_bStartPredownload;

    /// <summary>The folder that the service information names.</summary>
    public static string customDownloadURL { get; set; } = "";

    public STATUS currentStatus { get; private set; }
    public bool isInitialized => currentStatus == STATUS.INITIALIZED;
    public bool isError => currentStatus == STATUS.ERROR;
    public string error { get; private set; } = "";

    /// <summary>Bytes that have to be fetched before the game can begin.</summary>
    public long totalPreloadSize { get; private set; }

    public int curPreloadCount { get; private set; }
    public int maxPreloadCount { get; private set; }

    /// <summary>The revision that the bundles were made from.</summary>
    public string bundleSvnRevisionFromCDN { get; private set; } = "";

    public int downloadingCount => m_bundles.Values.Count(b => b.IsDownloading);

    /// <summary>How far all bundles on their way have come, from 0 to 1; 1 when there are none.</summary>
    public float downloadingProgress =>
        m_bundles.Values.Where(b => b.IsDownloading).Select(b => b.Progress).DefaultIfEmpty(1).Average();

    protected override void Init()
    {
        m_settings = BundleSettings.Load();
        m_cache = new(UserFolder.Path("Bundles"));
    }

    /// <summary>
    /// Begins, unless it has begun already. Without <paramref name="autoPredownload"/> it waits for permission.
    /// </summary>
    public void InitManager(bool autoPredownload)
    {
        if (currentStatus != STATUS.NONE)
            return;
        currentStatus = STATUS.INITIALIZE_STARTED;
        m_bStartPredownload = autoPredownload;
        totalPreloadSize = 0;
        StartRoutine(CoInitialize());
    }

    public void StartPredownload() => m_bStartPredownload = true;

    /// <summary>Stops everything and goes back to the beginning; only what came with the game is left.</summary>
    public void Clear()
    {
        StopRoutines();
        foreach (var bundle in m_bundles.Values)
            bundle.DecReferenceCounter(int.MaxValue);
        m_mounted.ForEach(Content.Unmount);
        m_mounted.Clear();
        m_bundles.Clear();
        m_requests.ForEach(r => r.Update(this)); // without their bundles they end
        m_requests.Clear();
        currentStatus = STATUS.NONE;
        error = "";
    }

    /// <summary>Forgets every bundle that was ever fetched.</summary>
    public void ClearCache() => m_cache.Keep(new HashSet<string>());

    public void SetError(string errorMsg)
    {
        currentStatus = STATUS.ERROR;
        error = errorMsg;
    }

    public ManagedBundle? GetManagedBundle(string bundleName) => m_bundles.GetValueOrDefault(bundleName);

    public long GetBundleSize(string bundleName) => m_dicBundleInfo.GetValueOrDefault(bundleName)?.fileSize ?? 0;

    public AsyncBundleRequest LoadBundleAsync(string bundleName)
    {
        var request = new AsyncBundleRequest(bundleName);
        if (isError)
            request.Refuse(error);
        else if (isInitialized)
            request.Update(this);
        if (!request.IsDone)
            m_requests.Add(request);
        return request;
    }

    /// <summary>Lets go of a bundle as often as it was asked for.</summary>
    public void UnloadBundle(string bundleName, int counter) =>
        GetManagedBundle(bundleName)?.WithAllNeeded.ForEach(b => b.DecReferenceCounter(counter));

    protected override void OnFrame()
    {
        foreach (var bundle in m_bundles.Values)
            bundle.Update();
        if (!isInitialized && !isError)
            return;
        for (var i = 0; i < m_requests.Count; i++)
            m_requests[i].Update(this);
        if (m_requests.RemoveAll(static r => r.IsDone) > 0)
            Mount();
    }

    protected override void OnDestroy() => Clear();

    // ---- The beginning

    string DownloadFolder()
    {
        if (m_settings.loadFromStreamingAssets)
            return Path.GetDirectoryName(Content.FindFile($"{PackagedFolder}{Platform}/{BundleInfo.FILE_NAME}")) ?? "";
        if (customDownloadURL != "")
        {
            VezLogManager.Warning(
                "BundleManager.OnAwake() : load from <color=#ff0000ff>customDownloadURL</color>('{0}')", customDownloadURL);
            return customDownloadURL;
        }
        return QRVUtility.QRVSetting.UseQRV ? "" : $"{m_settings.downloadBaseUrl}/{Platform}";
    }

    IEnumerator CoInitialize()
    {
        yield return m_cache.Check();
        currentStatus = STATUS.LOADING_MANIFEST;
        var folder = DownloadFolder();
        if (folder == "")
        {
            SetError("no download folder is known");
            yield break;
        }
        VezLogManager.Info("AssetUrl : {0}", folder);

        string[] names = [Revision, Platform, BundleInfo.FILE_NAME];
        var files = Array.ConvertAll(names, name => new Download($"{folder}/{name}"));
        foreach (var file in files)
            yield return file;
        if (Array.Find(files, f => f.Error != null) is { } failed)
            SetError(failed.Error!);
        BundleManifest? manifest = null;
        byte[] manifestFile = [];
        Try("failed download BundleSvnInfo", Revision, () => ReadRevision(files[0].Bytes));
        Try("failed download manifest", Platform,
            () => manifestFile = Bundle.Unpack(files[1].Bytes).GetValueOrDefault(BundleManifest.FILE_NAME) ?? []);
        Try("failed load manifest", Platform, () => manifest = BundleManifest.Read(manifestFile));
        Try("failed init manifest", Platform, () => Register(manifest!, folder));
        Try("failed download bundleInfo", BundleInfo.FILE_NAME, () => ReadBundleInfo(files[2].Bytes));
        if (isError)
            yield break;

        if (m_listPreloadBundles.Count > 0)
        {
            currentStatus = STATUS.LOADED_BUNDLEINFO;
            yield return Wait.Until(() => m_bStartPredownload);
            currentStatus = STATUS.PREDOWNLOADING;
            yield return CoPredownload();
        }
        if (isError)
            yield break;
        Mount();
        currentStatus = STATUS.INITIALIZED;

        // The first failure is the one that the player is told. Whatever a file holds, it does not end the game.
        void Try(string failure, string file, Action step)
        {
            try
            {
                if (!isError)
                    step();
            }
            catch (Exception e)
            {
                VezLogManager.Warning("{0}: {1}", file, e.Message);
                SetError($"{failure} - {folder}/{file}");
            }
        }
    }

    void ReadRevision(byte[] archive)
    {
        var info = new SvnInfo(Encoding.UTF8.GetString(Bundle.Unpack(archive)[RevisionFile]));
        bundleSvnRevisionFromCDN = info.Revision.ToString();
    }

    void Register(BundleManifest manifest, string folder)
    {
        manifest.CheckDependencies();
        foreach (var (name, bundle) in manifest.bundles)
            m_bundles[name] = new(m_cache, name, bundle.hash, $"{folder}/{name}");
        foreach (var (name, bundle) in m_bundles)
            bundle.WithAllNeeded.AddRange(manifest.WithAllNeeded(name).Select(n => m_bundles[n]));
        m_cache.Keep(manifest.bundles.Values.Select(b => b.hash).ToHashSet());
    }

    void ReadBundleInfo(byte[] json)
    {
        m_dicBundleInfo = JsonSerializer.Deserialize<Dictionary<string, BundleInfo>>(json)
            ?? throw new InvalidDataException("it lists nothing");
        m_listPreloadBundles =
        [
            .. m_dicBundleInfo.Values.Where(b => b.isPreDownload)
                .SelectMany(b => GetManagedBundle(b.bundleName)?.WithAllNeeded ?? [])
                .Distinct().Where(b => b.Folder == null).Select(b => b.Name),
        ];
        foreach (var name in m_listPreloadBundles.Where(name => !m_dicBundleInfo.ContainsKey(name)))
            VezLogManager.Error("Can't find '{0}' bundle. wrong bundle info.", name);
        totalPreloadSize = m_listPreloadBundles.Sum(GetBundleSize);
    }

    IEnumerator CoPredownload()
    {
        curPreloadCount = 0;
        maxPreloadCount = m_listPreloadBundles.Count;
        var requests = new List<AsyncBundleRequest>();
        while (curPreloadCount < maxPreloadCount || requests.Count > 0)
        {
            while (curPreloadCount < maxPreloadCount && requests.Count < Math.Max(1, m_settings.preDownloadCapacity))
                requests.Add(new(m_listPreloadBundles[curPreloadCount++]));
            foreach (var request in requests)
                request.Update(this);
            if (requests.Find(r => r.Error != null) is { } failed)
            {
                SetError(failed.Error!);
                yield break; // the others go on: what has come by the next try is not fetched again
            }
            requests.RemoveAll(static r => r.IsDone);
            yield return Wait.Frame;
        }
        foreach (var name in m_listPreloadBundles)
            UnloadBundle(name, 1);
    }

    /// <summary>Lets content be found in all bundles that are here.</summary>
    void Mount()
    {
        foreach (var bundle in m_bundles.Values)
            if (bundle.Folder is { } folder && !m_mounted.Contains(folder))
            {
                Content.Mount(folder);
                m_mounted.Add(folder);
            }
    }
}
