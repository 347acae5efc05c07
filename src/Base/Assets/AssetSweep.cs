using System.Diagnostics;

namespace Base;

/// <summary>
/// Lets go of all assets while the garbage collector runs beside the game, and takes up again those that are still
/// there afterwards: something alive refers to them.
/// </summary>
sealed class AssetSweep : Request
{
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(2);

    public AssetSweep(Dictionary<(Type, string), AssetLoad> loads)
    {
        if (Content.KeepsAll)
        {
            Finish();
            return;
        }
        foreach (var load in loads.Values)
            load.Rest();
        AssetQueue.Read(() =>
        {
            Collect();
            return () =>
            {
                foreach (var (key, load) in loads)
                    if (!load.WakeUp())
                        loads.Remove(key);
                Finish();
            };
        });
    }

    static void Collect()
    {
        var before = LastFull();
        var start = Stopwatch.GetTimestamp();
        GC.Collect(2, GCCollectionMode.Forced, blocking: false);
        while (LastFull() == before)
        {
            if (Stopwatch.GetElapsedTime(start) > Patience)
            {
                GC.Collect();
                return;
            }
            Thread.Sleep(5);
        }

        // The runtime decides which of the two kinds it does.
        static long LastFull() =>
            Math.Max(GC.GetGCMemoryInfo(GCKind.Background).Index, GC.GetGCMemoryInfo(GCKind.FullBlocking).Index);
    }
}
