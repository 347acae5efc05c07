using System.Numerics;
using Engine.Animation;
using Engine.Core;

namespace Engine.Tests;

public sealed class StatePlayerTests
{
    static Clip Move(float length, bool loops, float to) =>
        new("", length, loops, [new("", TrackKind.Position, [Vector4.Zero, new(to, 0, 0, 0)])]);

    [Fact]
    public void States_follow_each_other_and_parameters()
    {
        var world = new World();
        var fence = new GameObject("Fence").Add<StatePlayer>();
        fence.States =
        [
            new() { Name = "Closed", Clip = Move(1, true, 0) },
            new() { Name = "Open", Clip = Move(1, false, 4), ExitTo = "Opened", When = "IsOpen" },
            new() { Name = "Opened" },
        ];
        fence.Play("Closed");

        fence.Set("IsOpen", true);
        Assert.Equal("Open", fence.Current);
        world.Play(0.5f);
        Assert.Equal(2, fence.Transform.LocalPosition.X, 1e-3f);
        Assert.Equal(0.5f, fence.NormalizedTime, 1e-3f);

        fence.Restart();
        Assert.Equal(0, fence.Transform.LocalPosition.X);
        world.Play(1.1f);
        Assert.Equal("Opened", fence.Current);
        Assert.Equal(4, fence.Transform.LocalPosition.X, 1e-3f);
        Assert.False(fence.Play("Ajar"));
    }

    [Fact]
    public void A_state_without_a_name_stays_at_its_end_too()
    {
        var world = new World();
        var coin = new GameObject("Coin").Add<StatePlayer>();
        coin.States = [new() { Clip = Move(1, false, 4) }];
        coin.Play("");
        world.Play(1.5f);
        Assert.Equal(4, coin.Transform.LocalPosition.X);
    }
}
