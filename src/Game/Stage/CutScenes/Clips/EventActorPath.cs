/*
 * Moves an actor along a camera path by making its transform the animated object of a path
 * animator, with its NavAgent switched off meanwhile. Prepare checks the path and looks for the
 * actor, Play remembers where it stands and starts the animator, and Stop halts the flight, places
 * the actor and switches the agent on again. Stop relies on the position that Play stored when the
 * actor is to go back.
 */
using System.Numerics;
using Engine.Space;

namespace Game.Stage;

/// <summary>Carries somebody along a path, over whatever lies below it.</summary>
public sealed class EventActorPath : EventActorBase
{
    /// <summary>Where the actor stands afterwards: on the ground where the path ends, or back where it stood.</summary>
    public enum ePositionAfterEvent { Nearest, Previous }

    public CameraPathAnimator m_pathAnimator;
    public bool m_ignoreNormalize, m_disableActorAfterEvent;
    public ePositionAfterEvent m_positionAfterEvent;

    Vector3 m_initPosition;

    protected override float MeasuredLength => CalcurateApproxPathTime(m_pathAnimator);

    public override eEventComponentType GetEventType() => eEventComponentType.ActorPath;

    /// <summary>
    /// A monster of a spawn point may still be missing here, since Play looks for it again; for the
    /// other actor types a failed search leaves the clip out.
    /// </summary>
    public override bool Prepare() =>
        base.Prepare()
            && m_pathAnimator
            && m_pathAnimator.Path
            && (FindActor() || m_actorType == eEventActorType.SpawnMonster)
            && (m_pathAnimator.Orientation != PathOrientation.Target || m_pathAnimator.OrientationTarget);

    public override void Play()
    {
        if (!m_actor && !FindActor())
            return;
        Appear();
        m_initPosition = m_actor!.Transform.Position;
        // Off before the animator gets the transform, so that agent and animator don't both move
        // it.
        CheckAndActivateNavAgent(false);
        m_pathAnimator.Path!.IsNormalised = !m_ignoreNormalize;
        m_pathAnimator.AnimatedObject = m_actor.Transform;
        m_pathAnimator.Play();
    }

    /// <summary>Whether the way is at its end, also when something else has stopped the animator.</summary>
    public override bool IsOver() =>
        !m_actor || (base.IsOver() && m_pathAnimator is { Progress: >= 1 } or { IsPlaying: false });

    public override void Stop()
    {
        m_pathAnimator.Stop();
        if (!m_actor)
            return;
        if (m_positionAfterEvent == ePositionAfterEvent.Previous)
            m_actor.Transform.Position = m_initPosition;
        else if (!m_actor.Transform.PutOnGround(within: 1))
            VezLogManager.Error("Can't find suitable position");
        if (m_disableActorAfterEvent)
        {
            Release();
            m_actor.SetActive(false);
        }
        // Comes after the placing, so that the agent is enabled at the final place and not
        // somewhere on the path.
        CheckAndActivateNavAgent(true);
    }

    void CheckAndActivateNavAgent(bool bActivate)
    {
        if (Actor is not { } actor || !actor.TryGet<NavAgent>(out var agent))
            return;
        if (bActivate)
            actor.SetNavWalkAbleLayerPre();
        agent.Enabled = bActivate;
    }
}
