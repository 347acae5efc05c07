using System.Collections;
using Engine.Core;

namespace Engine.Tests;

public class RoutineTests
{
    sealed class Host : Component;

    // 10 frames a second, so that waits are easy to count.
    const float Frame = 0.1f;

    readonly World world = new();
    readonly Host host = new GameObject("host").Add<Host>();
    readonly List<string> seen = [];

    static readonly Func<object?>[] waits =
    [
        () => Wait.Frame, () => null, () => Wait.Seconds(0), () => Wait.Seconds(0.3f), () => Wait.RealSeconds(0.2f),
        () => Wait.Until(() => true), () => Wait.Until(() => Time.Frame >= 4), () => Count(3), () => "anything else",
    ];

    static IEnumerator Count(int frames)
    {
        for (var i = 0; i < frames; i++)
            yield return Wait.Frame;
    }

    IEnumerator Say(string text, object? wait, Action? then = null)
    {
        seen.Add(text);
        yield return wait;
        seen.Add(text + "!");
        then?.Invoke();
        seen.Add(text + ".");
        yield return null;
        seen.Add("never");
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
    [InlineData(8, 1)]
    public void A_wait_lasts_so_many_frames(int wait, int frames)
    {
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

    [Fact]
    public void Game_time_stands_in_a_pause_and_real_time_does_not()
    {
        var game = host.StartRoutine(Single(Wait.Seconds(0.2f)));
        var real = host.StartRoutine(Single(Wait.RealSeconds(0.2f)));
        Time.Scale = 0;
        world.Play(1, Frame);
        Assert.Equal((false, true), (game.IsDone, real.IsDone));
        Time.Scale = 1;
        world.Play(0.2f, Frame);
        Assert.True(game.IsDone);

        static IEnumerator Single(object wait) { yield return wait; }
    }

    [Fact]
    public void One_end_of_frame_comes_in_each_frame_and_may_follow_a_step_in_the_same()
    {
        host.StartRoutine(Run());
        world.Play(0.3f, Frame);
        Assert.Equal(["0", "1", "2", "3"], seen);

        IEnumerator Run()
        {
            while (true)
            {
                seen.Add($"{Time.Frame}");
                yield return Wait.EndOfFrame;
            }
        }
    }

    [Fact]
    public void Stopped_from_inside_the_step_still_ends()
    {
        host.StartRoutine(Say("a", null, host.StopRoutines));
        var other = host.StartRoutine(Say("b", Wait.Seconds(10)));
        world.Play(1, Frame);
        Assert.Equal(["a", "b", "a!", "a."], seen);
        Assert.True(other.IsDone);
    }

    [Theory]
    [InlineData("object off", true)]
    [InlineData("object gone", true)]
    [InlineData("component gone", true)]
    [InlineData("component off", false)]
    public void Routines_end_with_their_object_not_with_the_switch_of_the_component(string what, bool ends)
    {
        var cleaned = false;
        var routine = host.StartRoutine(Run());
        switch (what)
        {
            case "object off": host.GameObject.SetActive(false); break;
            case "object gone": EngineObject.DestroyNow(host.GameObject); break;
            case "component gone": EngineObject.DestroyNow(host); break;
            case "component off": host.Enabled = false; break;
        }
        Assert.Equal((ends, ends), (routine.IsDone, cleaned));

        IEnumerator Run()
        {
            try
            {
                yield return Wait.Seconds(5);
            }
            finally
            {
                cleaned = true;
            }
        }
    }

    sealed class Sore : Component
    {
        public int Steps;

        protected override void OnDestroy() => StartRoutine(Count());

        IEnumerator Count()
        {
            for (; ; Steps++)
                yield return null;
        }
    }

    [Fact]
    public void Nothing_goes_on_that_a_component_starts_at_its_end()
    {
        var sore = host.GameObject.Add<Sore>();
        EngineObject.DestroyNow(sore);
        world.Play(1, Frame);
        Assert.Equal(0, sore.Steps);
    }

    [Fact]
    public void An_exception_ends_one_routine_and_whoever_waits_for_it_goes_on()
    {
        var failing = host.StartRoutine(Fail());
        host.StartRoutine(Say("parent", failing));
        host.StartRoutine(Say("other", null));
        world.Step(Frame);
        Assert.Equal(["parent", "other", "parent!", "parent.", "other!", "other."], seen);

        static IEnumerator Fail()
        {
            yield return null;
            throw new InvalidOperationException("broken");
        }
    }

    [Fact]
    public void A_delayed_call_can_be_taken_back()
    {
        host.After(0.2f, () => seen.Add("kept"));
        host.After(0.2f, () => seen.Add("stopped")).Stop();
        world.Play(0.1f, Frame);
        Assert.Empty(seen);
        world.Play(0.5f, Frame);
        Assert.Equal(["kept"], seen);
    }
}
