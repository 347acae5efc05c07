using System.Numerics;
using Engine.Core;
using Engine.Device;

namespace Engine.Graphics;

/// <summary>
/// Looks along its forward axis. Several draw over each other, by their order; among equals, those that draw into
/// pictures come first, and the one that was switched on last comes last. Depths are distances in front of the camera,
/// along that axis.
/// </summary>
public sealed class Camera : Component
{
    /// <summary>Degrees from the lower to the upper edge of the picture.</summary>
    public float FieldOfView = 45;

    /// <summary>Whether everything is seen in its own size, however far away it is.</summary>
    public bool IsFlat;

    /// <summary>Half the height of what a flat picture shows.</summary>
    public float FlatSize = 5;

    /// <summary>
    /// Width by height of a picture. In narrower ones as much is seen to the sides as in that, and
    /// so more above and below.
    /// </summary>
    public float FullWidthFrom;

    public float Near = 0.1f;
    public float Far = 500;

    public ClearMode Clear;

    /// <summary>
    /// It stands in a world of its own: its sky goes from the fog to its background, whatever sky the scene has.
    /// </summary>
    public bool HasPlainSky;

    /// <summary>What is seen where nothing stands; with <see cref="Fog"/>, only high above.</summary>
    public Color Background = Color.Black;

    /// <summary>One bit for each layer that is drawn.</summary>
    public uint LayerMask = ~(1u << Layers.UI);

    /// <summary>Cameras with a lower one draw earlier.</summary>
    public int Order;

    /// <summary>Where the picture goes; to the window if there is none.</summary>
    public RenderTexture? Target;

    /// <summary>
    /// Moves the picture without moving the camera, for shakes: to the right and up, in halves of its size.
    /// </summary>
    public Vector2 Shift;

    /// <summary>Before the camera draws: the last moment to change anything.</summary>
    public readonly Signal Drawing = new();

    /// <summary>For each layer the distance from which on it is not drawn; 0 for as far as the camera sees.</summary>
    public float[] LayerDistances = [];

    /// <summary>The one that shows the world in the window: the last that covers all of it.</summary>
    public static Camera? Main => World.Current.Service<Drawing>().FindMain();

    protected override void OnEnable() => World.Current.Service<Drawing>().Add(this);

    protected override void OnDisable() => World.Current.Service<Drawing>().Cameras.Remove(this);

    /// <summary>Width and height of the picture in pixels.</summary>
    public Vector2 PictureSize => Target ? new(Target.Width, Target.Height) : Screen.Size;

    /// <summary>Half the width and height of what is seen at a depth of 1, or at any depth if it is flat.</summary>
    internal Vector2 Slope => SlopeAt(FieldOfView);

    /// <summary>Half the width and height of what would be seen at a depth of 1 with another field of view.</summary>
    public Vector2 SlopeAt(float fieldOfView)
    {
        var size = PictureSize;
        var up = IsFlat ? FlatSize : MathF.Tan(fieldOfView * MathF.PI / 360);
        up *= Math.Max(1, FullWidthFrom * size.Y / size.X);
        return new(up * size.X / size.Y, up);
    }

    /// <summary>From the world to the camera's own axes.</summary>
    public Matrix4x4 View =>
        Matrix4x4.CreateTranslation(-Transform.Position)
            * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(Transform.Rotation));

    /// <summary>
    /// From the camera's axes to those of OpenGL, whose depth goes from -1 to 1. Both are left-handed, so nothing is
    /// mirrored, and faces are seen from where their corners go round against the clock.
    /// </summary>
    public Matrix4x4 Projection
    {
        get
        {
            var slope = Slope;
            var range = Far - Near;
            var made = new Matrix4x4 { M11 = 1 / slope.X, M22 = 1 / slope.Y };
            if (IsFlat)
            {
                made.Z = new(0, 0, 2 / range, 0);
                made.W = new(Shift, -(Far + Near) / range, 1);
            }
            else
            {
                made.Z = new(Shift, (Far + Near) / range, 1);
                made.W = new(0, 0, -2 * Far * Near / range, 0);
            }
            return made;
        }
    }

    /// <summary>
    /// The pixel at which a point is seen, and its depth as z. Behind the camera the depth is negative.
    /// </summary>
    public Vector3 WorldToScreen(Vector3 point)
    {
        var place = WorldToViewport(point);
        return place * new Vector3(PictureSize, 1);
    }

    /// <summary>
    /// Where in the picture a point is seen, from 0 0 at its lower left corner to 1 1, and its depth as z.
    /// </summary>
    public Vector3 WorldToViewport(Vector3 point)
    {
        var seen = Vector3.Transform(point, View);
        var at = new Vector2(seen.X, seen.Y) / (IsFlat ? Slope : Slope * seen.Z) + Shift;
        return new((at + Vector2.One) / 2, seen.Z);
    }

    /// <summary>The point of the world that is seen at a pixel, at the depth given as z.</summary>
    public Vector3 ScreenToWorld(Vector3 place) => ViewportToWorld(place / new Vector3(PictureSize, 1));

    /// <summary>
    /// The point of the world that is seen at a place of the picture, from 0 0 at its lower left corner to 1 1, at the
    /// depth given as z.
    /// </summary>
    public Vector3 ViewportToWorld(Vector3 place)
    {
        var at = (new Vector2(place.X, place.Y) * 2 - Vector2.One - Shift) * Slope * (IsFlat ? 1 : place.Z);
        return Transform.Position + Vector3.Transform(new(at, place.Z), Transform.Rotation);
    }

    /// <summary>Whether any of a box is in the picture, on whatever layer.</summary>
    public bool Sees(Bounds bounds)
    {
        var view = World.Current.Service<Drawing>().Probe;
        view.Look(Transform.Position, View * Projection, uint.MaxValue);
        return view.Sees(bounds, 0);
    }
}
