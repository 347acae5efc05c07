using System.Numerics;
using Engine.Core;
using Game.Stage;
using Rules.Fight;
using static Rules.Fight.ePlayerFsm;

namespace Game.Battle;

// Playing by itself: along the path of the stage, and off it wherever there is a fight.
partial class PlayerFsmLifeObject
{
    const float m_fAutoRunTargetCheckTime = 0.3f;

    /// <summary>It leaves the path for a monster that is no farther than this beyond the next point.</summary>
    const float m_fAutoEspialRange = 16;

    /// <summary>It stays so near to whom it guards.</summary>
    const float BesideWard = 5;

    /// <summary>Seconds in which it gets to open ground, or gives up.</summary>
    const float LongestDetour = 1.2f;

    float m_fAutoRunTargetCheckAccumTime, detour;
    Vector3? openGround;

    /// <summary>The player has switched the automatic mode on; for the game's own heroes, their battle has begun.</summary>
    internal bool IsAutoMoving => IsBotAll() ? IsAutoPathMove : VezControllerManager.Instance.IsAutoMoveMode;

    /// <summary>It moves by itself, and no hand is on the stick.</summary>
    internal bool GoesOnByItself => IsAutoMoving && PadDir == default;

    /// <summary>Whom it follows and guards, in place of going its own way.</summary>
    BaseLifeObject? Ward => IsBotAll() ? null : Actors.Ward;

    bool IsBeside(BaseLifeObject ward) => DistanceTo(ward.GameObject) < BesideWard + ward.GetRange();

    float DistanceTo(GameObject other) => Vector3.Distance(Transform.Position, other.Transform.Position);

    /// <summary>Answers false if it may not act and has gone to another state instead.</summary>
    public override bool OnEnterBidleState()
    {
        if (CheckNoActionStateWithDebuff() && GameObject.ActiveInHierarchy)
        {
            GoToState(DmgStun);
            return false;
        }
        AutoRunTarget = null;
        return base.OnEnterBidleState();
    }

    internal void OnEnterNidleState()
    {
        StopMoving();
        SetNavWalkAbleLayer(AnchorMask);
    }

    internal void OnExitNidleState() => SetNavWalkAbleLayerPre();

    /// <summary>Heads for its monster or the next point of the path.</summary>
    /// <returns>What it does instead of running; none to run on.</returns>
    internal ePlayerFsm? CheckAutoMoveRunState(bool bFastRun)
    {
        if (m_cAutoModePathManager is not { } path || !path)
            return null;
        if (!GoesOnByItself)
            return IsBotAll() ? BIdle : null;
        SetRightOfWay();
        if (IsOnWayToOpenGround())
            return null;
        if (!AutoRunTarget)
            LookOutForMonsters();
        else if (AutoRunTarget.Actor()?.IsNatkAbleTarget() != true)
            return BIdle;

        var monster = AutoRunTarget.Actor();
        var ward = Ward;
        if (monster)
            SetMoveToPoint(monster.Transform.Position, ReSetCurRunSpeed(bFastRun));
        else if (ward)
            SetMoveToPoint(ward.Transform.Position, ReSetCurRunSpeed(bFastRun));
        else if (path.GetNextPathPoint() is { } point)
            SetMoveToPoint(point.Transform.Position, ReSetCurRunSpeed(bFastRun));
        if (!m_cNavMeshAgent || !m_cNavMeshAgent.Enabled)
            return null;
        if (monster)
        {
            var way = DistanceTo(monster.GameObject);
            if (IsRangeObject())
                return way < m_fRangeNatkAbleSightMaxDist + monster.GetRange() / 2 ? NAtk1 : null;
            if (m_cNavMeshAgent.HasBend && way > m_fNatkHitDist + monster.GetRange())
                return null; // a rush goes straight, and would end at what stands between them
            return way < m_fNatkDashAbleSightMaxDist - EdgeOfSight ? NAtkDash : null;
        }
        if (ward)
            return IsBeside(ward) ? BIdle : null;
        if (!path.CheckApproachDestPathPoint())
            return null;
        path.CheckReversePathPoint();
        return BIdle;
    }

    /// <summary>On the road everybody makes room for it; near an enemy it takes its turn.</summary>
    void SetRightOfWay()
    {
        if (!m_cNavMeshAgent)
            return;
        if (!Actors.IsNearNavMeshTarget(GameObject, GetNAtkDahsDist()))
            m_cNavMeshAgent.Priority = (int)eAvoidPriority.ForceFirst;
        else if (m_cNavMeshAgent.Priority != (int)eAvoidPriority.Default)
            m_cNavMeshAgent.Priority = (int)m_eAvoidPriority;
    }

    void LookOutForMonsters()
    {
        if ((m_fAutoRunTargetCheckAccumTime += Time.Delta) <= m_fAutoRunTargetCheckTime)
            return;
        m_fAutoRunTargetCheckAccumTime = 0;
        AutoRunTarget = Actors.GetNatkAbleNearTarget(GameObject, m_fNatkDashAbleSightMaxDist - EdgeOfSight, 0);
    }

    /// <summary>Chooses between the path and the nearest monster along it.</summary>
    /// <returns>Whether there is anywhere to run to.</returns>
    internal bool CheckAutoMoveResetPath()
    {
        if (!IsAutoMoving || m_cAutoModePathManager is not { } path || !path || !GameObject.ActiveInHierarchy)
            return false;
        path.CheckNearPathPoint();
        if (!IsOffToOpenGround)
        {
            openGround = FindOpenGround();
            detour = 0;
        }
        if (IsOffToOpenGround)
            return true;
        if (Ward is { } ward)
        {
            AutoRunTarget = Actors.GetNearTarget(ward.GameObject, float.MaxValue);
            return AutoRunTarget || !IsBeside(ward);
        }
        var open = path.CheckNearMobPathPointFromPlayer(true);
        var monster = open ? open : path.CheckNearMobPathPointFromPlayer(false);
        if (!monster && path.CheckEndPathPoint())
            return false;
        if (path.GetNextPathPoint() is { } point && !path.CheckBackMobPathPoint()
            && (!monster || DistanceTo(point) + m_fAutoEspialRange < DistanceTo(monster)))
            return true;
        if (open)
            AutoRunTarget = open;
        return open;
    }

    // ---- Room to fight

    /// <summary>It hurries there, since nothing is struck on the way.</summary>
    internal bool IsOffToOpenGround => openGround != null;

    /// <summary>
    /// Where it would rather fight a boss, if it does so by itself near where the ground ends: on that side of him where there is
    /// most room.
    /// </summary>
    internal Vector3? FindOpenGround()
    {
        const int sides = 8;
        if (!GoesOnByItself
            || IsBotAll()
            || Actors.FindBoss() is not { } boss
            || RoomAt(Transform.Position) > RoomToFight
            || DistanceTo(boss.GameObject) > m_fDashAbleSightMaxDist)
            return null;
        var away = boss.GetRange() + GetRange() + (IsRangeObject() ? m_fRangeNatkAbleSightMaxDist / 2 : 1);
        var best = (Vector3?)null;
        var most = RoomToFight;
        for (var i = 0; i < sides; i++)
        {
            var place = boss.Transform.Position + Vector3.UnitZ.Turned(i * 360 / sides) * away;
            if (!CheckValidPosition(place, out _, 0.1f))
                continue;
            var room = RoomAt(place);
            if (room > most)
            {
                best = place;
                most = room;
            }
        }
        return best;
    }

    bool IsOnWayToOpenGround()
    {
        if (openGround is not { } place)
            return false;
        if ((detour += Time.Delta) < LongestDetour && Vector3.Distance(Transform.Position, place) > 0.5f)
            SetMoveToPoint(place, ReSetCurRunSpeed(bFast: true));
        else
            openGround = null;
        return IsOffToOpenGround;
    }

    /// <summary>A hand has led it astray: it goes on from the nearest point.</summary>
    internal void CheckResetNearPathPoint()
    {
        if (IsAutoMoving && m_cAutoModePathManager)
            m_cAutoModePathManager.CheckNearPathPoint();
    }
}
