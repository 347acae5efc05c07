using System.Collections;
using Engine.Core;

namespace Engine.Tests;

/// <summary>Writes down which hook of which object ran when.</summary>
sealed class Witness : Component
{
    public static readonly List<string> Seen = [];

    public Action<string>? During;

    protected override void OnCreate() => See("create");
    protected override void OnEnable() => See("enable");
    protected override void OnStart() => See("start");
    protected override void OnPhysicsStep() => See("physics");
    protected override void OnFrame() => See("frame");
    protected override void OnLateFrame() => See("late");
    protected override void OnDisable() => See("disable");
    protected override void OnDestroy() => See("destroy");
    protected override void OnPause(bool paused) => See(paused ? "pause" : "resume");
    protected override void OnQuit() => See("quit");

    void See(string hook)
    {
        Seen.Add($"{Name} {hook}");
        During?.Invoke(hook);
    }

    /// <summary>What was seen since the last call, with the name left out if it is given.</summary>
    public static string Take(string name = "")
    {
        var seen = string.Join(", ", Seen.Select(s => name == "" ? s : s.Replace(name + " ", "")));
        Seen.Clear();
        return seen;
    }
}

public class LifeTests
{
    // Too short for a physics step.
    const float Blink = 0.001f;

    readonly World world = new();

    static Witness Make(string name, Transform? parent = null, bool active = true)
    {
        var made = new GameObject(name, parent);
        made.SetActive(active);
        return made.Add<Witness>();
    }

    public LifeTests() => Witness.Seen.Clear();

    [Fact]
    public void A_frame_runs_in_its_order()
    {
        var a = Make("a");
        Assert.Equal("create, enable", Witness.Take("a"));
        a.StartRoutine(Steps());
        world.Service<Animation>();
        world.Service<Hand>();
        world.Step(0.05f);
        Assert.Equal("hand, start, physics, physics, frame, routine, animation, late, end", Witness.Take("a"));

        static IEnumerator Steps()
        {
            yield return null;
            Witness.Seen.Add("routine");
            yield return Wait.EndOfFrame;
            Witness.Seen.Add("end");
        }
    }

    sealed class Animation : WorldService
    {
        public override Phase Phase => Phase.Animate;
        protected override void Step() => Witness.Seen.Add("animation");
    }

    sealed class Hand : WorldService
    {
        public override Phase Phase => Phase.Input;
        protected override void Step() => Witness.Seen.Add("hand");
    }

    [Fact]
    public void Switching_runs_the_hooks_of_the_whole_tree()
    {
        var top = new GameObject("top");
        top.SetActive(false);
        top.Add<Witness>().During = hook =>
        {
            // The whole tree counts as active before the first hook runs.
            if (hook == "create")
                Assert.NotNull(top.Transform.Find("child")!.GameObject.GetBelow<Witness>());
        };
        Make("child", top.Transform);
        world.Step(Blink);
        Assert.Equal("", Witness.Take());

        top.SetActive(true);
        Assert.Equal("top create, top enable, child create, child enable", Witness.Take());
        world.Step(Blink);
        Assert.Equal("top start, child start, top frame, child frame, top late, child late", Witness.Take());
        top.SetActive(false);
        world.Step(Blink);
        Assert.Equal("top disable, child disable", Witness.Take());
        top.SetActive(true);
        world.Step(Blink);
        Assert.Equal("top enable, child enable, top frame, child frame, top late, child late", Witness.Take());
        EngineObject.DestroyNow(top);
        Assert.Equal("top disable, child disable, top destroy, child destroy", Witness.Take());
    }

    [Fact]
    public void A_hook_that_throws_names_its_object_and_the_others_go_on()
    {
        var written = new List<string>();
        void Listen(Severity level, string text, Exception? e) => written.Add(text);
        Log.Written += Listen;
        var parent = new GameObject("room");
        Make("first", parent.Transform).During = hook =>
        {
            if (hook is "frame" or "enable")
                throw new InvalidOperationException("broken");
        };
        Make("second", parent.Transform);
        world.Step(0.01f);
        Log.Written -= Listen;
        Assert.Equal(["Witness on room/first: broken"], written);
        Assert.EndsWith("first frame, second frame, first late, second late", Witness.Take());
    }

    [Fact]
    public void Who_comes_or_goes_during_a_step_neither_doubles_nor_skips_others()
    {
        var others = Enumerable.Range(0, 4).Select(i => Make($"{i}")).ToArray();
        world.Step(Blink);
        Witness.Take();
        others[1].During = hook =>
        {
            if (hook != "frame")
                return;
            EngineObject.DestroyNow(others[0].GameObject);
            others[2].Enabled = false;
            others[1].Enabled = false;
            others[1].Enabled = true;
            Make("new");
            others[1].During = null;
        };
        world.Step(Blink);
        Assert.Equal("0 frame, 1 frame, 0 disable, 0 destroy, 2 disable, 1 disable, 1 enable, new create, new enable, " +
            "3 frame, 3 late, 1 late", Witness.Take());
        world.Step(Blink);
        Assert.Equal("new start, 3 frame, 1 frame, new frame, 3 late, 1 late, new late", Witness.Take());
    }

    [Order(-10)]
    sealed class Early : Component
    {
        protected override void OnFrame() => Witness.Seen.Add("early");
    }

    [Fact]
    public void A_class_can_ask_for_an_earlier_place()
    {
        Make("a");
        new GameObject().Add<Early>();
        world.Step(0.01f);
        Assert.Equal("create, enable, start, early, frame, late", Witness.Take("a"));
    }

    [Fact]
    public void Destroyed_objects_count_as_none_and_do_no_harm()
    {
        var a = Make("a").GameObject;
        var child = new GameObject("child", a.Transform);
        var witness = a.Get<Witness>()!;
        EngineObject.Destroy(a);
        EngineObject.Destroy(Make("later"), delay: 0.05f);
        Assert.True(a); // alive for the rest of the frame
        world.Step(0.03f);
        Assert.True(a == null && child == null && witness == null && !a && a == child && GameObject.Find("later") != null);
        Assert.NotEqual(a!.GetHashCode(), child!.GetHashCode());
        world.Step(0.03f);
        Assert.Null(GameObject.Find("later")!.Get<Witness>());

        a.SetActive(true);
        a.Transform.Position = new(1, 2, 3);
        witness!.Enabled = false;
        Assert.True(a.Get<Witness>() == null && a.Add<Witness>() == null && witness.StartRoutine(Nothing()).IsDone);
        EngineObject.DestroyNow(a);

        static IEnumerator Nothing() { yield break; }
    }

    [Fact]
    public void At_the_end_all_hear_of_it_before_anything_goes_and_new_objects_go_too()
    {
        Make("a").During = hook =>
        {
            if (hook == "destroy")
                Make("heir");
        };
        Make("b");
        Witness.Take();
        world.Dispose();
        Assert.Equal("a quit, b quit, a disable, a destroy, heir create, heir enable, b disable, b destroy, " +
            "heir disable, heir destroy", Witness.Take());
    }

    [Fact]
    public void Time_is_capped_scaled_and_stands_still()
    {
        world.Step(5);
        Assert.Equal((0.1f, 1f, 5f), (Time.Delta, Time.UnscaledDelta, Time.RealDelta));
        Time.Scale = 0;
        Make("a");
        world.Step(1);
        Assert.Equal((0f, 0.1f, 6f), (Time.Delta, (float)Time.Now, (float)Time.RealNow));
        Assert.DoesNotContain("physics", Witness.Take());
        Time.Scale = 2;
        world.Step(0.05f);
        Assert.Equal(0.1f, Time.Delta);
        Assert.Equal(5, Witness.Take().Split("physics").Length - 1);
    }

    [Fact]
    public void After_a_day_the_clock_still_tells_a_millisecond()
    {
        world.Step(86400);
        var before = Time.RealNow;

        world.Step(0.001f);

        Assert.Equal(0.001, Time.RealNow - before, 6);
    }
}
