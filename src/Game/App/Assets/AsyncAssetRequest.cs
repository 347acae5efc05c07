/*
 * Loads one asset in a routine that the constructor starts on the manager: it waits for the
 * bundle, if one is given, then requests the file, and passes on the error of whichever step
 * fails.
 */
using System.Collections;

namespace Game.App;

/// <summary>An asset on its way, with the bundle that holds it if that has to be fetched first.</summary>
public sealed class AsyncAssetRequest<T> : Request where T : class
{
    const float BundleShare = 0.7f;

    readonly AsyncBundleRequest? bundle;
    AssetRequest<T>? file;

    internal AsyncAssetRequest(VezAssetBundleManager manager, string path, AsyncBundleRequest? bundle)
    {
        this.bundle = bundle;
        manager.StartRoutine(Load(path));
    }

    public T? Asset { get; private set; }

    public override float Progress
    {
        get
        {
            if (IsDone)
                return 1;
            var ofFile = file?.Progress ?? 0;
            // The bundle weighs 0.7 and the file 0.3: with the bundle here and the file half
            // loaded, 0.3 * 0.5 + 0.7 * 1 gives 0.85.
            return bundle == null ? ofFile : float.Lerp(ofFile, bundle.Progress, BundleShare);
        }
    }

    IEnumerator Load(string path)
    {
        if (bundle is { IsDone: false })
            yield return bundle;
        if (bundle?.Error != null)
        {
            Finish(bundle.Error);
            yield break;
        }
        // Asked only after the wait, since a path inside the bundle can't be found before its
        // folder is mounted.
        if (!Content.Exists<T>(path))
        {
            Finish($"first Update() is failed. reqAssetName = '{path}'");
            yield break;
        }
        file = Content.Request<T>(path);
        if (!file.IsDone)
            yield return file;
        Asset = file.Asset;
        // Held before the request ends; a null from a failed load is ignored there.
        MemoryScope.Keep(Asset);
        Finish(file.Error);
    }
}
