using Engine.Core;
using Game.App;

namespace Game.Tests;

public class SingletonTests
{
    readonly World world = new();

    sealed class Keeper : MonoSingleton<Keeper>
    {
        public int Inits;

        protected override void Init() => Inits++;
    }

    [Fact]
    public void A_manager_is_made_once_on_first_use()
    {
        Assert.False(Keeper.IsInstance());

        var keeper = Keeper.Instance;
        var second = new GameObject("Second").Add<Keeper>();

        Assert.Same(keeper, Keeper.Instance);
        Assert.Equal((1, 0), (keeper.Inits, second.Inits));
        Assert.Single(world.Roots, r => r.Name == typeof(Keeper).FullName);
    }

    [Fact]
    public void A_manager_of_an_earlier_world_counts_as_none()
    {
        var old = Keeper.Instance;
        using var next = new World();

        Assert.False(Keeper.IsInstance());
        Assert.NotSame(old, Keeper.Instance);
    }
}
