using System.Runtime.CompilerServices;
using Engine.Assets.Templates;
using Engine.Core;

namespace Engine.Tests;

public class SceneTests
{
    static SceneTests() => TypeNames.Add(typeof(SceneTests).Assembly);

    readonly World world = new();

    [Fact]
    public void The_old_scene_goes_before_the_new_one_comes_and_then_the_load_is_done()
    {
        using var content = new ContentFolder(
            ("Scene/A.xml", "<Scene><Witness name='a1'/><Witness name='a2'/></Scene>"),
            ("Scene/B.xml", "<Scene><Witness name='b1' tag='World'/><Witness name='b2'/></Scene>"));
        Witness.Seen.Clear();
        world.Scenes.Load("A");
        world.Step(0.001f);
        new GameObject("kept").MakePersistent();
        Witness.Take();

        var load = world.Scenes.Load("B");
        Assert.False(load.IsDone);
        world.Step(0.001f);
        Assert.True(load.IsDone);
        Assert.StartsWith("a1 disable, a1 destroy, a2 disable, a2 destroy, " +
            "b1 create, b1 enable, b2 create, b2 enable, b1 start", Witness.Take());
        Assert.Equal(["kept", "b1", "b2"], world.Roots.Select(r => r.Name));
        Assert.Equal(("B", "b1", 0f), (world.Scenes.Current, GameObject.FindTagged("World")!.Name, Time.SinceSceneLoad));
    }

    [Fact]
    public void What_a_scene_makes_while_it_goes_does_not_stay()
    {
        using var content = new ContentFolder(("Scene/A.xml", "<Scene><Object name='a'/></Scene>"));
        new GameObject("old").Add<Witness>().During = hook =>
        {
            if (hook == "destroy")
                _ = new GameObject("late");
        };
        world.Scenes.Load("A");
        world.Step(0.01f);
        Assert.Equal("a", world.Roots.Single().Name);
    }

    [Fact]
    public void A_scene_that_is_missing_or_broken_leaves_the_open_one()
    {
        using var content = new ContentFolder(
            ("Scene/A.xml", "<Scene><Object name='a'/></Scene>"),
            ("Scene/Broken.xml", "<Scene>\n<Witnes/></Scene>"));
        world.Scenes.Load("A");
        var missing = world.Scenes.Load("None");
        var broken = world.Scenes.Load("Broken");
        world.Play(0.1f);
        Assert.Equal("there is no GameObject Scene/None", missing.Error);
        Assert.Equal("Scene/Broken.xml:2: there is no component Witnes (did you mean Witness?)", broken.Error);
        Assert.Equal(("A", "a"), (world.Scenes.Current, world.Roots.Single().Name));
    }

    [Fact]
    public void A_missing_asset_is_none_and_one_line()
    {
        using var content = new ContentFolder(("Notes/a.txt", "hello"));
        var lines = new List<string>();
        void Listen(Severity level, string text, Exception? e) => lines.Add(text);
        Log.Written += Listen;
        Assert.Equal("hello", Content.Load<string>("Notes/a"));
        Assert.Null(Content.Load<string>("Notes/b"));
        Assert.Null(Content.Load<string>("Notes/b"));
        Assert.Null(Content.Load<string>("../../etc/hostname"));
        var late = Content.Request<string>("Notes/b");
        Log.Written -= Listen;
        Assert.True(late.IsDone);
        Assert.Equal(["there is no String Notes/b", "there is no String ../../etc/hostname"], lines);
    }

    [Fact]
    public void A_template_comes_with_the_assets_it_needs_and_a_circle_is_cut_not_followed()
    {
        using var content = new ContentFolder(
            ("A.xml", "<Holder Held='B' Text='Note'/>"),
            ("B.xml", "<Holder Held='C'/>"),
            ("C.xml", "<Holder Held='A'/>"),
            ("Note.bytes", "note"));
        var request = Content.Request<GameObject>("A");
        world.Step(0.01f);
        Assert.True(request.IsDone);
        var holder = request.Asset!.Get<Holder>()!;
        Assert.Equal("note"u8, holder.Text!);
        Assert.Equal("B", holder.Held!.Name);
    }

    sealed class Holder : Component
    {
        public GameObject? Held;
        public byte[]? Text;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Unused_assets_go_unless_the_world_keeps_them_and_those_in_use_stay(bool keeps)
    {
        world.KeepsAssets = keeps;
        using var content = new ContentFolder(("Used.txt", "used"), ("Unused.txt", "unused"));
        var used = Content.Load<string>("Used");
        var unused = Watch("Unused");
        var sweep = Content.ReleaseUnused();
        world.Step(0.01f);
        Assert.True(sweep.IsDone);
        Assert.Same(used, Content.Load<string>("Used"));
        Assert.Equal(keeps, unused.IsAlive);
        Assert.Equal("unused", Content.Load<string>("Unused"));

        [MethodImpl(MethodImplOptions.NoInlining)]
        static WeakReference Watch(string path) => new(Content.Load<string>(path));
    }
}
