/*
 * Plays cut-scenes, camera states and chance remarks in a real battle, and checks that the hero,
 * the camera and the controls come back as they were. Most scenes are short XML texts that Load
 * writes into the game's folder and reads back through the scene manager. Tests then step the
 * shared battle by seconds and compare what they see with values taken before the scene. Because
 * the fixture's world outlives each test, the constructor opens the stage anew.
 */
using System.Numerics;
using Engine.Core;
using Engine.UI;
using Game.Battle;
using Game.Model;
using Game.Stage;
using Game.UI.Framework;
using Game.UI.InGame;
using Rules.Tables;

namespace Game.Tests;

/// <summary>Cut-scenes and the camera, in a battle.</summary>
public sealed class StageCutSceneTests : IClassFixture<StageFixture>
{
    const string Path = """<CameraPath Points="0 9 -9, 9 9 0, 0 9 9"><With is="CameraPathAnimator" PathSpeed="20"/></CameraPath>""";
    /// <summary>
    /// The record finds its path by name among its own children, so the CameraPath has to stay
    /// inside the Object.
    /// </summary>
    const string Flight = $"""
        <EventCameraPath><Object record="m_contextArray" path="./CameraPath" interval="0.2">{Path}</Object></EventCameraPath>
        """;

    readonly StageFixture stage;

    static VezCameraManager Cameras => VezCameraManager.Instance;

    /// <summary>
    /// Measured from the hero, so that a camera which merely follows a moving hero gives the same
    /// value.
    /// </summary>
    static Vector3 CameraOffset => Cameras.Camera!.Transform.Position - StageFixture.Hero.Transform.Position;

    /// <summary>
    /// xUnit makes a new instance for each case, so each starts from a fresh second stage and an
    /// empty error list. The hero is Sina, on which the clip name expected further down depends.
    /// </summary>
    public StageCutSceneTests(StageFixture stage)
    {
        this.stage = stage;
        stage.Open(2, CharacterConstant.SINA);
    }

    /// <summary>
    /// Writes the clips into a scene attached to the player and loads it by its file name. The name
    /// is new on each call, so one test can't get the scene of another. Both arguments go into the
    /// XML as they are and must be well formed there.
    /// </summary>
    EventScene Load(string clips, string settings = "")
    {
        var name = $"{Guid.NewGuid():N}_CUT";
        var folder = Directory.CreateDirectory($"{stage.Game.Folder}/EventScene");
        File.WriteAllText(
            $"{folder.FullName}/{name}.xml",
            $"""<EventScene m_attatchType="Player" {settings}>{clips}</EventScene>""");
        return VezEventSceneManager.Instance.LoadEventScene(name)!;
    }

    /// <summary>
    /// Each case is another way to move the camera. The clip is played twice, since state left over
    /// from the first run would show as a different place in the second.
    /// </summary>
    [Theory]
    [InlineData(Flight)]
    [InlineData("""<EventCameraState m_length="1"><Object record="m_patternContext" startType="CurrentCamera" endType="Target" endOffset="0 2 4" rotate="0.5"/></EventCameraState>""")]
    [InlineData("""<EventCameraState m_state="Skill" m_length="1"><Object record="m_skillContext" endOffset="0 2 5" m_endLerpTime="0.2"/></EventCameraState>""")]
    [InlineData("""<EventCameraState m_state="PVPStart" m_length="1"><Object record="m_pvpContext" holdPosition="1 2 3"/></EventCameraState>""")]
    [InlineData("""<EventCameraAnim m_cameraAnimArray="EventScene/Anim/BossCamera" m_fCameraAnimScale="2" m_fovInterpolateLength="0.2"/>""")]
    [InlineData("""<EventCameraControl m_length="1" m_changeNormalCameraTarget="true" m_changeTarget="./Far" m_fovZoom="true" m_fovChange="9"><Object name="Far" pos="9 0 0"/></EventCameraControl>""")]
    public void A_clip_takes_the_camera_the_same_way_each_time_and_gives_it_back(string clip)
    {
        var scene = Load(clip);
        var usual = CameraOffset;
        var seen = new List<Vector3>();

        for (var time = 0; time < 2; time++)
        {
            scene.PlayScene(false);
            // Both runs are sampled at the same 0.7 s, or their places couldn't be compared.
            stage.Play(0.7f);
            seen.Add(CameraOffset);
            Assert.True(stage.PlayUntil(() => !scene.IsPlaying, 5));
            // The camera gets a second to settle after the scene before its offset is compared
            // with the usual one.
            stage.Play(1);
            Assert.Equal(0, Vector3.Distance(usual, CameraOffset), 0.1);
            // The field of view is checked apart from the place, as the last clip changes it as
            // well.
            Assert.Equal(VezCameraManager.DefaultValue.Fov, Cameras.Camera!.FieldOfView);
        }

        // More than 3 away proves that the clip took hold at all; without this, a clip that did
        // nothing would pass the other checks.
        Assert.True(Vector3.Distance(usual, seen[0]) > 3, $"it stayed at {seen[0]}");
        Assert.True(Vector3.Distance(seen[0], seen[1]) < 1, $"{seen[0]}, then {seen[1]}");
        Assert.Empty(stage.Errors);
    }

    /// <summary>
    /// Each case ends the same scene by another route, and the same state is expected after all
    /// five.
    /// </summary>
    [Theory]
    [InlineData("runs out")]
    [InlineData("is stopped")]
    [InlineData("is switched off")]
    [InlineData("is destroyed")]
    [InlineData("loses the camera")]
    public void The_hands_come_back_however_a_scene_ends(string how)
    {
        var scene = Load($"""<EventPauseGame m_length="2"/>{Flight}""");
        var hands = VezControllerManager.Instance;
        hands.EAutoMode = eAutoMode.Mode_Auto;
        scene.PlayScene(false);
        stage.Play(0.5f);
        // During the scene the hands are held and automatic walking is off, although the mode was
        // set just before. This makes sure that there is something to give back.
        Assert.True(hands.IsWarping() && !hands.IsAutoMoveMode && VezEventSceneManager.Instance.IsAnyScenePlaying());

        // "runs out" has no case here: nothing is done, and the scene reaches its own end during
        // the next 2 s.
        switch (how)
        {
            case "is stopped":
                scene.StopScene();
                break;
            case "is switched off":
                scene.GameObject.SetActive(false);
                break;
            case "is destroyed":
                EngineObject.Destroy(scene.GameObject);
                break;
            case "loses the camera":
                Cameras.ReturnToNormal();
                break;
        }
        // With the 0.5 s before, this makes 2.5 s, longer than the 2 s pause in the scene.
        stage.Play(2);

        Assert.False(hands.IsWarping() || VezEventSceneManager.Instance.IsAnyScenePlaying());
        // The player's choice of automatic mode has to survive the scene, and not fall back to
        // manual.
        Assert.Equal((eAutoMode.Mode_Auto, eCameraState.Normal), (hands.EAutoMode, Cameras.GetCurrentStateType()));
    }

    /// <summary>
    /// The scene waits 2 s, then its longest clip ends at 0.5 + 1 = 1.5 s, so it stops at 3.5 s.
    /// The second clip, over after 0.1 s, doesn't shorten that.
    /// </summary>
    [Fact]
    public void A_scene_keeps_its_times_and_one_without_clips_is_over_at_once()
    {
        var scene = Load(
            """<EventCameraControl m_startTime="0.5" m_length="1"/><EventCameraControl m_length="0.1"/>""",
            """m_startTime="2" """);
        // A sound clip with nothing set adds no length, so this scene runs all its callbacks
        // within PlayScene.
        var empty = Load("<EventSound/>");
        var heard = new List<string>();
        var start = Time.Now;
        foreach (var one in (EventScene[])[empty, scene])
        {
            // The times are rounded, the stop to half seconds, so that the length of a frame
            // doesn't matter to the expected texts.
            one.AddCallbackToPlay(() => heard.Add($"play {Time.Now - start:0.0}"));
            one.AddCallbackToDelayPlay(() => heard.Add($"begin {Time.Now - start:0}"));
            one.AddCallbackToStop(() => heard.Add($"stop {Math.Round((Time.Now - start) * 2) / 2}"));
            one.PlayScene(false);
        }
        Assert.False(empty.IsPlaying);
        stage.Play(1);
        // Playing a scene that is still waiting must change nothing. A restart here would add a
        // second "play" and move the stop to 1 + 3.5 = 4.5 s.
        scene.PlayScene(false);
        stage.Play(4);

        Assert.Equal(["play 0.0", "begin 0", "stop 0", "play 0.0", "begin 2", "stop 3.5"], heard);
    }

    /// <summary>
    /// The scene names Resiak's clip, but the hero is Sina, so the clip with the same ending from
    /// her own set is expected.
    /// </summary>
    [Fact]
    public void A_hero_plays_its_own_clip_in_place_of_anothers_and_is_put_back()
    {
        var hero = StageFixture.Hero;
        var scene = Load("""
            <EventActorAnim m_startTime="0.3" pos="3 0 0" m_listAnimClip="Player/Resiak/Ani/Resiak_RAGE"/>
            """);
        var place = hero.Transform.Position;
        scene.PlayScene(false);
        // Stopped before the clip's start at 0.3 s, the scene hasn't moved the hero, so the place
        // must match exactly.
        scene.StopScene();
        Assert.Equal(place, hero.Transform.Position);

        scene.PlayScene(false);
        // 0.6 s is past the clip's start, so the hero stands at the clip's offset of 3.
        stage.Play(0.6f);
        Assert.Equal("Sina_RAGE", hero.GetBelow<Engine.Animation.ClipPlayer>()!.Current!.Name);
        Assert.Equal(3, Vector3.Distance(place, hero.Transform.Position), 0.1);

        Assert.True(stage.PlayUntil(() => !scene.IsPlaying));
        Assert.Equal(0, Vector3.Distance(place, hero.Transform.Position), 0.1);
    }

    /// <summary>
    /// The first clip makes the monster, and the second finds the same one by its template ID and
    /// doubles its size from 0.2 s on. The third moves the hero along a path.
    /// </summary>
    [Fact]
    public void A_monster_is_made_for_a_scene_and_goes_with_it_and_a_path_carries_the_hero()
    {
        var place = StageFixture.Hero.Transform.Position;
        var scene = Load("""
            <EventActorAnim m_actorType="MonsterTemplate" m_actorTemplateID="1001" pos="0 0 3"
                            m_listAnimClip="Monster/Ani/Rasp_NATK1" m_length="2"/>
            <EventActorControll m_startTime="0.2" m_actorType="MonsterTemplate" m_actorTemplateID="1001"
                                m_scaleActor="true" m_scale="2 2 2"/>
            <EventActorPath m_pathAnimator="./CameraPath">
              <CameraPath Points="0 0 0, 2 4 0, 4 0 0"><With is="CameraPathAnimator" PathSpeed="8"/></CameraPath>
            </EventActorPath>
            """);
        scene.PlayScene(false);
        // The path peaks at height 4 in its middle, and the check for more than 3 only holds near
        // there. Changing the path's speed or this time means changing both.
        stage.Play(0.6f);
        Assert.Empty(stage.Errors);
        Assert.Equal(2, VezPlayerManager.Instance.GetMonsterOfKind(1001)!.Transform.LocalScale.X);
        Assert.True(StageFixture.Hero.Transform.Position.Y > 3);

        // At 2.6 s the monster's 2 s are over and it is gone. The hero stays at the path's end, 4
        // to the side, unlike after an animation clip, which puts him back.
        stage.Play(2);
        Assert.Null(VezPlayerManager.Instance.GetMonsterOfKind(1001));
        Assert.Equal(0, Vector3.Distance(place + new Vector3(4, 0, 0), StageFixture.Hero.Transform.Position), 0.1);
        Assert.Empty(stage.Errors);
    }

    /// <summary>
    /// The pause is set in the normal state and lifted in the pattern state. If the normal state
    /// missed that, it would stay paused once the 0.1 s pattern is over.
    /// </summary>
    [Fact]
    public void A_pause_of_the_camera_ends_whichever_state_hears_of_it()
    {
        var usual = CameraOffset;
        Cameras.PauseCamera(true);
        var pattern = new CameraFsmPatternContext { length = 0.1f, endOffset = Vector3.One };
        Cameras.ChangeCameraState(eCameraState.Pattern, pattern);
        Cameras.PauseCamera(false);
        stage.Play(0.5f);

        // A camera that is still paused would be left 3 behind, far outside the tolerance of 0.1.
        StageFixture.Hero.SetForcePosition(StageFixture.Hero.Transform.Position + new Vector3(3, 0, 0));
        stage.Play(0.1f);

        Assert.Equal(0, Vector3.Distance(usual, CameraOffset), 0.1);
    }

    [Fact]
    public void A_shake_moves_the_picture_and_not_the_camera_and_is_soon_over()
    {
        var camera = Cameras.Camera!;
        var usual = CameraOffset;

        Cameras.PlayShake(eShakeType.Critical2);
        // A single frame is enough to see the shake, which is kept in Shift and leaves the
        // camera's Transform alone.
        stage.Game.World.Step(1 / 30f);
        Assert.NotEqual(default, camera.Shift);
        Assert.Equal(0, Vector3.Distance(usual, CameraOffset), 0.1);

        stage.Play(0.4f);
        Assert.Equal(default, camera.Shift);
    }

    [Fact]
    public void A_scene_that_is_made_by_code_knows_its_clips_and_plays_them()
    {
        var scene = Load("");
        foreach (var kind in Enum.GetValues<eEventComponentType>())
        {
            // These two values have no clip of their own, and AddNewEvent answers null for them.
            var isKnown = kind is not (eEventComponentType.ActorSmallTalk or eEventComponentType.Max);
            var clip = scene.AddNewEvent(kind, (int)kind);
            Assert.Equal(isKnown ? kind : null, clip?.GetEventType());
            // Switched off, so that these clips neither play nor count towards the length: only
            // the talk box below may, with 0.5 + 2 = 2.5 s.
            clip?.GameObject.SetActive(false);
        }
        var words = scene.AddNewEvent<EventActorTalkbox>(0.5f);
        words.m_uiTalkboxTID = 1;
        words.Length = 2;
        Assert.Equal((2.5f, "ActorTalkbox (PC)"), (scene.RecalculateLength(), words.GetDesc()));

        scene.PlayScene(false);

        Assert.True(stage.PlayUntil(() => Says("You're late. Good."), 2));
        // The bubble has to go when the scene does, and not stay on the screen.
        Assert.True(stage.PlayUntil(() => !scene.IsPlaying && !Says("You're late. Good."), 5));
        Assert.Empty(stage.Errors);

        static bool Says(string line) => GameMainUI.Current!.GameObject
            .GetAllBelow<TalkboxHUD>()
            .Exists(bubble => bubble.GetBelow<Text>()?.Value == line);
    }

    /// <summary>
    /// Group 0 stands for silence. Of 300 picks 100 to 260 may be silent, which leaves at least 40
    /// to bring up all 8 lines. The bounds are wide because the picks are random.
    /// </summary>
    [Fact]
    public void What_is_said_by_chance_is_never_the_same_twice_running_and_often_nothing()
    {
        var said = Enumerable.Range(0, 300).Select(_ => SmallTalkUI.PickIngameGroupID(2)).ToList();

        Assert.InRange(said.Count(line => line == 0), 100, 260);
        // Silences are dropped before neighbours are compared, so a line may not return even after
        // a pause: 3, 0, 3 would fail.
        var spoken = said.FindAll(line => line != 0);
        Assert.DoesNotContain(spoken.Zip(spoken.Skip(1)), pair => pair.First == pair.Second);
        Assert.All(spoken.Distinct(), line => Assert.NotEmpty(Tables.Script.FindAllContext(line)));
        Assert.Equal(8, spoken.Distinct().Count());
    }
}
