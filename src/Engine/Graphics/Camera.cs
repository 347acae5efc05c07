using System.Numerics;
using Engine.Core;
using Engine.Device;

namespace Engine.Graphics;

/// <summary>
/// Looks along its forward axis. Of several, the one that was switched on last draws. Depths are distances in front of
/// the camera, along that axis.
/// </summary>
public sealed class Camera : Component
{
    /// <summary>Degrees from the lower to the upper edge of the picture.</summary>
    public float FieldOfView = 45;

    public float Near = 0.1f;
    public float Far = 500;

    /// <summary>What is seen where nothing stands; with <see cref="Fog"/>, only high above.</summary>
    public Color Background = Color.Black;

    /// <summary>One bit for each layer that is drawn.</summary>
    public uint LayerMask = uint.MaxValue;

    protected override void OnEnable() => World.Current.Service<Drawing>().Cameras.Add(this);

    protected override void OnDisable() => World.Current.Service<Drawing>().Cameras.Remove(this);

    /// <summary>Half the height and width of what is seen at a depth of 1.</summary>
    Vector2 Slope
    {
        get
        {
            var up = MathF.Tan(FieldOfView * MathF.PI / 360);
            return new(up * Screen.Size.X / Screen.Size.Y, up);
        }
    }

    /// <summary>From the world to the camera's own axes.</summary>
    public Matrix4x4 View =>
        Matrix4x4.CreateTranslation(-Transform.Position) * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(Transform.Rotation));

    /// <summary>
    /// From the camera's axes to those of OpenGL, whose depth goes from -1 to 1. Both are left-handed, so nothing is
    /// mirrored, and faces are seen from where their corners go round against the clock.
    /// </summary>
    public Matrix4x4 Projection => new()
    {
        M11 = 1 / Slope.X,
        M22 = 1 / Slope.Y,
        M33 = (Far + Near) / (Far - Near),
        M34 = 1,
        M43 = -2 * Far * Near / (Far - Near),
    };

    /// <summary>The pixel at which a point is seen, and its depth as z. Behind the camera the depth is negative.</summary>
    public Vector3 WorldToScreen(Vector3 point)
    {
        var seen = Vector3.Transform(point, View);
        var place = (new Vector2(seen.X, seen.Y) / (Slope * seen.Z) + Vector2.One) / 2 * Screen.Size;
        return new(place, seen.Z);
    }

    /// <summary>The point of the world that is seen at a pixel, at the depth given as z.</summary>
    public Vector3 ScreenToWorld(Vector3 place)
    {
        var seen = (new Vector2(place.X, place.Y) / Screen.Size * 2 - Vector2.One) * Slope * place.Z;
        return Transform.Position + Vector3.Transform(new(seen, place.Z), Transform.Rotation);
    }
}
