using System.Collections;
using Engine.Core;

namespace Game.App;

/// <summary>
/// Routines that read ahead. Each yields its <see cref="CoroutineProgress"/> first, and begins only when it is run.
/// </summary>
public static class Preloading
{
    /// <summary>Reads one asset ahead. If it does not exist, it holds nothing up.</summary>
    public static IEnumerator Of<T>(string path) where T : class => AtOnce<T>([path]);

    /// <summary>Reads many small assets side by side: in turn, each would take a frame or two.</summary>
    /// <param name="kept">Gets them.</param>
    public static IEnumerator AtOnce<T>(IEnumerable<string> paths, ISet<object>? kept = null) where T : class
    {
        var progress = new CoroutineProgress();
        yield return progress;
        var requests = paths.Select(VezAssetBundleManager.ResourcesLoadAsync<T>).ToList();
        while (requests.Exists(request => !request.IsDone))
        {
            yield return Wait.Frame;
            progress.Progress = requests.Average(request => request.Progress);
        }
        kept?.UnionWith(requests.Select(request => request.Asset).OfType<object>());
        progress.IsDone = true;
    }

    /// <summary>
    /// Runs such routines one after the other, each with an equal share of the progress. The next ones read ahead
    /// meanwhile.
    /// </summary>
    public static IEnumerator InTurn(IReadOnlyList<IEnumerator> loads)
    {
        const int atOnce = 8;
        var progress = new CoroutineProgress();
        yield return progress;
        var own = new CoroutineProgress?[loads.Count];
        var isDone = new bool[loads.Count];
        for (var i = 0; i < loads.Count;)
        {
            for (var next = i; next < Math.Min(i + atOnce, loads.Count); next++)
                isDone[next] = isDone[next] || !GoesOn(next);
            if (isDone[i])
            {
                i++;
                continue;
            }
            progress.Progress = (i + own[i]!.Progress) / loads.Count;
            yield return Wait.Frame;
        }
        progress.Progress = 1;
        progress.IsDone = true;

        bool GoesOn(int i)
        {
            if (own[i] == null && loads[i].MoveNext())
                own[i] = loads[i].Current as CoroutineProgress;
            return own[i] != null && loads[i].MoveNext();
        }
    }
}
