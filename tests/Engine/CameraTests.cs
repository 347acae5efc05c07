/*
 * Checks that the camera's sums from world to screen and back agree with each other and with the
 * matrices used for drawing. The first test compares fixed points both ways, the second sends
 * screen points through View and Projection. The world is made before the camera because the new
 * GameObject needs one to live in.
 */
using System.Numerics;
using Engine.Core;
using Engine.Device;
using Engine.Graphics;

namespace Engine.Tests;

public sealed class CameraTests : IDisposable
{
    readonly World world = new();
    readonly Camera camera = new GameObject("Camera").Add<Camera>();

    public void Dispose() => world.Dispose();

    // The picture is 1280 x 720, and at a depth of 10 half of it is 10 high.
    [Theory]
    [InlineData(0, 0, 0, 0, 10, 640, 360)]
    [InlineData(0, 0, 5, 0, 10, 820, 360)]      // x is to the right
    [InlineData(0, 0, 0, 5, 10, 640, 540)]      // y is up
    [InlineData(0, 90, 10, 0, -5, 820, 360)]    // looking along x, z is to the left
    [InlineData(90, 0, 0, -10, 5, 640, 540)]    // looking down, what lies ahead is above
    public void A_point_is_seen_where_it_stands(float pitch, float yaw, float x, float y, float z, float right, float up)
    {
        // At 90 degrees half the height equals the depth, so 10 units are 360 pixels and 5 are
        // 180: 640 + 180 = 820.
        camera.FieldOfView = 90;
        camera.Transform.LocalAngles = new(pitch, yaw, 0);

        Near(new(right, up, 10), camera.WorldToScreen(new(x, y, z)));
        Near(new(x, y, z), camera.ScreenToWorld(new(right, up, 10)));
    }

    [Fact]
    public void What_is_drawn_is_where_the_camera_says()
    {
        var rig = new GameObject("Rig").Transform;
        rig.Position = new(3, -2, 7);
        rig.LocalAngles = new(20, 130, 5);
        // A turned, tilted and scaled parent, so that errors a plain camera would hide show up.
        rig.LocalScale = new(2);
        camera.Transform.SetParent(rig, keepWorld: false);
        camera.Transform.LocalPosition = new(0, 1, -4);
        camera.Near = 0.5f;
        camera.Far = 80;

        foreach (var depth in (float[])[camera.Near, 9, camera.Far])
        {
            var place = new Vector3(200, 650, depth);
            // For a perspective picture w is the depth, so this division gives -1 to 1, which the
            // next line turns into pixels.
            var drawn = Vector4.Transform(camera.ScreenToWorld(place), camera.View * camera.Projection) / depth;
            Near(place, new((new Vector2(drawn.X, drawn.Y) + Vector2.One) / 2 * Screen.Size, depth));
            // The near plane lies at -1 and the far one at 1, with a little room for rounding.
            Assert.InRange(drawn.Z, -1.001f, 1.001f);
        }
    }

    static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 0.05f, $"expected {expected}, got {actual}");
}
