using System.Numerics;
using Engine.Core;

namespace Game.Stage;

/// <summary>
/// From where the camera looks at whom it follows. On the camera, or on the start point of a stage that wants it
/// otherwise.
/// </summary>
public sealed class CameraProperty : Component
{
    /// <summary>Along the ground, and above it.</summary>
    public float m_fDistanceNormal = 32, m_fHeightNormal = 25;

    public float m_fDistanceZoom = 28, m_fHeightZoom = 15;

    /// <summary>Degrees from z towards x at which the camera stands.</summary>
    public float m_fRotate = 45;

    public float Distance { get; private set; } = 25.5f;

    public float Height { get; private set; } = 19.5f;

    public float Angle => m_fRotate;

    protected override void OnCreate() => SetZoom(false);

    public void SetZoom(bool bZoom)
    {
        Distance = bZoom ? m_fDistanceZoom : m_fDistanceNormal;
        Height = bZoom ? m_fHeightZoom : m_fHeightNormal;
    }

    public Vector3 GetOffset() => Vector3.Transform(new(0, Height, Distance), Angles.Yaw(m_fRotate));

    public void SetPropertyFromOffset(Vector3 offset)
    {
        Height = offset.Y;
        Distance = (offset with { Y = 0 }).Length();
        m_fRotate = float.RadiansToDegrees(MathF.Atan2(offset.X, offset.Z));
    }
}
