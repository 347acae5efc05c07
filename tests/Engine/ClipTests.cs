/*
 * Tests how ClipPlayer blends, ends, restarts and lets go of clips, and how clips are read from
 * text. Each test gets a fresh world with an actor and a hand below it, and two clips that slide
 * the hand along different axes, so its position tells how much of each clip is in the pose. Time
 * passes only through world.Step and world.Play.
 */
using System.Numerics;
using Engine.Animation;
using Engine.Core;

namespace Engine.Tests;

public sealed class ClipTests
{
    const float Frame = 1 / 30f;

    readonly World world = new();
    readonly ClipPlayer player = new GameObject("Actor").Add<ClipPlayer>();
    readonly Transform hand;

    public ClipTests()
    {
        hand = new GameObject("Hand", player.Transform).Transform;
        // A resting place that neither clip ever sets, so that a return to it can be told from a
        // pose.
        hand.LocalPosition = new(0, 0, 5);
        // Run covers 10 along x in half a second and Strike 10 along y in one, so during Strike y
        // is its time times 10.
        player.AddClip(Slide("Run", 0.5f, loops: true, "Hand", new(10, 0, 0)));
        player.AddClip(Slide("Strike", 1, loops: false, "Hand", new(0, 10, 0)));
    }

    /// <summary>A clip that moves something from the origin to a place.</summary>
    static Clip Slide(string name, float length, bool loops, string target, Vector3 to) =>
        new(name, length, loops, [new(target, TrackKind.Position, [Vector4.Zero, new(to, 0)])]);

    [Fact]
    public void A_clip_fades_in_to_exactly_all_of_the_pose_and_moves_bones_only()
    {
        player.Play("Run");
        // 0.3 of 0.5 seconds: x is at about 6.
        world.Play(0.3f);
        var before = hand.LocalPosition;

        player.CrossFade("Strike", 0.1f);
        Assert.Equal(0, player["Strike"]!.Weight);
        // One frame is a third of the fade, so x falls but doesn't vanish. The 0.1 seconds after
        // it carry the fade past its end.
        world.Step(Frame);
        Assert.InRange(hand.LocalPosition.X, 0.1f, before.X); // some of the run is left
        world.Play(0.1f);

        Assert.Equal(1, player["Strike"]!.Weight);
        Assert.Equal(0, player["Run"]!.Weight);
        // Exactly 0, without tolerance: no rest of the old clip may stay in the pose.
        Assert.Equal(0, hand.LocalPosition.X);
        Assert.Equal(player["Strike"]!.Time * 10, hand.LocalPosition.Y, 1e-4f);
        Assert.Equal(Vector3.Zero, player.Transform.LocalPosition);
    }

    [Fact]
    public void A_clip_that_plays_once_leaves_its_last_pose_while_its_time_goes_on()
    {
        player.Play("Strike");
        world.Play(1.5f);

        Assert.False(player.IsPlaying("Strike"));
        Assert.Equal(10, hand.LocalPosition.Y);
        // The clip is 1 long, so 1.5 shows that the time isn't held at the end as the pose is.
        Assert.Equal(1.5f, player["Strike"]!.NormalizedTime, 1e-3f);

        player.CrossFade("Run", 0.2f);
        // One frame of a 0.2 fade leaves Strike some weight, and that is the case in question: it
        // must start anew, not go on from 1.5.
        world.Step(Frame);
        player.CrossFade("Strike", 0.2f); // it was still fading out
        Assert.Equal(0, player["Strike"]!.Time);
        Assert.True(player.IsPlaying("Strike"));
    }

    [Fact]
    public void A_clip_fades_into_itself_from_where_it_was()
    {
        player.Play("Strike");
        world.Play(0.8f);

        player.CrossFade("Strike", 0.2f);
        // The hand was at 8. After a sixth of the fade it is near 7, where a plain restart would
        // have thrown it to about 0.3.
        world.Step(Frame);

        Assert.InRange(hand.LocalPosition.Y, 5, 8);
        world.Play(0.2f);
        Assert.Equal(player["Strike"]!.Time * 10, hand.LocalPosition.Y, 1e-4f);
    }

    [Fact]
    public void Speed_is_set_ahead_of_play_and_0_freezes()
    {
        player["Run"]!.Speed = 2;
        player.Play("Run");
        world.Play(0.5f);
        // Half a second at speed 2 is one second of clip, two rounds of 0.5. The count isn't
        // wrapped when the clip loops.
        Assert.Equal(2, player["Run"]!.NormalizedTime, 1e-3f);

        player["Run"]!.Speed = 0;
        world.Play(0.5f);
        Assert.Equal(2, player["Run"]!.NormalizedTime, 1e-3f);
        Assert.True(player.IsPlaying("Run"));
    }

    [Fact]
    public void What_a_clip_leaves_alone_goes_back_to_where_it_was()
    {
        var head = new GameObject("Head", player.Transform).Transform;
        player.AddClip(Slide("Nod", 1, loops: false, "Head", Vector3.One));
        player.Play("Strike");
        world.Play(0.5f);

        player.Play("Nod");
        world.Play(0.5f);
        // Nod has no track for the hand, so it is back at its place from before Strike.
        Assert.Equal(new(0, 0, 5), hand.LocalPosition);

        hand.LocalPosition = Vector3.One; // it is the game's again
        world.Step(Frame);
        Assert.Equal(Vector3.One, hand.LocalPosition);
        Assert.True(head.LocalPosition.X > 0);
    }

    [Fact]
    public void A_steady_frame_of_clips_allocates_nothing()
    {
        player.Play("Run");
        // Lets whatever is allocated at the start happen before the count. The 100 frames then
        // hold several rounds of Run, which has 15 frames, so looping is covered as well.
        world.Play(2);
        Assert.Equal(0, Garbage.Of(() => world.Play(100 * Frame, Frame)));
    }

    [Fact]
    public void Clips_are_written_as_text()
    {
        using var content = new ContentFolder(("Door.clip", """
            <Clip length="2">
              <Track on="Leaf" rotation="0 0 0 0, 1 0 200 0, 2 0 0 0" scale="0 1, 2 3" ease="Linear"/>
              <Track on="Lamp" active="0 false, 1 true"/>
            </Clip>
            """));
        var leaf = new GameObject("Leaf", player.Transform).Transform;
        var lamp = new GameObject("Lamp", player.Transform);
        player.AddClip(Content.Load<Clip>("Door")!);
        player.Play("Door");

        // Halfway to the key at 1, yaw is 100 of 200. Going the short way round would give -80
        // instead, so this also shows that angles are blended as numbers.
        world.Play(0.5f);
        Assert.Equal(100, leaf.LocalYaw, 0.1f);
        Assert.Equal(1.5f, leaf.LocalScale.Y, 1e-3f);
        Assert.False(lamp.ActiveSelf);

        // Now at 1.5, behind the key that switches the lamp on.
        world.Play(1);
        Assert.True(lamp.ActiveSelf);
    }

    [Theory]
    [InlineData("""<Track on="Leaf" scle="0 1"/>""", "Bad.clip:1: scle: a track has no such value (did you mean scale?)")]
    [InlineData("""<Track on="Leaf" scale="3 1"/>""", "Bad.clip:1: scale: \"3 1\" is not a time up to 2 with a value behind it")]
    public void Mistakes_in_a_clip_are_named(string track, string message)
    {
        using var content = new ContentFolder(("Bad.clip", $"<Clip length=\"2\">{track}</Clip>"));
        var said = "";
        // Texts are joined, so the comparison below also fails if the mistake is reported twice.
        void Hear(Severity level, string text, Exception? e) => said += text;
        // Log is shared by everything, so the listener is taken off again right after the load.
        Log.Written += Hear;
        Assert.Null(Content.Load<Clip>("Bad"));
        Log.Written -= Hear;
        Assert.Equal(message, said);
    }
}
