using Game.UI.Framework;

namespace Game.Stage;

// States that don't move the camera themselves, and that others end.

/// <summary>A clip of a cut-scene has the camera, and a slightly wider view.</summary>
public sealed class FsmCameraAnimState(CameraMovement parent) : FsmCameraState(parent)
{
    const float m_fFovDifference = 2.231f;

    float m_fFovLerpTime;

    public override eCameraState GetStateType() => eCameraState.Anim;

    public override void OnEnter(object? oParam) =>
        m_cParent.FovZoomIn(-m_fFovDifference, m_fFovLerpTime = oParam as float? ?? 0);

    public override void OnExit() => m_cParent.FovZoomOut(m_fFovLerpTime);
}

/// <summary>Stands still before a duel.</summary>
public sealed class FsmCameraPVPStartState(CameraMovement parent) : FsmCameraState(parent)
{
    public override eCameraState GetStateType() => eCameraState.PVPStart;

    public override void OnEnter(object? oParam)
    {
        if (oParam is CameraFsmPVPContext pose)
            pose.Hold(m_cParent.Transform);
    }

    public override void OnExit() => Screens.ShowCanvasGroup(CanvasGroupType.Hud | CanvasGroupType.Static);
}

/// <summary>Stands still after a duel, with nothing else on the screen.</summary>
public sealed class FsmCameraPVPEndState(CameraMovement parent) : FsmCameraState(parent)
{
    public override eCameraState GetStateType() => eCameraState.PVPEnd;

    public override void OnEnter(object? oParam)
    {
        if (oParam is not CameraFsmPVPContext pose)
            return;
        Bus?.OnHidePVPLifeGaugeBar();
        Screens.HideCanvasGroup(CanvasGroupType.Hud | CanvasGroupType.Static);
        pose.Hold(m_cParent.Transform);
    }
}
