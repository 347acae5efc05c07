/*
 * Compiles small bodies from one shared plan and one set of moves, then loads them into a World,
 * plays their clips and measures where bones and vertices end up. Compile has to come before
 * Spawn, because its Check opens the compiled content that Spawn loads from. Nothing moves until
 * the world is stepped or played, so tests call Step(0) where they need the first pose in place.
 * Mistakes and the rows of clip events are compared as text, without spawning anything.
 */
using System.Numerics;
using Engine.Animation;
using Engine.Core;
using Engine.Graphics;
using Game.Battle;

namespace Tools.Tests;

public sealed class BodyCompilerTests
{
    /// <summary>
    /// A small skeleton whose numbers the tests rely on. Each place is relative to the parent: the
    /// root is 1 high, and calf and foot each go down 0.45, so the foot stands at 0.1, which is the
    /// sole. Bones marked both exist twice and are found with a side in their name, as in "Bip001 R
    /// Hand".
    /// </summary>
    const string Plan = """
        <Plan sole="0.1">
          <Bone name="Bip001" at="0 1 0" end="0 0.2 0">
            <Bone name="Pelvis" end="0 0.1 0">
              <Bone name="Thigh" at="0.15 0 0" both="true">
                <Bone name="Calf" at="0 -0.45 0.02" part="legs">
                  <Bone name="Foot" at="0 -0.45 -0.02" part="legs" end="0 0 0.2"/>
                </Bone>
              </Bone>
            </Bone>
            <Bone name="Spine" at="0 0.2 0">
              <Bone name="Spine1" at="0 0.2 0">
                <Bone name="UpperArm" at="0.25 0.2 0" both="true">
                  <Bone name="Forearm" at="0.1 -0.3 0">
                    <Bone name="Hand" at="0.1 -0.3 0" end="0.02 -0.1 0">
                      <Bone names="Prop1 Prop2" at="0 -0.05 0" end="0 0 0.2" grip="true"/>
                    </Bone>
                  </Bone>
                </Bone>
              </Bone>
            </Bone>
          </Bone>
          <Limb name="Hand" bones="UpperArm Forearm Hand"/>
          <Limb name="Foot" bones="Thigh Calf Foot" leg="true" bend="0 0 1"/>
          <Point name="Dum_Bottom"/>
          <Point name="Dum_Top" above="true"/>
          <Point name="Dum_Hit" on="Spine1"/>
          <Point name="Dum_WP"/>
        </Plan>
        """;

    /// <summary>
    /// Lengths and keys are in frames, thirty to the second. NATK1 reaches Struck at frame 10,
    /// which puts the right hand in front with the blade pointing along Z. Low sinks the body by
    /// 0.2, which gives the legs room to bend while running.
    /// </summary>
    const string Moves = """
        <Moves>
          <Pose name="Stand" HandR="0.2 -0.8 0.3" bladeR="0 1 0"/>
          <Pose name="Low" from="Stand" body="0 -0.2 0"/>
          <Pose name="Struck" from="Stand" HandR="0 0 1" bladeR="0 0 1" chest="30 0 0"/>
          <Clip name="NIDL" length="30" loop="true" pose="Stand"/>
          <Clip name="RUN" length="15" loop="true" pose="Low"><Gait bounce="0" sway="0"/></Clip>
          <Clip name="NATK1" length="20" keys="0 Stand, 10 Struck In, 20 Stand" hit="10" step="4 10 12"/>
        </Moves>
        """;

    /// <summary>
    /// Builds a project around one body and fails at once if it doesn't compile cleanly, so callers
    /// can go straight to the result. The last part of the name becomes the prefix of the clips, as
    /// in Imp_NATK1. The caller owns the folder and has to dispose of it.
    /// </summary>
    internal static ProjectFolder Compile(string body, string name = "Monster/Imp")
    {
        var project = new ProjectFolder(("Body/Small.plan", Plan), ("Body/Small.moves", Moves), ($"{name}.body", body));
        Assert.Equal("", project.Compile().Mistakes);
        project.Check(); // opens what was compiled
        return project;
    }

    static GameObject Spawn(string path) => EngineObject.Instantiate(Content.Load<GameObject>(path)!);

    [Fact]
    public void A_body_is_a_skeleton_with_points_clips_and_a_mesh_that_follows_it()
    {
        using var project = Compile("""
            <Body plan="Small" moves="Small" size="2" tag="Mob">
              <Loft along="Thigh Calf" rings="0 0.1 0.1, 2 0.05 0.05"/>
              <Solid on="Hand" color="#ff0000"/>
            </Body>
            """);
        var world = new World();
        var imp = Spawn("Monster/Imp");

        Assert.Equal("Mob", imp.Tag);
        var skin = imp.GetBelow<SkinnedMeshRenderer>()!;
        Assert.Equal("Bip001 Pelvis", skin.RootBone!.Name);
        // The last argument is a tolerance, so any height from 1.5 to 3.3 passes.
        Assert.Equal(2.4f, imp.Get<ObjectDummyList>()!.GetDummyTransfom("Dum_Top")!.Position.Y, 0.9f);
        Assert.Contains(skin.Mesh!.Vertices.ToArray(), v => v.Color.R > 0.5f && v.Color.G < 0.1f);

        // The hand's box goes where the hand goes.
        var hand = imp.Transform.FindDescendant("Bip001 R Hand")!;
        var before = hand.Position;
        var still = new Mesh();
        imp.GetBelow<ClipPlayer>()!.Play("Imp_NATK1");
        // A third of a second is frame 10, where the hand is fully stretched out in Struck.
        world.Play(1 / 3f);
        Assert.True(Vector3.Distance(before, hand.Position) > 0.5f);
        // Bake writes the vertices as the bones now hold them. The box on the hand must therefore
        // reach further forward than the hand's own position.
        skin.Bake(still);
        Assert.True(still.Bounds.Highest.Z > hand.Position.Z);
    }

    [Fact]
    public void What_a_hand_holds_points_where_the_pose_says()
    {
        using var project = Compile("""<Body plan="Small" moves="Small"/>""");
        var world = new World();
        var imp = Spawn("Monster/Imp");
        world.Step(0);
        var blade = imp.Transform.FindDescendant("Bip001 Prop1")!;

        // Transforming a unit step along the blade's own Y and taking away its position leaves the
        // direction it points in. Stand asks for straight up, so Y has to be 1.
        Assert.Equal(1, (blade.TransformPoint(Vector3.UnitY) - blade.Position).Y, 0.01f);

        imp.GetBelow<ClipPlayer>()!.Play("Imp_NATK1");
        world.Play(1 / 3f);
        // At frame 10 Struck wants the blade to point forward, so most of its length must now lie
        // along Z.
        Assert.True((blade.TransformPoint(Vector3.UnitY) - blade.Position).Z > 0.8f);
    }

    [Fact]
    public void Nobody_strikes_through_his_own_chest()
    {
        using var project = Compile("""
            <Body plan="Small" moves="Small">
              <Solid on="Spine1" at="0 0.1 0" size="0.5 0.5 0.4"/>
              <Plate on="Prop1" outline="0 0, 0.1 0, 0 1" mirror="true"/>
              <Pose name="Through" from="Stand" HandR="-0.3 -0.3 0.6" bladeR="0 0 -1"/>
              <Clip name="CHOICE" length="20" keys="0 Stand, 2 Through, 18 Through, 20 Stand"/>
              <Clip name="EVENT1" length="20" keys="0 Stand, 8 Stand, 9 Through, 10 Stand, 20 Stand"/>
            </Body>
            """);

        // CHOICE holds Through from frame 2 to 18, and the blends on both sides already cross the
        // chest, which gives frames 1 to 19. EVENT1 is in that pose only at frame 9, and so short
        // a pass is not reported.
        Assert.Equal(
            [
                "Monster/Imp.body:5: what the right hand holds goes through the chest in Imp_CHOICE, "
                    + "for 19 frames from 1 on",
            ], project.Check());
    }

    /// <summary>
    /// Shorter legs and a higher speed must both be made up for by the stride.
    /// </summary>
    [Theory]
    [InlineData(1.0f, 6)]
    [InlineData(0.7f, 12)]
    public void A_foot_on_the_ground_does_not_slide(float legs, float speed)
    {
        using var project = Compile($"""<Body plan="Small" moves="Small" legs="{legs}" speed="{speed}"/>""");
        var world = new World();
        var imp = Spawn("Monster/Imp");
        imp.GetBelow<ClipPlayer>()!.Play("Imp_RUN");
        var foot = imp.Transform.FindDescendant("Bip001 R Foot")!;
        const float frame = 1 / 60f;
        world.Step(0);

        var steps = 0;
        var last = foot.Position;
        for (var i = 0; i < 60; i++)
        {
            // The run clip stays on the spot, so the test carries the body forward itself, as the
            // game would at this speed.
            imp.Transform.Position += new Vector3(0, 0, speed * frame);
            world.Step(frame);
            // The sole is at 0.1, so the foot counts as grounded only if it was down in both
            // frames. Frames in which it lands or lifts are left out.
            if (MathF.Max(last.Y, foot.Position.Y) < 0.1005f)
            {
                // At speed 6 the body covers 0.1 in a frame, and the foot may drift by 0.02 at
                // most.
                Assert.Equal(last.Z, foot.Position.Z, 0.2f * speed * frame); // it would be 1 if it slid along
                steps++;
            }
            last = foot.Position;
        }
        // Without this the test would also pass if the foot never touched the ground.
        Assert.True(steps > 4);
    }

    [Fact]
    public void What_happens_in_a_clip_is_written_beside_it()
    {
        using var project = Compile("""<Body plan="Small" moves="Small" tempo="0.5"/>""");

        var rows = project.Compiled("Motion/Imp.rows")!.Split('\n');

        Assert.Contains("Imp_NATK1\tEvent_Attack\t0\t0\t20\t0", rows); // at half the speed, twice as late
        // The step "4 10 12" is stretched in the same way: 4 becomes 8 and 10 becomes 20, while
        // the 12 stays as written.
        Assert.Contains("Imp_NATK1\tEvent_MoveToTarget\t12\t1\t8\t20", rows);
    }

    /// <summary>
    /// Each case is put on the second line of a body, hence the 2 in each message. A suggestion
    /// follows only where a known name is close: Hnad gets one, Ball doesn't.
    /// </summary>
    [Theory]
    [InlineData("""<Solid on="Hnad"/>""", "Monster/Imp.body:2: there is no bone Hnad (did you mean Hand?)")]
    [InlineData("""<Ball on="Hand"/>""", "Monster/Imp.body:2: there is no shape Ball")]
    [InlineData("""<Solid on="Hand" colour="#ff0000"/>""", "Monster/Imp.body:2: Solid has no colour (did you mean color?)")]
    [InlineData("""<Clip name="NATK1" length="20" pose="Stand"/>""",
        "Monster/Imp.body:2: clip Imp_NATK1 hits nothing: say when, with hit=\"FRAME\"")]
    [InlineData("""<Clip name="INS1" length="20" pose="Stand" hit="3" blow="Dahs"/>""",
        "Monster/Imp.body:2: nobody strikes with blow=\"Dahs\" (did you mean Dash?)")]
    [InlineData("""<Clip name="NATK1" length="20" pose="Stand" hit="30"/>""",
        "Monster/Imp.body:2: clip Imp_NATK1 ends at frame 20, before its Event_Attack at 30")]
    [InlineData("""<Clip name="NATK1" length="20" keys="0 Stnad" hit="3"/>""",
        "Monster/Imp.body:2: there is no pose Stnad (did you mean Stand?)")]
    public void Mistakes_are_named_with_their_line(string line, string message)
    {
        // Doesn't go through Compile above, which would fail on the very mistakes wanted here.
        using var project = new ProjectFolder(("Body/Small.plan", Plan), ("Body/Small.moves", Moves),
            ("Monster/Imp.body", $"<Body plan=\"Small\" moves=\"Small\">\n{line}\n</Body>"));

        Assert.Equal(message, project.Compile().Mistakes);
    }
}
