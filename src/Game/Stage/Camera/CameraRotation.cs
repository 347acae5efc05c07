/*
 * Remembers the camera's pose and field of view at the start, then changes them each frame from
 * mouse and keys. Without a camera or a target it does nothing. R is only heard while no drag is
 * turning the camera, and brings back the remembered values.
 */
using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Engine.Input;

namespace Game.Stage;

/// <summary>For looking at something: a drag turns the camera round it, the wheel zooms, and R undoes both.</summary>
public sealed class CameraRotation : Component
{
    const float DegreesPerPixel = 0.08f, DegreesPerNotch = 1.5f;

    public GameObject? m_goCamera, m_goTarget;

    Camera? m_cCam;
    Vector3 m_trStartPos;
    Quaternion m_trStartRot;
    float m_fStartFOV;

    protected override void OnStart()
    {
        m_cCam = m_goCamera ? m_goCamera.Get<Camera>() : null;
        if (!m_cCam)
            return;
        m_trStartPos = m_cCam.Transform.Position;
        m_trStartRot = m_cCam.Transform.Rotation;
        m_fStartFOV = m_cCam.FieldOfView;
    }

    protected override void OnFrame()
    {
        if (!m_goTarget || !m_cCam)
            return;
        m_cCam.FieldOfView -= Math.Sign(Fingers.Wheel.Y) * DegreesPerNotch;
        var camera = m_cCam.Transform;
        if (Fingers.Mouse is { IsDown: true, WentDown: false, Movement: var way })
        {
            // The longer way decides, so a drag turns about one axis a frame: sideways about the
            // world's Y, else about the camera's right. 100 pixels make 8 degrees.
            var (axis, pixels) = Math.Abs(way.X) >= Math.Abs(way.Y) ? (Vector3.UnitY, way.X) : (camera.Right, -way.Y);
            var turn = Quaternion.CreateFromAxisAngle(axis, float.DegreesToRadians(pixels * DegreesPerPixel));
            var middle = m_goTarget.Transform.Position;
            // Place and rotation take the same turn, which keeps the distance and the target's
            // place in the picture.
            camera.Position = middle + Vector3.Transform(camera.Position - middle, turn);
            camera.Rotation = turn * camera.Rotation;
        }
        else if (Keys.WentDown(Key.R))
        {
            camera.Position = m_trStartPos;
            camera.Rotation = m_trStartRot;
            m_cCam.FieldOfView = m_fStartFOV;
        }
    }
}
