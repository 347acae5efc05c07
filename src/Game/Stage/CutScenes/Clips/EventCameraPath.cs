/*
 * Hands a list of path contexts to the camera's event state, and stays unfinished while an
 * animator of one of them is still playing, even past the clip's length.
 */
namespace Game.Stage;

/// <summary>Flies the camera along paths.</summary>
public sealed class EventCameraPath : EventComponentBase
{
    public List<CameraFsmEventContext> m_contextArray = [];

    /// <summary>
    /// Flight times and intervals add up: paths of 3 and 2 seconds with intervals of 0.5 and 0 give
    /// 5.5.
    /// </summary>
    protected override float MeasuredLength =>
        m_contextArray.Sum(context => CalcurateApproxPathTime(context.FindAnimator()) + context.interval);

    public override eEventComponentType GetEventType() => eEventComponentType.CameraPath;

    public override bool Prepare() =>
        m_contextArray.Count > 0 && m_contextArray.TrueForAll(context => context.FindAnimator()) && base.Prepare();

    public override void Play() =>
        VezCameraManager.Instance.ChangeCameraState(eCameraState.Event, m_contextArray.ToArray());

    /// <summary>Whether the flight is at its end, also when something else has taken the camera.</summary>
    public override bool IsOver() =>
        base.IsOver() && !m_contextArray.Exists(static context => context.animator && context.animator.IsPlaying);

    public override void Stop()
    {
        VezCameraManager.Instance.Camera?.FieldOfView = VezCameraManager.DefaultValue.Fov;
        // Only a flight that is cut short is ended here; once no animator plays, the camera keeps
        // its state.
        if (m_contextArray.Exists(static context => context.animator && context.animator.IsPlaying))
            VezCameraManager.Instance.ReturnToNormal();
    }
}
