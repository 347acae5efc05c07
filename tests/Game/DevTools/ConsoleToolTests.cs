using System.Diagnostics;
using System.Numerics;
using Engine.Animation;
using Engine.Core;
using Engine.Input;
using Game.DevTools;
using OvrinCommon;

namespace Game.Tests;

public class ConsoleToolTests
{
    sealed class Sample : BaseCommand
    {
        public Sample() : base("sample")
        {
            ConnectAction((bool _) => { });
            ConnectAction((uint _) => { });
            ConnectAction((int _) => { });
            ConnectAction((float _) => { });
            ConnectAction((string _, string _) => { });
        }
    }

    [Theory]
    [InlineData("TRUE", "0")]
    [InlineData("1", "1 2 3")]
    [InlineData("-1", "2 3")]
    [InlineData("3000000000", "1 3")]
    [InlineData("NaN", "")]
    [InlineData("a 1", "4")]
    public void Every_handler_that_takes_the_arguments_fits(string arguments, string handlers) =>
        Assert.Equal(handlers, string.Join(' ', new Sample().GetMatchingIndex(arguments.Split(' '))));

    [Fact]
    public void The_tool_camera_fits_its_model_follows_the_mouse_and_looks_as_a_battle_does()
    {
        using var world = new World();
        var hand = new Hand();
        var camera = new GameObject("Camera").Add<CameraMovementForTool>();
        world.Play(0.2f);
        camera.SetDefaultValue(3);
        Assert.Equal(10.4f, camera.Transform.Position.Length(), 0.01f);

        hand.Wheel(4);
        hand.Down(new(100, 100));
        world.Play(0.2f);
        hand.Move(new(460, 100));
        world.Play(0.2f);
        Assert.Equal(8.4f, camera.Transform.Position.Length(), 0.01f);
        Assert.Equal(0, camera.Transform.Position.Z, 0.01f); // a quarter of the way round

        camera.SetCameraType(eCameraType.InGame);
        world.Play(2);
        Assert.True(Vector3.Distance(new(-23.45f, 25, 23.45f), camera.Transform.Position) < 0.2f);
    }

    [Fact]
    public void The_lengths_of_a_models_clips_are_written_down()
    {
        using var game = GameFixture.Whole();
        var model = EngineObject.Instantiate(Base.Content.Load<GameObject>("Monster/Quill")!);
        var clip = model.GetBelow<ClipPlayer>()!.DefaultClip!;
        var all = new AllCharacterAnimationMap();
        var writer = model.Add<PlayerObjectForServer>();
        model.Transform.LocalScale = new(2);
        writer.SetInfo();
        Assert.Equal((Vector3.One, clip.Name[..clip.Name.LastIndexOf('_')]), (model.Transform.LocalScale, writer.AniNamePrefix));
        writer.StartRoutine(writer.SelectAnimation(7, all));
        game.World.Play(3);
        Assert.Equal(MathF.Round(clip.Length * 30), all.Charactermap[7].Animmap[clip.Name].NFrameMax);
    }

    [Fact]
    public void A_report_on_the_sources_is_read_by_its_names()
    {
        var info = new SvnInfo("Repository Root: file:///work:2\r\nRevision: 40\r\nRevision: 41\r\n");
        Assert.Equal((41, "file:///work:2", ""), (info.Revision, info.RepositoryRoot, info.GetValue("Author")));
    }

    [Fact]
    public void A_profiler_hears_of_the_stretches_that_are_marked()
    {
        new ProfilingScope("Unheard").Dispose();
        var heard = new List<string>();
        using var profiler = new ActivityListener
        {
            ShouldListenTo = source => source.Name == ProfilingScope.SourceName,
            Sample = (ref _) => ActivitySamplingResult.AllData,
            ActivityStopped = stretch => heard.Add(stretch.DisplayName),
        };
        ActivitySource.AddActivityListener(profiler);

        using (new ProfilingScope("Load {0}", "Lobby"))
            new ProfilingScope("Inner").Dispose();

        Assert.Equal(["Inner", "Load Lobby"], heard);
    }
}
