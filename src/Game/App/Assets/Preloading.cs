using System.Collections;
using Engine.Core;

namespace Game.App;

/// <summary>Routines that read ahead. Each yields its <see cref="CoroutineProgress"/> first, and begins only when it is run.</summary>
public static class Preloading
{
    /// <summary>One asset. If it does not exist, it holds nothing up.</summary>
    /// <param name="kept">Gets it.</param>
    public static IEnumerator Of<T>(string path, ICollection<object>? kept = null) where T : class
    {
        var progress = new CoroutineProgress();
        yield return progress;
        var request = VezAssetBundleManager.ResourcesLoadAsync<T>(path);
        for (; !request.IsDone; progress.Progress = request.Progress)
            yield return Wait.Frame;
        if (request.Asset is { } asset)
            kept?.Add(asset);
        progress.IsDone = true;
    }

    /// <summary>Such routines one after the other, each with an equal share of the progress.</summary>
    public static IEnumerator InTurn(IReadOnlyList<IEnumerator> loads)
    {
        var progress = new CoroutineProgress();
        yield return progress;
        for (var i = 0; i < loads.Count; i++)
        {
            if (!loads[i].MoveNext() || loads[i].Current is not CoroutineProgress own)
                continue;
            for (; loads[i].MoveNext(); progress.Progress = (i + own.Progress) / loads.Count)
                yield return loads[i].Current;
        }
        (progress.Progress, progress.IsDone) = (1, true);
    }
}
