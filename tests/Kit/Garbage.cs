namespace Tests;

public static class Garbage
{
    /// <summary>
    /// The bytes that some work allocates. It is done again if the collector has run meanwhile, which counts the room that the
    /// thread had in hand as allocated.
    /// </summary>
    public static long Of(Action work)
    {
        for (var tries = 1; ; tries++)
        {
            var (paused, before) = (GC.GetTotalPauseDuration(), GC.GetAllocatedBytesForCurrentThread());
            work();
            var bytes = GC.GetAllocatedBytesForCurrentThread() - before;
            if (bytes == 0 || GC.GetTotalPauseDuration() == paused || tries == 5)
                return bytes;
        }
    }
}
