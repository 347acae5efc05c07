using System.Diagnostics;

namespace Base;

/// <summary>
/// Reads files on worker threads and finishes them on the main thread, a few in each frame, so that a load does not
/// freeze the picture.
/// </summary>
static class AssetQueue
{
    const double BudgetMilliseconds = 4;
    static readonly Queue<Action> ready = [];
    static int reading;

    /// <summary>Runs <paramref name="work"/> elsewhere, and what it answers on the main thread.</summary>
    public static void Read(Func<Action> work)
    {
        lock (ready)
            reading++;
        Task.Run(() =>
        {
            var next = work();
            lock (ready)
            {
                ready.Enqueue(next);
                reading--;
                Monitor.PulseAll(ready);
            }
        });
    }

    /// <summary>Leaves something for the main thread to do when it has time.</summary>
    public static void Finish(Action step)
    {
        lock (ready)
            ready.Enqueue(step);
    }

    /// <summary>Works through what is ready.</summary>
    /// <param name="wait">Until nothing is left that is still being read, instead of a few milliseconds.</param>
    public static void Step(bool wait)
    {
        var start = Stopwatch.GetTimestamp();
        while (Next(wait) is { } step)
        {
            step();
            if (!wait && Stopwatch.GetElapsedTime(start).TotalMilliseconds > BudgetMilliseconds)
                break;
        }
    }

    static Action? Next(bool wait)
    {
        lock (ready)
        {
            while (wait && ready.Count == 0 && reading > 0)
                Monitor.Wait(ready);
            return ready.TryDequeue(out var step) ? step : null;
        }
    }
}
