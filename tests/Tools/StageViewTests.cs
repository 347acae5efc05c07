/*
 * Drives the stage viewer in a hidden window by pressing keys and clicking, then compares where
 * the walker stands. The constructor compiles the stage, opens the window, places the stage and
 * builds the viewer on it. Time passes only when Play steps the window, so a key acts for as many
 * steps as are played while it is held.
 */
using System.Numerics;
using Engine.Core;
using Engine.Device;
using Engine.Input;
using Tools.View;

namespace Tools.Tests;

/// <summary>Walks through a stage as somebody who builds one would, in the viewer's own window.</summary>
public sealed class StageViewTests : IDisposable
{
    /// <summary>
    /// The ground reaches from -10 to 10 in x and from -5 to 5 in z. Area 3 is a strip across its
    /// whole depth, from x = 4 to x = 6, which key 3 shuts and opens.
    /// </summary>
    const string Stage = """
        <Object>
          <Ground Size="20 10"/>
          <Ground Area="3" Size="2 10" pos="5 0 0"/>
          <Object name="StartPoint"/>
        </Object>
        """;

    readonly ProjectFolder project = new(("Yard.xml", Stage));
    readonly World world = new();
    readonly Window window;
    readonly Walker walker;
    readonly Hand hand;

    public StageViewTests()
    {
        // On Linux a window needs a display, even a hidden one; without DISPLAY the test is
        // skipped rather than failed.
        var hasScreen = !OperatingSystem.IsLinux() || !string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY"));
        Assert.SkipUnless(hasScreen, "there is no screen");
        project.Compile();
        window = new(world, nameof(StageViewTests), hidden: true);
        EngineObject.Instantiate(Content.Load<GameObject>("Yard")!);
        walker = StageView.Build();
        hand = new();
    }

    public void Dispose()
    {
        window?.Dispose();
        project.Dispose();
    }

    void Hold(Key key, float seconds)
    {
        hand.Hold(key);
        Play(seconds);
        hand.Release(key);
        // A few steps without the key, so that the release is taken in before anyone looks at the
        // position.
        Play(0.1f);
    }

    void Play(float seconds)
    {
        // Two seconds are 60 steps; a part of a step counts as a whole one.
        for (var i = 0; i < seconds * 30; i++)
            window.Step(1 / 30f);
    }

    void Is(float x, float z)
    {
        // Height counts as well: the walker has to be within 0.1 of the point at y = 0.
        var place = walker.Transform.Position;
        Assert.True(Vector3.Distance(new(x, 0, z), place) < 0.1f, $"expected {x} {z}, got {place}");
        // With SHOTS set to a folder, each check also saves a picture there, which takes one more
        // step of time.
        if (Environment.GetEnvironmentVariable("SHOTS") is { } folder)
            window.Step(1 / 30f, Path.Combine(folder, $"walk {x} {z}.png"));
    }

    [Fact]
    public void One_can_try_out_walls_fences_and_pins()
    {
        Hold(Key.Up, 2);
        Is(0, 5);                // the wall
        hand.Press(Key.Digit3);  // shut
        Hold(Key.Right, 3);
        Is(4, 5);
        hand.Press(Key.Digit3);  // open
        Hold(Key.Right, 1f / 6); // onto the strip
        hand.Press(Key.Digit3);  // which is shut under him: he walks off, and can't come back
        Hold(Key.Right, 2);
        Is(10, 5);
        Hold(Key.Left, 2);
        Is(6, 5);
        hand.Press(Key.P);
        Hold(Key.Right, 1);
        // Pinned by P, he stays where he was although the key is held for a second.
        Is(6, 5);
        hand.Press(Key.P);
        // The strip must be open again, as the way from x = 6 to the middle leads across it.
        hand.Press(Key.Digit3);
        hand.Click(Screen.Size / 2);
        Play(3);
        Is(0, 0);
    }
}
