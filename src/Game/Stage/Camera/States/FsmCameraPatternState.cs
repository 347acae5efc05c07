/*
 * Moves the camera between two offsets from a target while turning them round it. OnEnter picks
 * the target and fixes both offsets; OnLateUpdate blends them by the context's curve, adds the
 * turn and, if the hero is to be kept, lets the framing shift the result. It also advances
 * m_currentTime, which Reason compares with length plus endWait to go back to Normal.
 */
using System.Numerics;
using Engine.Animation;
using Engine.Core;
using Game.Battle;
using static Game.Stage.CameraFsmPatternContext;

namespace Game.Stage;

/// <summary>Goes from one place near a target to another, and round it meanwhile.</summary>
public sealed class FsmCameraPatternState(CameraMovement parent) : FsmCameraState(parent)
{
    readonly Framing framing = new(hasPanels: false);
    CameraFsmPatternContext? m_context;
    CameraTarget? hero;
    Vector3 m_localStart, m_localEnd;
    float m_currentTime;

    public override eCameraState GetStateType() => eCameraState.Pattern;

    public override void OnEnter(object? oParam)
    {
        m_currentTime = 0;
        if ((m_context = oParam as CameraFsmPatternContext) is not { } move)
            return;
        // A scene object without a transform falls to GetCameraTarget, which finds nothing for
        // that type.
        m_target = move.targetType == eCameraTargetType.SceneObject && move.m_trTarget
            ? new(move.m_trTarget.GameObject)
            : GetCameraTarget(move.targetType);
        if (m_target is { } target)
        {
            m_localStart = From(move.startType, move.startOffset);
            m_localEnd = From(move.endType, move.endOffset);
        }
        hero = move.keepsHero ? GetCameraTarget(eCameraTargetType.PC) : null;
        framing.Begin(m_target?.transform.GameObject.GetAbove<BaseLifeObject>());

        Vector3 From(ePositionType type, Vector3 offset) => type switch
        {
            ePositionType.Position => move.endOffset - target.PositionRaw,
            ePositionType.CurrentCamera => m_cParent.Transform.Position - target.PositionRaw,
            _ => Vector3.Transform(offset, target.transform.Rotation),
        };
    }

    public override void OnLateUpdate()
    {
        if (m_bPause || m_context is not { } move)
            return;
        // Counted before the target is checked, so the state still ends in time when there is
        // none.
        m_currentTime += Time.Delta;
        if (m_target is not { IsThere: true })
            return;
        var time = move.length > 0 ? Math.Min(1, m_currentTime / move.length) : 1;
        var part = Math.Clamp(move.timeCurve.At(time), 0, 1);
        var local = Vector3.Lerp(m_localStart + move.startOffset, m_localEnd + move.endOffset, part);
        // With part 0.5, power 2 and rotate 1 the turn is 0.25 * 360 = 90 degrees: a quarter round
        // at half the way.
        var turn = Angles.Yaw(MathF.Pow(part, move.power) * 360 * move.rotate);
        var place = m_target.PositionRaw + Vector3.Transform(local, turn);
        var look = m_target.PositionOffset;
        if (hero is { IsThere: true })
        {
            var slope = m_cParent.Camera.SlopeAt(m_cParent.Camera.FieldOfView);
            var framed = framing.Place(hero, place, Angles.Towards(look - place), slope);
            // Place and look shift by the same step, which keeps the direction of view.
            look += framed - place;
            place = framed;
        }
        m_cParent.SetPosition(place, look);
    }

    public override void Reason()
    {
        // Without a context the sum is null and the comparison false, so the state stays until
        // others end it.
        if (m_currentTime >= m_context?.length + m_context?.endWait)
            m_cParent.ChangeCameraState(eCameraState.Normal);
    }
}
