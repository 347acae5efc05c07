using System.Diagnostics;
using Engine.Core;
using Game.App;

namespace Game.DevTools;

/// <summary>
/// Prints every ten seconds how long the frames took: by the clock, and of all processors, which holds on a busy
/// machine too.
/// </summary>
sealed class FrameWatch : Component
{
    const double Seconds = 10;

    readonly Stopwatch clock = Stopwatch.StartNew();
    (TimeSpan Clock, TimeSpan Work) last, slowest;
    TimeSpan began;
    int frames;

    protected override void OnCreate() => GameObject.MakePersistent();

    protected override void OnFrame()
    {
        var now = clock.Elapsed;
        var work = Environment.CpuUsage.TotalTime;
        if (frames++ > 0 || began > TimeSpan.Zero)
            slowest = (Longer(slowest.Clock, now - last.Clock), Longer(slowest.Work, work - last.Work));
        last = (now, work);
        if ((now - began).TotalSeconds < Seconds)
            return;
        Log.Tell(Console.Out, $"{now.TotalSeconds,4:0} s {VezSceneManager.CurrentScene?.GetSceneType()}: {frames} frames, "
            + $"the slowest {slowest.Clock.TotalMilliseconds:0} ms by the clock, "
            + $"{slowest.Work.TotalMilliseconds:0} ms of all processors");
        began = now;
        frames = 0;
        slowest = default;

        static TimeSpan Longer(TimeSpan a, TimeSpan b) => a > b ? a : b;
    }
}
