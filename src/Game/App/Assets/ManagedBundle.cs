using Engine.Assets;

namespace Game.App;

/// <summary>
/// A bundle of the manifest: on this machine, on its way, or not asked for yet. It is fetched while somebody holds it,
/// and stays once it is here.
/// </summary>
public sealed class ManagedBundle(BundleCache cache, string name, string hash, string address)
{
    const int MostTries = 3;

    int m_referenceCounter, tries;
    Download? download;
    Request? storing;

    public string Name => name;

    /// <summary>All bundles that this one needs, and at the end itself.</summary>
    public List<ManagedBundle> WithAllNeeded { get; } = [];

    /// <summary>The folder with its files, or null while it is not here.</summary>
    public string? Folder => cache.Find(hash);

    /// <summary>Why it could not be fetched; "" while nothing is wrong.</summary>
    public string Error { get; private set; } = "";

    public bool IsDownloading => download != null;

    public float Progress => Folder != null ? 1 : download?.Progress ?? 0;

    /// <summary>Somebody wants the bundle. One that has failed is tried anew, whoever else still holds it.</summary>
    public void IncReferenceCounter()
    {
        m_referenceCounter++;
        if (IsDownloading || Folder != null)
            return;
        Error = "";
        tries = 0;
        Fetch();
    }

    /// <summary>Somebody lets go of the bundle. The last one stops it, if it is still on its way.</summary>
    public void DecReferenceCounter(int count)
    {
        if (m_referenceCounter == 0 || (m_referenceCounter = Math.Max(0, m_referenceCounter - count)) > 0)
            return;
        download?.Cancel();
        download = null;
        storing = null;
    }

    /// <summary>Takes the download a step further; to be called in every frame.</summary>
    internal void Update()
    {
        if (download is not { IsDone: true })
            return;
        if (download.Error == null && storing == null)
            storing = cache.Add(download.Bytes, hash);
        if (download.Error == null && !storing!.IsDone)
            return;
        var error = download.Error ?? storing!.Error;
        var isDamaged = download.Error == null && error != null;
        download = null;
        storing = null;
        if (isDamaged && tries < MostTries)
            Fetch();
        else if (error != null)
            Error = isDamaged ? $"Unknown error : url = '{address}', hash = '{hash}' ({error})" : error;
    }

    void Fetch()
    {
        tries++;
        VezLogManager.Debug(
            "ManagedBundle.StartDownload() - download from url : bundleName = '{0}', url = '{1}'", name, address);
        download = new(address, most: Bundle.MostBytes);
    }
}
