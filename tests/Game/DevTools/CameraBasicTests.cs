using System.Numerics;
using Engine.Assets.Templates;
using Engine.Core;
using Engine.Input;
using Game.DevTools;

namespace Game.Tests;

public class CameraBasicTests
{
    [Fact]
    public void The_mouse_leads_it_round_its_target_and_turns_it_on_the_spot()
    {
        using var world = new World();
        var hand = new Hand();
        TypeNames.Add(typeof(CameraBasic).Assembly);
        using var content = new ContentFolder(("Look.xml", """
            <Object>
              <CameraBasic pos="0 10 -100"><Object record="S_BasicCamOrbit" LookAtTarget="../../Target"/></CameraBasic>
              <Object name="Target"/>
            </Object>
            """));
        var camera = EngineObject.Instantiate(Content.Load<GameObject>("Look")!).GetBelow<CameraBasic>()!;
        var at = camera.Transform;
        world.Step(0.1f);

        hand.Down(new(100, 100));
        hand.Move(new(200, 100));
        Play();
        Assert.Equal(new(-MathF.Sin(0.4f) * 100, 10, -MathF.Cos(0.4f) * 100), at.Position, Near);
        Assert.Equal(Vector3.Normalize(-at.Position), at.Forward, Near);

        hand.Wheel(1000);
        hand.Move(new(200, 9000));
        Play();
        Assert.Equal(80, new Vector2(at.Position.X, at.Position.Z).Length(), 0.01f);
        Assert.Equal(-100, at.Position.Y);

        hand.Up();
        Play();
        var place = at.Position;
        var angles = at.LocalAngles;
        hand.Hold(Key.MouseRight);
        Play();
        hand.Move(new(240, 9000));
        Play();
        hand.Release(Key.MouseRight);
        Play();
        hand.Move(new(900, 900));
        Play();
        Assert.Equal(place, at.Position);
        Assert.Equal(angles.Y + 10, at.LocalAngles.Y, 0.01f);

        void Play()
        {
            for (var i = 0; i < 20; i++)
                world.Step(1 / 30f);
        }
    }

    static bool Near(Vector3 a, Vector3 b) => Vector3.Distance(a, b) < 0.01f;
}
