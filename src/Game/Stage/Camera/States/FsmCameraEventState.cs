/*
 * Plays a queue of path animators that carry the camera's transform. OnEnter points those it finds
 * at the camera and starts the first; OnUpdate waits out a path's interval once it has reached its
 * end, then stops it and starts the next. Reason goes back to Normal when no active animator is
 * current, and OnExit stops what is left.
 */
namespace Game.Stage;

/// <summary>Flies paths, one after the other. Their animators move the camera, also in a pause.</summary>
public sealed class FsmCameraEventState(CameraMovement parent) : FsmCameraState(parent)
{
    CameraFsmEventContext[] m_arrContext = [];
    int m_currentIdx;
    float m_currentWait;

    /// <summary>
    /// Null past the end of the queue and for an animator that is missing or destroyed, so one gap
    /// in the middle ends the flight through Reason.
    /// </summary>
    CameraPathAnimator? Current =>
        m_currentIdx < m_arrContext.Length && m_arrContext[m_currentIdx].animator is var one && one ? one : null;

    public override eCameraState GetStateType() => eCameraState.Event;

    public override void OnEnter(object? oParam)
    {
        m_arrContext = oParam switch { CameraFsmEventContext[] many => many, CameraFsmEventContext one => [one], _ => [] };
        m_target = GetCameraTarget(eCameraTargetType.PC);
        foreach (var context in m_arrContext)
        {
            if (context.FindAnimator() is not { } animator)
                continue;
            animator.AnimatedObject = m_cParent.Transform;
            animator.OrientationTarget = m_target?.transform;
            if (animator.Orientation == PathOrientation.None)
                animator.Orientation = PathOrientation.Target;
        }
        m_currentIdx = 0;
        m_currentWait = 0;
        Current?.Play();
    }

    public override void OnUpdate()
    {
        if (Current is not { Progress: >= 1 } done)
            return;
        // With an interval of 0.5 and frames of 0.2 the wait grows to 0.2, 0.4, 0.6, and the
        // fourth update moves on.
        if (m_currentWait < m_arrContext[m_currentIdx].interval)
        {
            m_currentWait += Time.Delta;
            return;
        }
        done.Stop();
        m_currentIdx++;
        m_currentWait = 0;
        Current?.Play();
    }

    public override void Reason()
    {
        if (Current is not { IsActive: true })
            m_cParent.ChangeCameraState(eCameraState.Normal);
    }

    public override void OnExit()
    {
        for (; m_currentIdx < m_arrContext.Length; m_currentIdx++)
            Current?.Stop();
    }
}
