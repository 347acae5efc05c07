using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Engine.Graphics.Particles;

namespace Engine.Tests;

public sealed class ParticleTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    static ParticleSystem Make(Action<ParticleSystem> fill)
    {
        var holder = new GameObject("Holder");
        holder.SetActive(false);
        var system = new GameObject("Sparks", holder.Transform).Add<ParticleSystem>();
        fill(system);
        holder.SetActive(true);
        return system;
    }

    [Fact]
    public void What_plays_once_comes_and_goes_and_begins_anew_when_switched_on()
    {
        var system = Make(s =>
        {
            s.Bursts = [new(4, float.NaN), new(3, 0.5f)];
            s.Delay = 0.2f;
        });

        int[] seen = [At(0.1f), At(0.2f), At(0.5f), At(0.8f), At(0.4f)];
        Assert.Equal([0, 4, 7, 3, 0], seen);
        Assert.False(system.IsAlive);

        system.GameObject.SetActive(false);
        system.GameObject.SetActive(true);
        Assert.True(system.IsPlaying);
        Assert.Equal(4, At(0.3f));

        int At(float later)
        {
            world.Play(later, 0.02f);
            return system.Count;
        }
    }

    [Fact]
    public void A_loop_repeats_its_bursts_until_it_is_stopped()
    {
        var system = Make(s =>
        {
            s.Bursts = [new(1, 0.1f)];
            s.Seconds = 0.5f;
            s.Life = 100;
            s.Loop = true;
        });
        world.Play(2.3f);
        Assert.Equal(5, system.Count);
        system.Stop();
        world.Play(2);
        Assert.Equal(5, system.Count);
        Assert.False(system.IsPlaying);
    }

    [Theory]
    [InlineData(true, 10)]
    [InlineData(false, 0)]
    public void Particles_follow_their_object_or_stay(bool follows, float x)
    {
        var system = Make(s =>
        {
            s.Bursts = [new(1, 0)];
            s.Life = 9;
            s.Speed = 2;
            s.Size = 0;
            s.Follows = follows;
        });
        world.Play(0.1f);
        system.Transform.Position = new(10, 0, 0);
        world.Play(0.9f);
        var place = system.Bounds.Center;
        Assert.True(Vector3.Distance(new(x, 2, 0), place) < 0.2f, $"{place}");
    }

    [Fact]
    public void Marks_stand_evenly_unless_they_say_when()
    {
        var drawn = new float[5];
        Mark.Draw([new(0, float.NaN), new(1, 0.25f), new(3, float.NaN), new(1, float.NaN)], drawn);
        Assert.Equal([0, 1, 2.3333f, 2.3333f, 1], drawn.Select(v => MathF.Round(v, 4)));
    }

    [Fact]
    public void A_trail_runs_behind_its_object_and_fades()
    {
        var trail = new GameObject("Trail").Add<TrailRenderer>();
        trail.Seconds = 0.55f; // between two frames, where rounding decides nothing
        for (var i = 0; i <= 10; i++)
        {
            trail.Transform.Position = new(i, 0, 0);
            world.Step(0.1f);
        }
        Assert.InRange(trail.Bounds.Size.X, 4.5f, 6.5f);
        world.Play(1);
        Assert.True(trail.Bounds.IsEmpty);
    }
}
