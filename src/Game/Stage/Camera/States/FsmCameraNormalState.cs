using Engine.Core;

namespace Game.Stage;

/// <summary>Follows the hero.</summary>
public sealed class FsmCameraNormalState(CameraMovement parent) : FsmCameraState(parent)
{
    public override eCameraState GetStateType() => eCameraState.Normal;

    public override void OnEnter(object? oParam)
    {
        ResetMainPlayer(null);
        Follow();
    }

    public override void OnLateUpdate()
    {
        if (!m_bPause)
            Follow();
    }

    public override void ResetMainPlayer(GameObject? goPlayer) => m_target = GetCameraTarget(eCameraTargetType.PC);

    public override void ChangeTarget(GameObject? goTarget)
    {
        if (goTarget)
            m_target = new(goTarget);
    }

    void Follow()
    {
        if (m_target is { IsThere: true })
            m_cParent.SetPosition(m_target.PositionRaw + m_cParent.CurrentCameraProp.GetOffset(), m_target.PositionOffset);
    }
}
