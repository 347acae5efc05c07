/*
 * Measures a subject and builds a rig that shows all of it. Build takes the box from BoundsOf,
 * puts a pivot in its middle and hangs an arm with camera and light on that, so Spin carries both
 * round. Distance, clip planes, fog and floor follow from the one radius, so small and large
 * things look alike.
 */
using System.Numerics;
using Engine.Animation;
using Engine.Core;
using Engine.Graphics;

namespace Tools.View;

/// <summary>A plain floor with a light, and a camera that goes round what stands on it and keeps all of it in view.</summary>
static class Turntable
{
    static readonly Color backdrop = new(0.62f, 0.66f, 0.74f);

    public static void Build(GameObject subject)
    {
        var (lowest, highest) = BoundsOf(subject);
        var middle = (lowest + highest) / 2;
        var radius = Math.Max((highest - lowest).Length() / 2, 0.1f);

        var pivot = new GameObject("Turntable").Transform;
        pivot.Position = middle;
        pivot.LocalYaw = 130; // most things look forward, so this is from the front
        pivot.GameObject.Add<Spin>().DegreesPerSecond = 15;
        var arm = new GameObject("Arm", pivot).Transform;
        arm.LocalAngles = new(20, 0, 0);

        var camera = new GameObject("Camera", arm).Add<Camera>();
        // Half the field of view, in radians. A ball of this radius then just touches the edges of
        // the view: with 60 degrees and radius 1 the camera stands 2 away.
        var distance = radius / MathF.Sin(camera.FieldOfView * MathF.PI / 360);
        camera.Transform.LocalPosition = new(0, 0, -distance);
        camera.Near = distance / 50;
        camera.Far = distance * 20;
        camera.Background = Color.White;

        // The light goes round, too, so that no side is ever dark.
        var light = new GameObject("Light", arm).Add<Light>();
        light.Transform.LocalAngles = new(30, 40, 0);
        light.Strength = 0.7f;

        var fog = light.GameObject.Add<Fog>();
        fog.Color = backdrop;
        fog.Near = distance * 1.5f;
        fog.Far = distance * 4;

        var floor = new GameObject("Floor").Add<Shape>();
        floor.Kind = ShapeKind.Plane;
        floor.Color = backdrop;
        floor.Glow = 1;
        // A little below the lowest point, or flat undersides would flicker against the floor.
        floor.Transform.Position = middle with { Y = lowest.Y - radius / 1000 };
        floor.Transform.LocalScale = new(distance * 10);
    }

    static (Vector3 Lowest, Vector3 Highest) BoundsOf(GameObject subject)
    {
        var lowest = new Vector3(float.MaxValue);
        var highest = new Vector3(float.MinValue);
        foreach (var shape in subject.GetAllBelow<Shape>())
            for (var corner = 0; corner < 8 && shape.Soft == 0; corner++)
            {
                // The bits of corner choose the sides: 5 is 101 in binary, so (1, 0, 1), which
                // becomes (0.5, -0.5, 0.5).
                var local = new Vector3(corner & 1, corner >> 1 & 1, corner >> 2) - new Vector3(0.5f);
                var place = shape.Transform.TransformPoint(local);
                lowest = Vector3.Min(lowest, place);
                highest = Vector3.Max(highest, place);
            }
        // If no shape was counted, lowest is still above highest. The subject's own position then
        // serves for both, and Build uses its least radius of 0.1.
        return lowest.X <= highest.X ? (lowest, highest) : (subject.Transform.Position, subject.Transform.Position);
    }
}
