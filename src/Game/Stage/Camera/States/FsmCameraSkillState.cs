/*
 * Carries the camera along a quadratic curve of three points: where it was, a bend, and a goal
 * given relative to the hero. OnEnter sets the points, OnLateUpdate walks them by eased time, and
 * Reason hands over to Normal after length plus endWait. While m_context is null, neither of the
 * latter two does anything. The stage-clear variant reuses the sweep, hides props and scatter near
 * the line from hero to goal, and doesn't end itself.
 */
using System.Numerics;
using Engine.Animation;
using Engine.Core;
using Engine.Space;

namespace Game.Stage;

/// <summary>Sweeps from where it is to a place near the hero, round the hero if need be.</summary>
public class FsmCameraSkillState(CameraMovement parent) : FsmCameraState(parent)
{
    // Where the curve bends, and how far aside when it leads to the hero's other side.
    const float Bend = 0.8f, WidestSwing = 60;

    CameraFsmSkillContext? m_context;
    Vector3 m_point1, m_point2, m_point3;
    float m_currentTime;

    public override eCameraState GetStateType() => eCameraState.Skill;

    /// <summary>Where the camera comes to rest.</summary>
    protected Vector3 Goal => m_point3;

    /// <summary>
    /// Needs both target and context; the offset turns with the hero.
    /// </summary>
    Vector3 End => m_target!.PositionRaw + Vector3.Transform(m_context!.endOffset, m_target.transform.Rotation);

    public override void OnEnter(object? oParam)
    {
        m_currentTime = 0;
        if ((m_context = oParam as CameraFsmSkillContext) == null)
            return;
        if ((m_target = GetCameraTarget(eCameraTargetType.PC)) == null)
        {
            VezLogManager.Error("Failed to get PlayerFsmLifeObject script");
            // Cleared before leaving, so that OnLateUpdate and Reason find nothing to do without a
            // hero.
            m_context = null;
            m_cParent.GoToPreviousState();
            return;
        }
        m_point1 = m_cParent.Transform.Position + Vector3.Transform(m_context.startOffset, m_cParent.Transform.Rotation);
        m_point3 = End;
        var from = m_point1 - m_target.PositionRaw;
        var to = m_point3 - m_target.PositionRaw;
        // The cosine of the angle between both directions if negative, else 0: up to 90 degrees
        // apart, the bend stays on the straight line. At 120 degrees it is -0.5, which shifts the
        // bend 30 units to the hero's right or left, as the sign of the cross product decides. The
        // lower bound avoids dividing by zero when either point is at the hero.
        var apart = Math.Min(0, Vector3.Dot(from, to)) / Math.Max(from.Length() * to.Length(), 1e-6f);
        var swing = Vector3.Cross(from, to).Y > 0 ? WidestSwing : -WidestSwing;
        m_point2 = Vector3.Lerp(m_point1, m_point3, Bend) + m_target.transform.Right * apart * swing;
    }

    public override void OnLateUpdate()
    {
        if (m_bPause || m_context == null)
            return;
        m_currentTime += Time.Delta;
        if (m_target is not { IsThere: true })
            return;
        // The goal follows the hero as he moves or turns during the sweep, then stays where it
        // last was; the look goes on following him.
        if (m_currentTime <= m_context.length)
            m_point3 = End;
        var part = Ease.Soft.At(m_context.length > 0 ? Math.Min(1, m_currentTime / m_context.length) : 1);
        var position = Vector3.Lerp(Vector3.Lerp(m_point1, m_point2, part), Vector3.Lerp(m_point2, m_point3, part), part);
        var lookOffset = Vector3.Transform(m_context.lookOffset, Angles.Towards(m_target.PositionRaw - position));
        m_cParent.SetPosition(position, m_target.PositionRaw + Vector3.Lerp(m_target.LookOffset, lookOffset, part));
    }

    public override void Reason()
    {
        if (m_context == null || m_currentTime < m_context.length + m_context.endWait)
            return;
        m_cParent.InstantLerp(m_context.m_endLerpTime);
        m_cParent.ChangeCameraState(eCameraState.Normal);
    }
}

/// <summary>
/// Sweeps to the hero who has won a stage as it does for a skill, and stays there. What stands between the two goes: nobody
/// has to walk round it any more.
/// </summary>
public sealed class FsmCameraStageClearState(CameraMovement parent) : FsmCameraSkillState(parent)
{
    const float Elbowroom = 1.3f;

    List<(Transform Thing, float Reach)> things = [];

    public override eCameraState GetStateType() => eCameraState.StageClear;

    public override void OnEnter(object? oParam)
    {
        var roots = World.Current.Roots;
        things =
        [
            .. roots.SelectMany(static root => root.GetAllBelow<Prop>())
                .Select(static prop => (prop.Transform, prop.Reach)),
            .. roots.SelectMany(static root => root.GetAllBelow<Scatter>())
                .Where(static grown => grown.Stands)
                .Select(static grown => (grown.Transform, grown.Reach)),
        ];
        base.OnEnter(oParam);
    }

    public override void OnLateUpdate()
    {
        base.OnLateUpdate();
        if (m_target is not { IsThere: true })
            return;
        var hero = Flat(m_target.PositionRaw);
        var goal = Flat(Goal);
        // Backwards, because RemoveAt shifts what comes after. A thing of reach 0.7 goes when its
        // distance on the ground is below 0.7 + 1.3 = 2.
        for (var i = things.Count - 1; i >= 0; i--)
            if (things[i] is var (thing, reach) && thing && Flat(thing.Position) is var place
                && Vector2.Distance(place, Polygons.NearestOnLine(hero, goal, place)) < reach + Elbowroom)
            {
                thing.GameObject.SetActive(false);
                things.RemoveAt(i);
            }

        static Vector2 Flat(Vector3 place) => new(place.X, place.Z);
    }

    /// <summary>
    /// Drops the timed return to Normal that the base would make.
    /// </summary>
    public override void Reason() { }
}
