using System.Collections;
using System.Numerics;
using Engine.Core;
using Game.App;
using Game.Stage;
using Rules.Fight;
using Rules.Tables;
using static Rules.Fight.eInputType;
using static Rules.Fight.ePlayerFsm;

namespace Game.Battle;

// What a hit does to the body, up to its death.
partial class PlayerFsmLifeObject
{
    const int LeastSpin = 45;

    Routine? result;

    /// <summary>Among other players never: there the server says what hurts.</summary>
    protected override Miss? Shelter =>
        Protection.ComesWith(CurFsm) ? Miss.ChangingPlaces
        : IsUnBeatAble ? Miss.SafeFrames
        : IsBuffStatus(ConditionType.BUFF_UNDYING) ? Miss.Undying
        : !GameObject.ActiveInHierarchy ? Miss.Hidden
        : !IsCountedHere ? Miss.LeftToServer
        : null;

    bool IsUnBeatAble => CheckMotionEventAniFrame_In("Event_UnBeatAble");

    /// <summary>Takes health away. In the tutorial, a blow that would kill does nothing.</summary>
    public override void SetMinusHp(int iDamage)
    {
        if (iDamage < Attr.HP || !VezStageManager.Instance.IsTutorialStage())
            base.SetMinusHp(iDamage);
        else
            HitLog.Note(null, this, Miss.Tutorial);
    }

    /// <summary>
    /// A hit becomes a way of being thrown about. The blows of ordinary monsters only hurt, and a spirit is never
    /// moved.
    /// </summary>
    /// <returns>The current state has given way.</returns>
    public override bool UnderAttackChangeStatus(GameObject goByObject, eInputType eStatusType, object? oParam)
    {
        if (!GameObject.ActiveInHierarchy)
            return false;
        var isSkill = eStatusType is >= eEventSkill and <= eEventSkillGrab;
        var kind = isSkill ? eStatusType - (eEventSkill - eEventNatk) : eStatusType;
        if (kind is < eEventNatk or >= eEventGrab)
            return false;
        DmgMoveBackDir = Transform.Position - goByObject.Transform.Position;
        var (reaction, with) = kind switch
        {
            eEventNatk when isSkill || IsDefState() || goByObject.Actor()?.IsHalfBossMonster() == true =>
                (eDamageNatk, Boxed.Of(eStatusType)),
            eEventAirAtk => (eDamageAir, Boxed.Of(eStatusType)),
            eEventUpAtk => (eDamageUp, Boxed.Of(eStatusType)),
            eEventPSAtk or eEventKnockDown => (eDamageKnockDown, oParam),
            eEventKnockBack => (eDamageKnockBack, oParam is int least and not 0 ? TurnAside(goByObject, least) : null),
            eEventKnockBackStrong => (eDamageKnockBackStrong, oParam),
            eEventDashAtk or eEventKnockDownRot => (eDamageKnockDownRot, ChooseSpin(goByObject, oParam)),
            _ => (eNull, null),
        };
        var hasGivenWay = reaction != eNull && !IsSpiritMob() && SetFsmInputMsg(reaction, with);
        if (kind == eEventNatk)
            SetDefenceTargetDirection(goByObject);
        if (IsBotAll())
            VezSoundManager.Instance.PlayCommonHitCharSound(goByObject, GameObject);
        return hasGivenWay;
    }

    /// <summary>It is thrown out of the attacker's way, by that many degrees at least.</summary>
    /// <returns>Which way it spins for that.</returns>
    object TurnAside(GameObject attacker, int least)
    {
        if (SetBackMoveDirMinAngleRot(attacker.Transform.Forward, DmgMoveBackDir, least, out var degrees))
            SetRotDmgMoveBackDir(degrees);
        return Boxed.Of(-degrees);
    }

    object? ChooseSpin(GameObject attacker, object? angle)
    {
        if (angle is 0)
            return TurnAside(attacker, LeastSpin);
        if (angle is int degrees)
            SetRotDmgMoveBackDir(degrees);
        return angle;
    }

    void SetDefenceTargetDirection(GameObject goTarget)
    {
        if (IsDefState())
            Face(goTarget.Transform.Position - Transform.Position);
    }

    // ---- Falling

    internal void OnEnterDmgKnockBackState()
    {
        StopMoving();
        ReportTerms(TermsType.KNOCKBACK);
    }

    public override void OnEnterDmgAirState()
    {
        BeginFall();
        base.OnEnterDmgAirState();
    }

    public override void OnEnterDmgKnockBackStrongState()
    {
        BeginFall();
        base.OnEnterDmgKnockBackStrongState();
        ReportTerms(TermsType.KNOCKBACK);
    }

    public override void OnEnterDmgKnockDownState()
    {
        BeginFall();
        base.OnEnterDmgKnockDownState();
        ReportTerms(TermsType.KNOCKDOWN);
    }

    public override void OnEnterDmgKnockDownRotState()
    {
        BeginFall();
        base.OnEnterDmgKnockDownRotState();
        ReportTerms(TermsType.KNOCKDOWN);
    }

    public override void OnEnterDmgUpState()
    {
        BeginFall();
        base.OnEnterDmgUpState();
        ReportTerms(TermsType.AIRBORNE);
    }

    void BeginFall()
    {
        StopMoving();
        m_fRotT = m_fAccumUpDownMoveTime = m_fAccumKnockDownRotTime = m_fAccumKnockDownRotAngle = 0;
    }

    /// <summary>Slides away from whoever hit it.</summary>
    internal void OnUpdatePosUnderAttack(float fSpeed) =>
        SetPosition(Transform.Position + DmgMoveBackDir * (fSpeed * Time.Delta));

    /// <summary>Slides away from whoever hit it, between two moments of the clip.</summary>
    internal void OnUpdatePosUnderAttack(float fStartRate, float fEndRate, float fSpeed)
    {
        if (ClipTime >= fEndRate)
            StopMoving();
        else if (ClipTime > fStartRate)
            OnUpdatePosUnderAttack(fSpeed);
    }

    /// <summary>Throws its body up, and lets it down again within that time; the larger the factors, the higher.</summary>
    internal void OnUpdatePosUpDamage(float fMoveTime, float fCoeffHeightUp, float fCoeffHeightDown) =>
        UpdatePositionUpDown(0, fMoveTime, 0, fCoeffHeightUp, fCoeffHeightDown);

    // ---- The end, one way or the other

    public override void OnEnterDeadState()
    {
        base.OnEnterDeadState();
        if (!GameObject.ActiveInHierarchy)
            return;
        var length = CurClip?.Length ?? 0;
        if (!VezSceneManager.Instance.IsCurrentSceneType(SceneType.PVPScene))
        {
            result = StartRoutine(DelayGameResultUI(length));
        }
        else if (IsBotAll() || Actors.IsMainPlayer(GameObject))
        {
            // Who falls first has lost, and nobody falls after him.
            VezStageManager.Instance.SetEndStage(IsBotAll(), length, keepsScreen: true);
            Actors.SetStageClear();
        }
        StartRoutine(FallOnOpenGround());
    }

    /// <summary>At the end of the ground its body would lie in a wall.</summary>
    IEnumerator FallOnOpenGround()
    {
        const float length = 2, seconds = 0.3f;
        const int sides = 8;
        var here = Transform.Position;
        var most = RoomAt(Transform.Position);
        if (most >= length)
            yield break;
        var way = Vector3.Zero;
        for (var i = 0; i < sides; i++)
            if (Vector3.UnitZ.Turned(i * 360 / sides) * length is var step
                && CheckValidPosition(here + step, out _, 0.1f)
                && RoomAt(here + step) is var room
                && room > most)
            {
                way = step;
                most = room;
            }
        for (var left = seconds; left > 0; left -= Time.Delta)
        {
            SetPosition(Transform.Position + way * (Math.Min(left, Time.Delta) / seconds));
            yield return Wait.Frame;
        }
    }

    /// <summary>Takes back the question whether to go on, which comes after the fall: it has been brought back before.</summary>
    internal void OnExitDeadState() => result?.Stop();

    IEnumerator DelayGameResultUI(float fDelayTime)
    {
        yield return Wait.Seconds(fDelayTime);
        if (!VezSceneManager.Instance.IsPvPScene())
            Bus?.OnRebirthPlayer();
        else if (IsBotAll())
            Bus?.GameClear(true);
        else
            ShowFailUI();
    }

    internal void OnEnterVictoryState() => Face(-CameraForward);

    /// <summary>
    /// Turns to the player in the pose in which it was chosen. A spirit has none, and strikes. At the edge of the ground a kerb
    /// would hide its feet, so it steps back from there; and it doesn't stay behind whom it has guarded.
    /// </summary>
    public void Triumph()
    {
        const float kerb = 1.2f;
        var ahead = -CameraForward.Flat();
        if (Actors.Ward is { } ward)
            StepFromBehind(ward, ahead);
        if (!CheckValidPosition(Transform.Position + ahead * kerb, out _, 0.2f))
            SetForcePosition(Transform.Position - ahead * kerb);
        SendSoulsAway();
        if (IsSpiritMob() || !m_cAnimationComponent)
        {
            ForceVictoryState();
            return;
        }
        var pose = m_szAniNamePre + "_CHOICE";
        if (!m_cAnimationComponent.Has(pose))
            AddClip($"Player/{m_szAniNamePre}/Ani/{pose}");
        Face(-CameraForward);
        GoToState(CutScene, pose);
        After(CurClip?.Length ?? 0, () => GoToState(BIdle));
    }

    void StepFromBehind(BaseLifeObject ward, Vector3 ahead)
    {
        const float view = 9;
        var away = (ward.Transform.Position - Transform.Position) with { Y = 0 };
        var room = ward.GetRange() + GetRange() + 1;
        var along = Vector3.Dot(away, ahead);
        if (along > 0 && along <= view && (away - ahead * along).Length() <= room)
            StepBefore(ward, room);
    }

    /// <summary>Goes to where the player sees it before somebody large, or else beside him.</summary>
    public void StepBefore(BaseLifeObject other, float room)
    {
        var ahead = -CameraForward.Flat() * room;
        foreach (var place in (ReadOnlySpan<Vector3>)[ahead, ahead.Turned(90), ahead.Turned(-90)])
            if (CheckValidPosition(other.Transform.Position + place, out var ground, 0.2f))
            {
                SetForcePosition(ground);
                return;
            }
    }

    internal void OnEnterPlayerCutsceneState()
    {
        if (m_cNavMeshAgent)
            m_cNavMeshAgent.Enabled = false;
    }

    internal void OnExitPlayerCutsceneState()
    {
        if (m_cNavMeshAgent)
            m_cNavMeshAgent.Enabled = true;
        PlaySkippedMotionEvent("Event_LoadLobbyScene");
    }
}
