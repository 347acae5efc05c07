using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.App;

namespace Game.Tests;

public sealed class PoolTests : IDisposable
{
    readonly GameFixture game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Copies_come_back_as_their_template_is_and_are_lent_again()
    {
        const string name = "Cells/Pine";
        var fill = new GameObject("Filler").Add<GameOption>().StartRoutine(ObjectPoolManager.CoAdjustPoolSize(name, 2));
        game.World.Play(1);
        var a = ObjectPoolManager.PopInstance(name)!;
        var b = ObjectPoolManager.PopInstance(name)!;
        var pool = a.Pool!;
        Assert.Equal((0, true), (pool.WaitingCount, a.GameObject.ActiveInHierarchy));

        a.Transform.SetParent(null, keepWorld: true);
        a.Transform.LocalScale *= 3;
        a.GameObject.Layer = 7;
        ObjectPoolManager.PushInstance(a);
        ObjectPoolManager.PushInstance(a); // once is enough
        Assert.Equal(1, pool.WaitingCount);
        Assert.Equal(a, ObjectPoolManager.PopInstance(name));
        Assert.Equal((1f, b.GameObject.Layer), (a.Transform.LocalScale.X, a.GameObject.Layer));

        EngineObject.DestroyNow(b.GameObject);
        ObjectPoolManager.PushAllInstaces();
        Assert.Equal(1, pool.WaitingCount);
        Assert.Null(ObjectPoolManager.PopInstance("Cells/Nothing"));
    }

    [Fact]
    public void A_pool_that_the_next_scene_does_not_use_goes_with_the_last_one()
    {
        var lent = ObjectPoolManager.PopInstance("Cells/Pine")!;
        ObjectPoolManager.PushInstance(ObjectPoolManager.PopInstance("Cells/Lamp")!);
        var pines = lent.Pool!;
        var lamps = ObjectPoolManager.PopInstance("Cells/Lamp")!.Pool!;
        lent.Transform.SetParent(null, keepWorld: true);

        MemoryScope.BeginNextScope();
        ObjectPoolManager.PopInstance("Cells/Lamp");
        MemoryScope.EndPrevScope();

        Assert.Equal((false, true), ((bool)pines, (bool)lamps));
        ObjectPoolManager.PushInstance(lent);
        game.World.Step(0);
        Assert.False(lent);
    }

    [Fact]
    public void A_scope_takes_its_own_pools_along_and_leaves_those_of_the_scene()
    {
        var ofScene = ObjectPoolManager.PopInstance("Cells/Pine")!.Pool!;
        MemoryScope.BeginScope("Inner");
        ObjectPoolManager.PopInstance("Cells/Pine");
        var ofScope = ObjectPoolManager.PopInstance("UI/Tutorial/Tutorial")!.Pool!;

        MemoryScope.EndScope();

        Assert.Equal((true, false), ((bool)ofScene, (bool)ofScope));
    }

    [Fact]
    public void The_sample_of_the_road_to_assets_shows_one_picture_after_the_other()
    {
        var sample = RectTransform.Create("Sample").GameObject.Add<DevTools.test>();
        var image = sample.image = sample.GameObject.Add<Image>();

        game.World.Play(2);
        Assert.Same(VezAssetBundleManager.ResourcesLoad<Sprite>(sample.First), Assert.IsType<Sprite>(image.Sprite));
        game.World.Play(5);
        Assert.Same(VezAssetBundleManager.ResourcesLoad<Sprite>(sample.Second), Assert.IsType<Sprite>(image.Sprite));
    }

    [Fact]
    public void Particles_go_back_to_their_pool_when_they_are_over_and_may_go_on_in_a_pause()
    {
        var template = Content.Load<GameObject>("Fx/Explosion")!;
        template.Add<ManagedParticle>();
        var burst = (ManagedParticle)ObjectPoolManager.PopInstance("Fx/Explosion")!;
        Time.Scale = 0;

        game.World.Play(5);
        Assert.Equal(0, burst.Pool!.WaitingCount);

        burst.SetUnscaledTime(true);
        game.World.Play(5);
        Assert.Equal(1, burst.Pool!.WaitingCount);
    }
}
