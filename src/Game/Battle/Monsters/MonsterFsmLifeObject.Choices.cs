using System.Numerics;
using Engine.Core;
using Rules.Fight;
using static Rules.Fight.eMobFsm;

namespace Game.Battle;

// What it does next while it stands or runs. Each answer is the state to go to, or none for going on as it is.
partial class MonsterFsmLifeObject
{
    /// <summary>Seconds that it stands ready without a target.</summary>
    const float m_fDelayBidle = 0.7f;

    /// <summary>Seconds that it takes to think after a run.</summary>
    const float m_fDelayBidleAI = 0.1f;

    /// <summary>Seconds after which one who flees moves on, even if nobody is near.</summary>
    const float m_fFleeAIForceMoveTime = 1;

    /// <summary>Seconds for which one who flees keeps to one way.</summary>
    const float m_fFleeAIRepathTime = 1.5f;

    /// <summary>One who flees runs from whoever is that near.</summary>
    const float m_fFleeStartDist = 6.5f;

    const float m_fAutoRunTargetCheckTime = 0.3f;

    /// <summary>So far a target may move before the way to it is looked for again.</summary>
    const float SameSpot = 0.4f;

    float m_fAccumDelayBidle, m_fAccumDelayBidleAI, m_fAutoRunTargetCheckAccumTime;
    float m_fAccumFleeAIForceMoveTime, m_fAccumFleeAIRepathTime;
    int m_iTargetingPosNum;
    Vector3 chasedAt, chasedTo;

    float RunSpeed => m_fCurRunSpeed * m_fSlowRate;

    /// <summary>How far it is from its edge to that of its target.</summary>
    float Gap => ToTarget.Length() - GetRange() - (m_goTargetObject.Actor()?.GetRange() ?? 0);

    bool HasLegs => m_cNavMeshAgent && m_cNavMeshAgent.Enabled;

    /// <summary>No two keep the same distance or the same time, so that a crowd doesn't move as one.</summary>
    void DrawHabits()
    {
        var further = IsRangeObject() ? 1.3f : 0;
        m_fWalkKeepDirTime = Dice.Range(1f, 3);
        m_fWalkKeepDistMin = Dice.Range(5, 7.5f) + further;
        m_fWalkKeepDistMax = Dice.Range(8, 10.5f) + further;
        m_fWalkBackToHorizonDist = Dice.Range(m_fWalkKeepDistMin + 0.1f, m_fWalkKeepDistMax - 0.1f);
        m_fDelayNAttack = (m_cMonsterInfo.m_fAttackCycleTime, AI) switch
        {
            (>= 0 and var cycle, eMonsterAI.eAI_Loiter) => Math.Max(cycle, 4),
            (>= 0 and var cycle, _) => cycle,
            (_, eMonsterAI.eAI_Rush or eMonsterAI.eAI_Rush_Npc) => Dice.Range(1.5f, 2),
            _ => Dice.Range(4f, 8),
        };
        m_fAccumDelayNAttack = m_fDelayNAttack / 2;
        m_iTargetingPosNum = (int)((uint)m_lSerialID % 8);
    }

    // ---- Without a target

    public eMobFsm? OnEnterNidleState()
    {
        m_goTargetObject = null;
        AutoRunTarget = null;
        return CheckAutoMoveNidleState();
    }

    public eMobFsm? OnReasonStatusNidle() => UpdateSightForTarget() ? Run : null;

    bool UpdateSightForTarget()
    {
        if (m_fSightRange == 0 || IsTarget())
            return false;
        SetTarget(Actors.GetNearTarget(GameObject, m_fSightRange));
        return IsTarget();
    }

    // ---- Standing ready

    /// <summary>True if it is in no state to fight, and has gone to another.</summary>
    public bool CheckOnEnterReturnState()
    {
        if (CheckNoActionStateWithDebuff())
            GoToState(DmgStun);
        else if (IsAfraid)
            GoToState(Fear);
        else
            return false;
        return true;
    }

    bool IsAfraid => AI == eMonsterAI.eAI_Fear_Npc && Actors.IsBattleState();

    public override void OnEnterBidleState()
    {
        m_fAccumDelayBidle = 0;
        m_fAccumDelayBidleAI = CameFrom(Run) ? 0 : m_fDelayBidleAI;
        base.OnEnterBidleState();
    }

    public eMobFsm? OnReasonStatusBidle()
    {
        m_fAccumDelayBidleAI += Time.Delta;
        if (m_fAccumDelayBidleAI < m_fDelayBidleAI)
            return null;
        if (AI == eMonsterAI.eAI_Flee && !HasLegs)
            return null;
        var hasWaited = m_fAccumDelayBidle > m_fDelayBidle;
        m_fAccumDelayBidle += Time.Delta;
        if (!IsAliveTarget())
            return hasWaited ? NIdle : null;
        return AI switch
        {
            eMonsterAI.eAI_Loiter => Run,
            eMonsterAI.eAI_Flee => UpdateStatusBidleFlee(),
            _ => UpdateStatusBidleRush(),
        };
    }

    eMobFsm? UpdateStatusBidleRush()
    {
        var isDue = AwaitAttack();
        if (!IsInAttackRange)
            return Run;
        return isDue ? Attack() : null;
    }

    eMobFsm? UpdateStatusBidleFlee()
    {
        m_fAccumFleeAIForceMoveTime += Time.Delta;
        return m_fAccumFleeAIForceMoveTime > m_fFleeAIForceMoveTime || Gap <= m_fFleeStartDist ? Run : null;
    }

    // ---- Running

    public void OnEnterRunState() => m_fAccumFleeAIRepathTime = 0;

    public eMobFsm? OnReasonStatusRun()
    {
        if (!IsTarget() && m_cAutoModePathManager)
            return CheckAutoMoveRunState();
        if (AI == eMonsterAI.eAI_Flee)
            return UpdateStatusRunFlee();
        if (!IsAliveTarget())
            return NIdle;
        return AI == eMonsterAI.eAI_Loiter ? UpdateStatusRunLoiter() : UpdateStatusRunRush();
    }

    eMobFsm? UpdateStatusRunRush()
    {
        var isDue = AwaitAttack();
        if (IsInAttackRange)
            return isDue ? Attack() : BIdle;
        Chase(m_goTargetObject!, RunSpeed, isFromOwnSide: true);
        return null;
    }

    eMobFsm? UpdateStatusRunLoiter()
    {
        var isDue = AwaitAttack();
        if (isDue && IsInAttackRange)
            return Attack();
        if (!isDue && ToTarget.Length() <= m_fWalkKeepDistMax)
            return WalkB;
        Chase(m_goTargetObject!, RunSpeed, isFromOwnSide: false);
        return null;
    }

    /// <summary>
    /// Looking for a way is what a crowd costs, so it keeps the one that it has while its target stays about there.
    /// </summary>
    void Chase(GameObject target, float speed, bool isFromOwnSide)
    {
        if (!HasLegs || IsNotMoveMonster())
            return;
        if (!m_cNavMeshAgent!.HasPath || Vector3.Distance(chasedAt, target.Transform.Position) > SameSpot)
        {
            chasedAt = target.Transform.Position;
            chasedTo = isFromOwnSide && target.Actor() is { } actor
                ? actor.GetTargetingPos(m_iTargetingPosNum)
                : chasedAt;
        }
        SetMoveToPoint(chasedTo, speed);
    }

    eMobFsm? UpdateStatusRunFlee()
    {
        const int tries = 4;
        const float wedge = 67.5f;
        if (!HasLegs)
            return null;
        m_fAccumFleeAIRepathTime += Time.Delta;
        if (m_cNavMeshAgent!.HasPath)
            return m_fAccumFleeAIRepathTime > m_fFleeAIRepathTime ? BIdle : null;
        if (!IsAliveTarget())
            return BIdle;
        var isClose = Gap <= m_fFleeStartDist + 0.5f;
        if (!isClose && m_fAccumFleeAIForceMoveTime <= m_fFleeAIForceMoveTime)
            return BIdle;
        // Away from who is close, to either side in turn and ever wider; otherwise it ambles to any quarter.
        var away = AwayFromTarget;
        var side = Dice.Range(0, 2) * 2 - 1;
        var quarter = Dice.Range(0f, 360);
        for (var k = 0; k < tries; k++, side = -side)
        {
            var way = isClose
                ? away.Turned(side * wedge * (k / 2 + Dice.Value)) * 3
                : away.Turned(quarter + 90 * (k + Dice.Value)) * 4.5f;
            var to = Transform.Position + way;
            if (!CheckValidPath(to))
                continue;
            SetMoveToPoint(to, isClose ? RunSpeed : RunSpeed * 0.7f);
            m_fAccumFleeAIRepathTime = 0;
            m_fAccumFleeAIForceMoveTime = 0;
            break;
        }
        return null;
    }

    /// <summary>Backwards, if both stand on the same spot.</summary>
    Vector3 AwayFromTarget
    {
        get
        {
            var towards = ToTarget.Flat();
            return towards != default ? -towards : -Transform.Forward;
        }
    }

    // ---- On a path of the stage

    eMobFsm? CheckAutoMoveNidleState()
    {
        if (m_cAutoModePathManager is not { } path || IsNotMoveMonster())
            return null;
        path.CheckNearPathPoint();
        var enemy = path.CheckNearMobPathPointFromPlayer(true);
        var point = path.GetNextPathPoint();
        var toPoint = DistanceTo(point);
        if (toPoint <= 1 && path.CheckEndPathPoint())
            point = null;
        if (m_fSightRange == 0 || toPoint + m_fSightRange < DistanceTo(enemy))
            return point ? Run : null;
        AutoRunTarget = m_goTargetObject = enemy;
        return enemy ? Run : null;
    }

    float DistanceTo(GameObject? other) =>
        other ? Vector3.Distance(Transform.Position, other.Transform.Position) : float.MaxValue;

    public void SetAutoMoveNextPoint()
    {
        if (!IsTarget() && m_cAutoModePathManager?.GetNextPathPoint() is { } point)
            SetMoveToPoint(point.Transform.Position);
    }

    eMobFsm? CheckAutoMoveRunState()
    {
        if (AutoRunTarget is { } chased)
        {
            if (chased.Actor()?.IsNatkAbleTarget() != true)
                return NIdle;
            Chase(chased, 0, isFromOwnSide: true);
        }
        else if ((m_fAutoRunTargetCheckAccumTime += Time.Delta) > m_fAutoRunTargetCheckTime)
        {
            if (IsAfraid)
                return Fear;
            m_fAutoRunTargetCheckAccumTime = 0;
            if (AI != eMonsterAI.eAI_Fear_Npc
                && Actors.GetNatkAbleNearTarget(GameObject, m_fSightRange - 0.5f, 0) is { } enemy)
            {
                AutoRunTarget = m_goTargetObject = enemy;
                StopMoving();
                return null; // it has stopped, not arrived
            }
        }
        if (!HasLegs)
            return null;
        var left = m_cNavMeshAgent!.HasPath ? Vector3.Distance(Transform.Position, m_cNavMeshAgent.Destination) : 0;
        if (AutoRunTarget.Actor() is { } foe)
            return left < GetRange() + foe.GetRange() + m_fNatkHitDist - 0.5f ? Attack() : null;
        if (left >= 0.5f && !m_cAutoModePathManager!.CheckApproachDestPathPoint())
            return null;
        m_cAutoModePathManager!.CheckReversePathPoint();
        return NIdle;
    }
}
