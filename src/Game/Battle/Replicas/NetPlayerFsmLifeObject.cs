using System.Collections;
using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Game.App;
using Game.Stage;
using Game.UI.Framework;
using Rules.Fight;
using static Rules.Fight.ePlayerFsm;

namespace Game.Battle;

/// <summary>Another player's hero or partner in a live match. It shows what it is told, until it is dead.</summary>
public sealed class NetPlayerFsmLifeObject : BasePlayerFsmLifeObject, IReplica
{
    const float Fade = 0.15f;

    static readonly Color friend = new(0.3f, 0.7f, 1), foe = new(1, 0.3f, 0.3f), ally = new(0, 1, 0);

    uint m_uSyncResMoveSequence;

    /// <summary>
    /// As it was told last. A line that has stood still tells of several changes at once, and all of them happen a
    /// little later.
    /// </summary>
    bool isAway;

    Glide Glide => field ??= new(this);
    Transform? BodyInPose => m_goTPose ? m_goTPose.Transform : null;

    public override bool IsNetPlayer() => true;

    public override bool IsNatkAbleTarget() => !IsDying();

    public void SetStatus(int iMaxHp) => Attr.SetMaxHP(iMaxHp);

    public void SetHpbarComponets(SceneType eSceneType)
    {
        m_cHUDInfoHP = GameObject.GetOrAdd<HUDInfoHpBar>();
        m_cHUDInfoHP.OnInit(GetDummy("Dum_Bottom"), EHUDType.PVPPcHP);
        var inArena = IsBotE() ? foe : friend;
        m_cHUDInfoHP.SetHpBarColor(eSceneType == SceneType.ArenaScene ? inArena : ally);
        m_cHUDInfoHP.SetNickName(VezPlayerManager.Party.GetOtherHeroNickName(SerialID));
    }

    protected override void OnStart()
    {
        base.OnStart();
        ChangeMotion(GetAniName(IsDying() ? eAniName.eDIE : eAniName.eBIDL), Fade);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        m_cNavMeshAgent?.Enabled = false; // nobody pushes it about here
        Glide.Update(BodyInPose);
    }

    public void SyncMovePoint(Vector3 v3Pos, Vector3 v3LookAt, Vector3 v3LocalPos, uint uiSequence, float fMultiplySyncTime)
    {
        if (uiSequence < m_uSyncResMoveSequence)
            return;
        m_uSyncResMoveSequence = uiSequence;
        Glide.Aim(v3Pos, v3LookAt, v3LocalPos, BodyInPose, fMultiplySyncTime);
    }

    public void SyncForceLookAt(Vector3 v3Forward)
    {
        Glide.StopTurning();
        SetLookAt(Transform.Position + v3Forward);
    }

    public void SyncStatus(int iStatus, string szMotionName, bool bExitStatus)
    {
        var state = (ePlayerFsm)iStatus;
        isAway = state is TagOut or INSTagOut && bExitStatus || isAway && state is not (TagIn or INSTagIn);
        if (!GameObject.ActiveSelf && state is TagIn or INSTagIn && !bExitStatus)
            TakeTheField();
        if (!GameObject.ActiveSelf)
        {
            VezLogManager.Debug("SyncStatus active false - {0}", state);
            return;
        }
        if (state is >= NIdle and < Max)
            StartRoutine(SetStatusNetDelay(state, bExitStatus));
        if (szMotionName != "" && HasAnimationClip(szMotionName))
            StartRoutine(SetMotionNetDelay(szMotionName));
    }

    /// <summary>Comes in where the other one stands, rather than where it has left the field itself.</summary>
    void TakeTheField()
    {
        if (Actors.GetPlayer(TagSerialID) is { } other)
        {
            Transform.Position = other.Transform.Position;
            Transform.Rotation = other.Transform.Rotation;
        }
        Glide.Stop();
        GameObject.SetActive(true);
    }

    /// <summary>The match is over: it stands there, and no longer where it was reported.</summary>
    public void Pose(Vector3 place, Vector3 ahead)
    {
        Glide.Stop();
        Transform.Position = place;
        Transform.PutOnGround(within: 2);
        SetLookAt(Transform.Position + ahead);
        ChangeMotion(GetAniName(eAniName.eBIDL), Fade);
    }

    IEnumerator SetStatusNetDelay(ePlayerFsm state, bool isExit)
    {
        yield return Wait.Seconds(Glide.Delay);
        if (CurFsm == Dead)
        {
            VezLogManager.Debug("After Die iStatus {0} - bExitStatus {1}", state, isExit);
            yield break;
        }
        SetCurFsm(state);
        switch (state)
        {
            case INS when isExit: OnExitINSState(); break;
            case TagOut or INSTagOut when isExit && !isAway: break; // it has come back
            case TagOut or INSTagOut when isExit: OnExitTagOutState(); break;
            case TagIn or INSTagIn when isExit: OnExitTagInState(); break;
            case Dodge when isExit: OnExitDodgeState(); break;
            case TagOut: OnEnterTagOutState(); break;
            case INSTagOut: OnEnterINSTagOutState(); break;
            case TagIn: OnEnterTagInState(); break;
            case INSTagIn: OnEnterINSTagInState(0); break;
            case Dodge: OnEnterDodgeState(); break;
            case Dead: OnEnterDeadState(); break;
            case DmgKnockBackStrong: OnEnterDmgKnockBackStrongState(); break;
            case DmgKnockDown: OnEnterDmgKnockDownState(); break;
            case DmgKnockDownRot: OnEnterDmgKnockDownRotState(); break;
            case DmgUp: OnEnterDmgUpState(); break;
            case DmgAir: OnEnterDmgAirState(); break;
        }
    }

    IEnumerator SetMotionNetDelay(string szMotionName)
    {
        yield return Wait.Seconds(Glide.Delay);
        if (CurAniName == GetAniName(eAniName.eDIE))
            VezLogManager.Debug("After Die ChangeMotion {0}", szMotionName);
        else
            ChangeMotion(szMotionName, Fade);
    }

    public override void SetForceDeadState(bool bDropItem)
    {
        SetMinusHp(Attr.HP);
        SyncStatus((int)Dead, GetAniName(eAniName.eDIE), false);
    }

    /// <summary>Lets a hit be heard, and no more. How it is taken, its own game says.</summary>
    public override bool UnderAttackChangeStatus(GameObject goByObject, eInputType eStatusType, object? oParam)
    {
        if (GameObject.ActiveSelf
            && eStatusType is >= eInputType.eEventNatk and <= eInputType.eEventSkillKnockDownRot and not eInputType.eEventGrab)
            VezSoundManager.Instance.PlayCommonHitCharSound(goByObject, GameObject);
        return false;
    }
}
