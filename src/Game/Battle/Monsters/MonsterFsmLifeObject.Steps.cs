using System.Numerics;
using Engine.Core;
using Rules.Fight;
using Rules.Tables;
using static Rules.Fight.eMobFsm;

namespace Game.Battle;

// Its ways round a target: backing off, circling, leaping away, stepping through the air.
partial class MonsterFsmLifeObject
{
    const float LeapDistance = 6, FastestLeap = 30, TeleportGap = 4.5f;

    /// <summary>The least distance at which it circles its target.</summary>
    float m_fWalkKeepDistMin;

    /// <summary>The greatest distance at which it circles its target.</summary>
    float m_fWalkKeepDistMax;

    /// <summary>The distance at which it stops backing off.</summary>
    float m_fWalkBackToHorizonDist;

    /// <summary>Seconds that it circles one way round, and has so far.</summary>
    float m_fWalkKeepDirTime, m_fWalkKeepDirAccumTime;

    public void OnEnterWalkState()
    {
        m_fWalkKeepDirAccumTime = 0;
        m_fRotT = 0;
    }

    public eMobFsm? OnReasonStatusWalkBack()
    {
        if (!IsAliveTarget())
            return NIdle;
        if (AwaitAttack())
            return Run;
        return UpdatePosWalkBack() ? SelectWalkDir() : null;
    }

    /// <summary>Backs off for a step. True when it is far enough.</summary>
    bool UpdatePosWalkBack()
    {
        if (ToTarget.Length() > m_fWalkBackToHorizonDist)
            return true;
        var away = AwayFromTarget;
        SetPosition(Transform.Position + away * (RunSpeed / 4 * Time.Delta));
        Turn(m_v3LookDir, -away, 0.08f);
        return false;
    }

    public eMobFsm? UpdatePosWalkLeftRight(bool bLeft)
    {
        if (!IsAliveTarget())
            return NIdle;
        m_fWalkKeepDirAccumTime += Time.Delta;
        if (AwaitAttack() || ToTarget.Length() > m_fWalkKeepDistMax + 1.2f)
            return Run;
        UpdatePosWalkHorizon(bLeft);
        if (m_fWalkKeepDirAccumTime > m_fWalkKeepDirTime)
            return SelectWalkDir();
        if (CheckValidPosition(Transform.Position + Transform.Right * (bLeft ? -2 : 2), out _, 1))
            return null;
        return bLeft ? WalkR : WalkL;
    }

    void UpdatePosWalkHorizon(bool bLeft)
    {
        var radius = (ToTarget with { Y = 0 }).Length();
        var step = RunSpeed / 5 * Time.Delta;
        var degrees = radius > step ? float.RadiansToDegrees(step / radius) : 0;
        var away = AwayFromTarget.Turned(bLeft ? degrees : -degrees);
        if (radius > m_fWalkKeepDistMax)
            radius -= step;
        else if (radius < m_fWalkKeepDistMin)
            radius += step;
        SetPosition(m_goTargetObject!.Transform.Position with { Y = Transform.Position.Y } + away * radius);
        Turn(m_v3LookDir, -away, 0.02f);
    }

    eMobFsm SelectWalkDir() => SelectWalkLeftDir() ? WalkL : WalkR;

    /// <summary>It circles away from the nearest of its own side.</summary>
    bool SelectWalkLeftDir() =>
        Actors.GetNearAllyTarget(GameObject, float.MaxValue) is not { } ally
            || Transform.Forward.SideOf(ally.Transform.Position - Transform.Position) >= 0;

    public override bool SetMovePosition(Vector3 v3TargetPoint) =>
        IsIntoFence(v3TargetPoint) || base.SetMovePosition(v3TargetPoint);

    public override bool SetPosition(Vector3 v3TargetPoint) =>
        IsIntoFence(v3TargetPoint) || base.SetPosition(v3TargetPoint);

    /// <summary>A boss's own steps, and those to which he is forced, end where fences would begin to hide him.</summary>
    bool IsIntoFence(Vector3 place)
    {
        if (!IsBossMonster())
            return false;
        var room = RoomAt(place);
        return room < Elbowroom && room < RoomAt(Transform.Position);
    }

    // ---- Leaping back

    /// <summary>False if there is no room for it.</summary>
    /// <param name="uiSkillCode">What it will use from there; 0 if it only dodges.</param>
    public bool OnEnterRunBackState(uint uiSkillCode, out Vector3 v3DestPos)
    {
        if (uiSkillCode != 0)
            SetCurSkillInfo(uiSkillCode);
        StopMoving();
        if (!SetRunBackMove(LeapDistance, out v3DestPos))
            return false;
        SetNoCollision(false);
        return true;
    }

    /// <summary>
    /// Tries one side, then straight back, then the other side. A boss leaps past his target rather than to a fence; if there is
    /// one everywhere, to where it is farthest.
    /// </summary>
    bool SetRunBackMove(float fParam, out Vector3 v3DestPos)
    {
        v3DestPos = default;
        if (m_goTargetObject.Actor() == null)
            return false;
        var side = Dice.Range(0, 2) * 2 - 1;
        var most = Elbowroom;
        for (var i = 0; i < (IsBossMonster() ? 6 : 3) && most < RoomToFight; i++)
        {
            var wanted = Transform.Position + AwayFromTarget.Turned(side * (90 - 60 * (i + Dice.Value))) * (GetRange() + fParam);
            if (!CheckValidPath(wanted))
                continue;
            var room = RoomAt(wanted);
            if (room > most)
            {
                v3DestPos = wanted;
                most = room;
            }
        }
        return v3DestPos != default
            && SetMoveToPoint(v3DestPos, Math.Min(m_fCurRunSpeed * m_fRunBackSpeedRate, FastestLeap));
    }

    /// <summary>Goes on to where it leaps, as fast as it can now.</summary>
    public void OnUpdatePosRunBack(Vector3 v3DestPos)
    {
        if (v3DestPos != default)
            SetMoveToPoint(v3DestPos, RunSpeed * m_fRunBackSpeedRate);
    }

    public bool IsCurNavPathDestinationArrive(Vector3 v3DestPos) =>
        HasLegs && Vector3.Distance(Transform.Position, v3DestPos) <= 0.15f;

    public void OnExitRunBackState()
    {
        StopMoving();
        SetNoCollision(true);
    }

    // ---- Stepping through the air

    public void OnEnterTeleportState(uint uiSkillCode)
    {
        OnEnterINSRunState(uiSkillCode);
        Wear(eCommonEffect.Mon_Teleport_1);
    }

    public void OnExitTeleportState()
    {
        OnEvent_Teleport(TeleportGap);
        Wear(eCommonEffect.Mon_Teleport_2);
    }
}
