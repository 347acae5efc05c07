using Engine.Animation;
using Engine.Core;

namespace Game.Stage;

/// <summary>
/// Lets clips move the camera, one after the other. They move an object called "Camera" in the axes of this one.
/// </summary>
public sealed class EventCameraAnim : EventComponentBase
{
    public List<Clip> m_cameraAnimArray = [];

    /// <summary>By how much all distances in the clips are multiplied.</summary>
    public float m_fCameraAnimScale = 1;

    /// <summary>Seconds in which the view widens, and narrows again.</summary>
    public float m_fovInterpolateLength;

    ClipPlayer? m_cameraAnim;
    int m_idxCurrentCam;

    protected override float MeasuredLength => m_cameraAnimArray.Sum(clip => clip.Length);

    public override eEventComponentType GetEventType() => eEventComponentType.CameraAnim;

    public override bool Prepare()
    {
        if (m_cameraAnimArray.Count == 0 || !base.Prepare())
            return false;
        m_cameraAnim = new GameObject("EventCamera Dummy", Transform).Add<ClipPlayer>();
        m_cameraAnim.Transform.LocalScale = new(m_fCameraAnimScale);
        var eye = new GameObject("Camera", m_cameraAnim.Transform).Transform;
        if (VezCameraManager.Instance.Camera is { } camera)
            eye.Rotation = camera.Transform.Rotation;
        m_cameraAnimArray.ForEach(m_cameraAnim.AddClip);
        return true;
    }

    public override void Play()
    {
        VezCameraManager.Instance.ChangeCameraState(eCameraState.Anim, m_fovInterpolateLength);
        Begin(0);
        UpdateCamera();
    }

    void Begin(int index)
    {
        m_idxCurrentCam = index;
        m_cameraAnim!.Play(m_cameraAnimArray[index].Name);
        m_cameraAnim.Sample();
    }

    public override void Forward(float time)
    {
        base.Forward(time);
        if (m_cameraAnim!.Current is { IsPlaying: false } && m_idxCurrentCam + 1 < m_cameraAnimArray.Count)
            Begin(m_idxCurrentCam + 1);
        UpdateCamera();
    }

    void UpdateCamera()
    {
        var eye = m_cameraAnim!.Transform.GetChild(0);
        VezCameraManager.Instance.CameraObject?.Get<CameraMovement>()?.SetPosition(eye.Position, eye.Position + eye.Forward, eye.Up);
    }

    /// <summary>Lets the camera ease to its next place for so many seconds. The events of a scene call it.</summary>
    public void SetCameraInstantLerp(float fLerpTime) => VezCameraManager.Instance.InstantLerp(fLerpTime);

    public override void Cleanup()
    {
        base.Cleanup();
        VezCameraManager.Instance.ReturnToNormal();
        Destroy(m_cameraAnim?.GameObject);
    }
}
