using System.Collections;
using Engine.Core;

namespace Engine.Tests;

public class RoutineTests
{
    sealed class Host : Component;

    // 10 frames a second, so that waits are easy to count.
    const float Frame = 0.1f;

    static readonly Func<object?>[] waits =
    [
        () => Wait.Frame, () => null, () => Wait.Seconds(0), () => Wait.Seconds(0.3f), () => Wait.RealSeconds(0.2f),
        () => Wait.Until(() => true), () => Wait.Until(() => Time.Frame >= 4), () => Nested(3),
    ];

    static IEnumerator Nested(int frames)
    {
        for (var i = 0; i < frames; i++)
            yield return Wait.Frame;
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 1)]
    [InlineData(2, 1)]
    [InlineData(3, 3)]
    [InlineData(4, 2)]
    [InlineData(5, 0)] // holds already: no frame is lost
    [InlineData(6, 4)]
    [InlineData(7, 3)]
    public void A_wait_lasts_so_many_frames(int wait, int frames)
    {
        using var world = new World();
        var host = new GameObject().Add<Host>();
        var end = -1;
        host.StartRoutine(Run());
        world.Play(1, Frame);
        Assert.Equal(frames, end);

        IEnumerator Run()
        {
            yield return waits[wait]();
            end = Time.Frame;
        }
    }
}
