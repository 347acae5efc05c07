using System.Diagnostics;
using Engine.Core;

namespace Engine.Assets;

/// <summary>
/// Reads files on worker threads and finishes them on the main thread, a few in each frame, so that a load does not
/// freeze the picture.
/// </summary>
static class AssetQueue
{
    const double BudgetMilliseconds = 4;
    static readonly Queue<Action> read = [];
    static int reading;

    /// <summary>Runs <paramref name="work"/> elsewhere, and what it answers on the main thread.</summary>
    public static void Add(Func<Action> work)
    {
        Interlocked.Increment(ref reading);
        Task.Run(() =>
        {
            var finish = work();
            lock (read)
            {
                read.Enqueue(finish);
                reading--;
                Monitor.PulseAll(read);
            }
        });
    }

    public static void Step(bool wait)
    {
        if (wait)
            lock (read)
                while (reading > 0)
                    Monitor.Wait(read);
        var start = Stopwatch.GetTimestamp();
        while (Next() is { } finish)
        {
            finish();
            if (!wait && Stopwatch.GetElapsedTime(start).TotalMilliseconds > BudgetMilliseconds)
                break;
        }
    }

    static Action? Next()
    {
        lock (read)
            return read.TryDequeue(out var finish) ? finish : null;
    }
}
