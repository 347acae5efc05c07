using System.Numerics;
using Engine.Core;
using Game.Battle;

namespace Game.Stage;

/// <summary>Where on a route an actor is that goes by itself, and whom it should go for.</summary>
public sealed class AutoModePathManager : Component
{
    const float Reached = 0.5f;

    /// <summary>Who can't step on a point, since somebody stands there, goes on from beside him.</summary>
    const float Beside = 1.5f;

    readonly List<GameObject> m_listMobs = [];
    readonly Route route = new();
    GameObject? m_goPlayer;
    int m_iMobPathIndex = -1;

    public GameObject? PathRoot { get; private set; }

    Vector3 Place => m_goPlayer!.Transform.Position;

    public void Init(GameObject goPlayer, GameObject goPathRoot)
    {
        SetPathList(goPathRoot);
        PathRoot = goPathRoot;
        m_goPlayer = goPlayer;
    }

    public void SetPathList(GameObject goPathRoot) => route.Read(goPathRoot);

    public void ReSetPathPointPos() => route.PutOnGround();

    /// <summary>Reads the points anew.</summary>
    public void ResetPathPoint() => route.Read(PathRoot);

    /// <summary>The point that it is on its way to.</summary>
    public GameObject? GetNextPathPoint() => route.Current?.GameObject;

    public GameObject? GetNextPathPoint(int iIncreaseStep) =>
        route.Count > 0 ? route[Math.Clamp(route.Index + iIncreaseStep, 0, route.Count - 1)]!.GameObject : null;

    public GameObject? GetNearPathPoint(Vector3 v3Pos) => route[route.NearestTo(v3Pos)]?.GameObject;

    public Vector3 GetEndPathPointPos() => route[route.Count - 1]?.Transform.Position ?? default;

    /// <summary>Whether it has reached its point, or passed it.</summary>
    public bool CheckApproachDestPathPoint() =>
        m_goPlayer && route.Current != null && (IsWithin(Beside) || route.Lead(Place) >= 0);

    bool IsWithin(float distance) => Vector3.Distance(Place, route.Current!.Transform.Position) < distance;

    /// <summary>Takes up the route where the actor stands.</summary>
    public void CheckNearPathPoint()
    {
        if (!m_goPlayer)
            return;
        route.Index = route.NearestTo(Place);
        if (route.Next != null && CheckApproachDestPathPoint())
            route.Advance();
    }

    /// <inheritdoc cref="Route.TurnIfMarked"/>
    public bool CheckReversePathPoint() => route.TurnIfMarked();

    /// <summary>Whether it stands at the end. A stage that is about getting there is won by that.</summary>
    public bool CheckEndPathPoint()
    {
        if (!m_goPlayer || route.Current is not { } point || route.Next != null || !IsWithin(Reached))
            return false;
        if (point.m_bStageModeEndCheck)
            VezStageManager.Instance.CheckEndStageMode();
        return true;
    }

    /// <summary>Whether it has come as far as the monster that it chose.</summary>
    public bool CheckBackMobPathPoint() =>
        m_goPlayer
            && m_iMobPathIndex != -1
            && (route.IsReversed ? m_iMobPathIndex >= route.Index : route.Index >= m_iMobPathIndex);

    /// <summary>Chooses a foe that is near both along the route and as the bird flies.</summary>
    /// <param name="bCheckNatkAbleTarget">Only one that ordinary blows can hurt.</param>
    public GameObject? CheckNearMobPathPointFromPlayer(bool bCheckNatkAbleTarget)
    {
        m_iMobPathIndex = -1;
        if (!m_goPlayer || route.Count == 0)
            return null;
        m_listMobs.Clear();
        Actors.GetTargetsWithTag(m_goPlayer, m_listMobs);
        var chosen = (GameObject?)null;
        var least = float.MaxValue;
        foreach (var mob in m_listMobs)
        {
            if (mob.Get<BaseLifeObject>() is not { } actor
                || !actor.IsTargetingAbleObject()
                || (bCheckNatkAbleTarget && !actor.IsNatkAbleTarget()))
                continue;
            var near = route.NearestTo(mob.Transform.Position);
            var distance = Vector3.Distance(Place, mob.Transform.Position);
            var further = Math.Abs(route.Index - near) - Math.Abs(route.Index - m_iMobPathIndex);
            if (distance <= least && (!chosen || (route.IsReversed ? further >= 0 : further <= 0)))
            {
                chosen = mob;
                least = distance;
                m_iMobPathIndex = near;
            }
        }
        return chosen;
    }

    /// <summary>Goes on to a neighbouring point, if that leads towards the chosen monster.</summary>
    public void AddPathIndex(int iPathIndex)
    {
        if (iPathIndex == route.Index + (m_iMobPathIndex == -1 || m_iMobPathIndex > route.Index ? 1 : -1))
            route.Index = iPathIndex;
    }
}
