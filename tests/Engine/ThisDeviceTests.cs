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
}
