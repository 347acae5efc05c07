using System.Diagnostics;
using System.Runtime;

namespace Tools.Bench;

/// <summary>Work that is measured has to be warm: the runtime compiles it for speed beside it, and in its own time.</summary>
static class Compiled
{
    static readonly TimeSpan quiet = TimeSpan.FromSeconds(0.7), longest = TimeSpan.FromSeconds(15);

    /// <summary>Repeats it until nothing has been compiled for a while.</summary>
    public static void Run(Action work)
    {
        var start = Stopwatch.GetTimestamp();
        var compiled = 0L;
        var quietSince = start;
        while (Stopwatch.GetElapsedTime(quietSince) < quiet && Stopwatch.GetElapsedTime(start) < longest)
        {
            work();
            var count = JitInfo.GetCompiledMethodCount();
            if (count != compiled)
            {
                compiled = count;
                quietSince = Stopwatch.GetTimestamp();
            }
        }
    }
}
