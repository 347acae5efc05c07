using System.Numerics;
using Engine.Core;
using Engine.Space;

namespace Engine.Tests;

public class TriggerTests
{
    sealed class Watcher : Component
    {
        public readonly List<string> Seen = [];
        protected override void OnTriggerEnter(Collider other) => Seen.Add($"+{other.Name}");
        protected override void OnTriggerLeave(Collider other) => Seen.Add($"-{other.Name}");
    }

    readonly World world = new();
    readonly Watcher gate;

    public TriggerTests()
    {
        gate = Put<BoxCollider>("gate", default);
        gate.Get<BoxCollider>()!.Size = new(0.2f, 2, 4);
        gate.Get<Collider>()!.IsTrigger = true;
    }

    static Watcher Put<T>(string name, Vector3 place) where T : Collider, new()
    {
        var made = new GameObject(name);
        made.Transform.Position = place;
        made.Add<T>();
        return made.Add<Watcher>();
    }

    string Step()
    {
        world.Step(Time.StepLength);
        var seen = string.Join(' ', gate.Seen);
        gate.Seen.Clear();
        return seen;
    }

    [Fact]
    public void Both_hear_of_a_meeting_and_of_its_end()
    {
        var hero = Put<CapsuleCollider>("hero", new(2, 0, 0));
        Assert.Equal("", Step());
        hero.Transform.Position = new(0.55f, 0, 0);
        Assert.Equal("+hero", Step());
        Assert.Equal("", Step());
        hero.Transform.Position = new(0.65f, 0, 0);
        Assert.Equal("-hero", Step());
        Assert.Equal(["+gate", "-gate"], hero.Seen);
    }

    [Theory]
    [InlineData(2.5f, false, "+hero -hero")] // a dash through it
    [InlineData(20, true, "+hero -hero")]    // a leap over it
    [InlineData(20, false, "")]              // put elsewhere
    public void A_fast_one_does_not_slip_through(float length, bool hasLeapt, string seen)
    {
        var hero = Put<CapsuleCollider>("hero", new(-1.2f, 0, 0));
        Step();
        hero.Transform.Position += new Vector3(length, 0, 0);
        hero.Get<Collider>()!.HasLeapt = hasLeapt;
        Assert.Equal(seen, Step());
    }

    [Fact]
    public void Who_disappears_inside_leaves()
    {
        var a = Put<CapsuleCollider>("a", default);
        var b = Put<SphereCollider>("b", default);
        var c = Put<BoxCollider>("c", default);
        Assert.Equal("+a +b +c", Step());
        EngineObject.DestroyNow(a.GameObject);
        b.GameObject.SetActive(false);
        c.Get<Collider>()!.Enabled = false;
        Assert.Equal("-a -b -c", Step());
        Assert.Equal(["+gate", "-gate"], c.Seen);
        b.GameObject.SetActive(true);
        Assert.Equal("+b", Step());
        gate.Get<Collider>()!.IsTrigger = false;
        Assert.Equal("-b", Step());
    }

    [Fact]
    public void Turned_and_scaled_volumes_touch_where_they_are_seen()
    {
        gate.Transform.LocalYaw = 45; // its long side now leads from (1.4, 1.4) to (-1.4, -1.4)
        gate.Transform.LocalScale = new(1, 1, 2);
        var on = Put<SphereCollider>("on", new(2.2f, 0, 2.2f));
        var beside = Put<SphereCollider>("beside", new(2, 0, -2));
        Put<BoxCollider>("above", new(0, 1.6f, 0));
        Assert.Equal("+on", Step());
        beside.Transform.LocalScale = new(6);
        Assert.Equal("+beside", Step());
    }

    [Fact]
    public void Rays_find_the_first_volume_of_their_layers()
    {
        var hero = Put<CapsuleCollider>("hero", new(0, 1, 5));
        hero.GameObject.Layer = 3;
        var eye = new Vector3(0, 0.9f, -5);
        Assert.Equal("gate", Rays.First(eye, new(0, 0.9f, 20), ~0u, out var point)!.Name);
        Assert.Equal(-2, point.Z, 0.01f); // its near side
        Assert.Equal("hero", Rays.First(eye, new(0, 0.9f, 20), 1u << 3, out point)!.Name);
        Assert.Equal(4.5f, point.Z, 0.01f);
        Assert.NotNull(Rays.First(new(0, 1.8f, 0), new(0, 1.8f, 20), 1u << 3, out point));
        Assert.Equal(4.6f, point.Z, 0.01f); // its round head
        Assert.Null(Rays.First(eye, new(0, 0.9f, 4), 1u << 3, out _));
        Assert.Null(Rays.First(eye, new(0, 20, 5), ~0u, out _));
    }
}
