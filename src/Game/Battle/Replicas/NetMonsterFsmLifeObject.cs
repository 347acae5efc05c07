using System.Collections;
using System.Numerics;
using Engine.Core;
using Game.App;
using Rules.Fight;

namespace Game.Battle;

/// <summary>The world boss: a monster that the server plays. It shows what it is told, until it is dead.</summary>
public sealed class NetMonsterFsmLifeObject : BaseMonsterFsmLifeObject, IReplica
{
    const float Fade = 0.15f;

    Glide Glide => field ??= new(this);
    Transform? Pose => m_goTPose ? m_goTPose.Transform : null;

    public override bool IsNetMonster() => true;

    public override bool IsNatkAbleTarget() => !IsDying();

    public void SetStatus(int iMaxHp) => Attr.SetMaxHP(iMaxHp);

    protected override void OnStart()
    {
        base.OnStart();
        SetPhaseInfo(2, false);
        SetPhaseInfo(3, false);
        SetNavWalkAbleLayer(AnchorMask);
        ChangeMotion(GetAniName(eAniName.eBIDL), Fade);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        SetNavWalkAbleLayerPre();
        Glide.Update(Pose);
        SetNavWalkAbleLayer(AnchorMask); // heroes go round it, and can't push it
    }

    /// <summary>The last report counts, whatever its number.</summary>
    public void SyncMovePoint(Vector3 v3Pos, Vector3 v3LookAt, Vector3 v3LocalPos, uint uiSequence, float fMultiplySyncTime) =>
        Glide.Aim(v3Pos, v3LookAt, v3LocalPos, Pose, 1);

    public void SyncForceLookAt(Vector3 v3Forward)
    {
        Glide.StopTurning();
        SetLookAt(Transform.Position + v3Forward);
    }

    public void SyncStatus(int iStatus, string szMotionName, bool bExitStatus)
    {
        if (GameObject.ActiveSelf)
            StartRoutine(SetStatusNetDelay((eMobFsm)iStatus, szMotionName, bExitStatus));
    }

    IEnumerator SetStatusNetDelay(eMobFsm state, string clip, bool isExit)
    {
        yield return Wait.Seconds(Glide.Delay);
        if (CurFsm == eMobFsm.Dead)
        {
            if (clip == GetAniName(eAniName.eDIE) && CurAniName != clip)
                ChangeMotion(clip, Fade); // of its death, only the state was told
            yield break;
        }
        if (clip != "" && HasAnimationClip(clip))
        {
            // The warning on the ground has the shape of the skill.
            SetCurSkillInfo(Array.Find(m_cMonsterInfo.m_arrSkillTIDRef, skill => GetSkillAniName(skill) == clip));
            ChangeMotion(clip, Fade);
        }
        if (state is < 0 or >= eMobFsm.Max)
            yield break;
        SetCurFsm(state);
        switch (state)
        {
            case eMobFsm.Dead: OnEnterDeadState(false); break;
            case eMobFsm.INS when isExit: OnExitINSState(); break;
            case eMobFsm.DmgKnockBackStrong: OnEnterDmgKnockBackStrongState(); break;
            case eMobFsm.DmgKnockDown: OnEnterDmgKnockDownState(); break;
            case eMobFsm.DmgKnockDownRot: OnEnterDmgKnockDownRotState(); break;
            case eMobFsm.DmgUp: OnEnterDmgUpState(); break;
            case eMobFsm.DmgAir: OnEnterDmgAirState(); break;
        }
    }

    public override bool EventPlayFromAnimaion(eAniEventType eEventType, string szParam, string szParam2)
    {
        base.EventPlayFromAnimaion(eEventType, szParam, szParam2);
        if (eEventType == eAniEventType.Event_ShowSkillGuide)
            OnEvent_ShowSkillGuide(MotionParam.Float(szParam), MotionParam.Int(szParam2) != 0);
        return IsDying();
    }

    public override void SetForceDeadState(bool bDropItem)
    {
        SetMinusHp(Attr.HP);
        SyncStatus((int)eMobFsm.Dead, GetAniName(eAniName.eDIE), false);
    }

    /// <summary>Lets a hit be heard, and no more.</summary>
    public override bool UnderAttackChangeStatus(GameObject goByObject, eInputType eStatusType, object? oParam)
    {
        if (eStatusType is >= eInputType.eEventNatk and <= eInputType.eEventSkillKnockDownRot
            and not (eInputType.eEventPSAtk or eInputType.eEventGrab or eInputType.eEventSkillPSAtk))
            VezSoundManager.Instance.PlayCommonHitCharSound(goByObject, GameObject);
        return false;
    }
}
