using System.Diagnostics;

namespace Engine.Tests;

public class ThisDeviceTests
{
    [Fact]
    public void The_device_tells_of_itself()
    {
        Assert.True(ThisDevice.Memory > 100, $"{ThisDevice.Memory} MB");
        Assert.NotEqual("", ThisDevice.System);
        var free = ThisDevice.FreeSpace(Path.Combine(Path.GetTempPath(), "not", "there"));
        Assert.InRange(free, 1, new DriveInfo(Path.GetTempPath()).TotalSize);
    }

    [Fact]
    public void Its_clock_runs_like_any_other()
    {
        var start = ThisDevice.Uptime;
        var watch = Stopwatch.StartNew();
        Thread.Sleep(100);
        Assert.Equal(watch.Elapsed.TotalSeconds, ThisDevice.Uptime - start, 0.05);
    }
}
