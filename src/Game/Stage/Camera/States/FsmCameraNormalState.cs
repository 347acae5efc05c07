using System.Numerics;
using Engine.Core;
using Engine.Graphics;

namespace Game.Stage;

/// <summary>Follows the hero, and keeps whom he fights in the picture.</summary>
public sealed class FsmCameraNormalState(CameraMovement parent) : FsmCameraState(parent)
{
    // What stands between camera and hero gives way.
    static readonly PropertyId sight = "_Sight";

    readonly Framing framing = new();

    public override eCameraState GetStateType() => eCameraState.Normal;

    public override void OnEnter(object? oParam)
    {
        ResetMainPlayer(null);
        framing.Begin();
        Follow();
    }

    public override void OnLateUpdate()
    {
        if (!m_bPause)
            Follow();
    }

    public override void OnExit() => LeaveSight();

    /// <summary>Nothing has to give way any more between the camera and a hero.</summary>
    internal static void LeaveSight() => Material.Shared.Set(sight, Vector4.Zero);

    public override void ResetMainPlayer(GameObject? goPlayer) => m_target = GetCameraTarget(eCameraTargetType.PC);

    public override void ChangeTarget(GameObject? goTarget)
    {
        if (goTarget)
            m_target = new(goTarget);
    }

    void Follow()
    {
        if (m_target is not { IsThere: true })
            return;
        var usual = m_target.PositionRaw + m_cParent.CurrentCameraProp.GetOffset();
        var look = m_target.PositionOffset;
        var slope = m_cParent.Camera.SlopeAt(VezCameraManager.DefaultValue.Fov);
        var place = framing.Place(m_target, usual, Angles.Towards(look - usual), slope);
        Material.Shared.Set(sight, new Vector4(m_target.PositionRaw, 1));
        m_cParent.SetPosition(place, place + look - usual);
    }
}
