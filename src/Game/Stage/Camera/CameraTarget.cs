/*
 * Finds the actor below an object once, at construction, and from it the point to follow and half
 * its height to look at. Without an actor, the object itself is followed with no offset.
 */
using System.Numerics;
using Engine.Core;
using Game.Battle;

namespace Game.Stage;

/// <summary>What the camera follows of an object, and where on it it looks.</summary>
public sealed class CameraTarget
{
    readonly Transform m_trActorObject, m_trTPose;

    public CameraTarget(GameObject go)
    {
        m_trActorObject = m_trTPose = go.Transform;
        if (go.GetBelow<BaseLifeObject>(inactive: true) is not { } actor)
            return;
        if (!actor.IsSpiritMob() && actor.GetDummy("Dum_Bottom") is { } bottom)
            m_trTPose = bottom.Transform;
        LookOffset = new(0, actor.GetHeight(true) / 2, 0);
    }

    public bool IsThere => m_trActorObject;

    /// <summary>
    /// The look mode is asked each time, so a change takes effect at once; a lost bottom point
    /// falls back to the object.
    /// </summary>
    public Transform transform => m_trTPose && VezCameraManager.Instance.GetCameraLookMode() == eCameraLookMode.TPose
        ? m_trTPose
        : m_trActorObject;

    public Vector3 LookOffset { get; }

    public Vector3 PositionRaw => transform.Position;

    public Vector3 PositionOffset => PositionRaw + LookOffset;
}
