/*
 * Tests how queued input becomes the state of fingers, keys and stick in each frame. Hand queues
 * what a person does, and a step of the world takes from the queue what fits into one frame. The
 * static Fingers, Keys and Gamepad are read after that. Each test has its own world and hand.
 */
using System.Numerics;
using Engine.Core;
using Engine.Input;

namespace Engine.Tests;

public class InputTests
{
    readonly World world = new();
    readonly Hand hand = new();

    /// <summary>What a frame shows of a finger.</summary>
    string See(int finger = 0)
    {
        // Every call uses up a frame, so calls in a row show frames in a row.
        world.Step(0.03f);
        if (Fingers.Find(finger) is not { } seen)
            return "-";
        // The order matters: a finger that has just gone down is also down, and the first fitting
        // case wins.
        var state = seen switch
        {
            { WentDown: true } => "went down",
            { WentUp: true } => "went up",
            { IsDown: true } => "down",
            _ => "up",
        };
        return $"{state} at {seen.Position.X}, came {seen.Movement.X}";
    }

    [Fact]
    public void A_tap_that_is_shorter_than_a_frame_takes_two()
    {
        // Two clicks in the queue at once take four frames, as down and up never share one.
        // Movement counts from the last place: 10 from 0, then 20 from 10.
        hand.Click(new(10, 0));
        hand.Click(new(30, 0));
        Assert.Equal("went down at 10, came 10", See());
        Assert.Equal("went up at 10, came 0", See());
        Assert.Equal("went down at 30, came 20", See());
        Assert.Equal("went up at 30, came 0", See());
        Assert.Equal("up at 30, came 0", See());
    }

    [Fact]
    public void A_finger_goes_down_where_it_touched_and_is_there_until_it_left()
    {
        // A touch has no place before it lands, so it came 0, not 10. Both moves then fall into
        // the next frame and add up to 60.
        hand.Down(new(10, 0), finger: 2);
        hand.Move(new(50, 0), finger: 2);
        hand.Move(new(70, 0), finger: 2);
        Assert.Equal("went down at 10, came 0", See(2));
        Assert.Equal("down at 70, came 60", See(2));
        Assert.Equal("down at 70, came 0", See(2));
        hand.Up(2);
        Assert.Equal("went up at 70, came 0", See(2));
        Assert.Equal("-", See(2));
        Assert.Equal(1, Fingers.All.Length); // the mouse
    }

    [Fact]
    public void Keys_hold_for_a_frame_and_text_comes_whole()
    {
        hand.Press(Key.Escape);
        hand.Type("가🙂");
        world.Step(0.03f);
        Assert.True(Keys.WentDown(Key.Escape) && Keys.AnyWentDown && !Keys.WentUp(Key.Escape));
        // The letters waited behind Escape and come with its release. The second takes two chars
        // in UTF-16 but is a single stroke.
        world.Step(0.03f);
        Assert.True(Keys.WentUp(Key.Escape) && !Keys.IsDown(Key.Escape) && !Keys.AnyWentDown);
        Assert.Equal(["가", "🙂"], Keys.Strokes.ToArray().Select(stroke => char.ConvertFromUtf32(stroke.Letter)));
        world.Step(0.03f);
        Assert.Equal(0, Keys.Strokes.Length);
        // Alt goes down like other keys but doesn't count as any key.
        hand.Press(Key.Alt);
        world.Step(0.03f);
        Assert.True(Keys.WentDown(Key.Alt) && !Keys.AnyWentDown);
        world.Step(0.03f);
        Assert.True(hand.IsDone);
    }

    [Fact]
    public void A_new_world_knows_nothing_of_what_was_pressed_before()
    {
        hand.Hold(Key.A);
        hand.Tilt(Vector2.UnitX);
        world.Step(0.03f);
        Assert.True(Keys.IsDown(Key.A) && Gamepad.LeftStick == Vector2.UnitX);
        // The static state follows the newest world, so what is held in the first must not show
        // here.
        using var next = new World();
        next.Step(0.03f);
        Assert.False(Keys.IsDown(Key.A) || Gamepad.LeftStick != default);
    }

    [Fact]
    public void A_held_finger_tells_of_itself_once_in_every_frame()
    {
        var gestures = new GameObject("Gestures").Add<Gestures>();
        var seen = new List<string>();
        gestures.Down.Add(f => seen.Add($"{f.Index} down"));
        gestures.Moved.Add(f => seen.Add($"{f.Index} moved"));
        gestures.Rested.Add(f => seen.Add($"{f.Index} rested"));
        gestures.Up.Add(f => seen.Add($"{f.Index} up"));
        hand.Down(default, finger: 1);
        world.Step(0.03f);
        world.Step(0.03f);
        // Moved and lifted within one frame, the finger reports only that it went up. The last
        // step adds nothing, since it is gone.
        hand.Move(new(5, 0), finger: 1);
        hand.Up(1);
        world.Step(0.03f);
        world.Step(0.03f);
        Assert.Equal(["1 down", "1 rested", "1 up"], seen);
    }
}
