/*
 * Gives a hero's body the effects of its states: collision, visibility, walkable ground, clip
 * speed, and coming to and leaving the field. It decides on no change of state itself; whoever
 * does records the state with SetCurFsm and calls the matching enter and exit methods, which
 * subclasses can override. Enter and exit belong together, since the exit restores what the enter
 * switched off. When two bodies change places, the one coming in passes through EnterTagIn, and
 * the one going out ends in LeaveField, which makes its object inactive.
 */
using System.Numerics;
using Engine.Core;
using Game.Render;
using Rules.Fight;
using Rules.Tables;

namespace Game.Battle;

/// <summary>
/// What a hero's body does as it enters and leaves its states, whoever decides on them: this game, or the game of another
/// player, which only tells.
/// </summary>
public class BasePlayerFsmLifeObject : PlayerLifeObject
{
    const float SoulsComeFrom = 15;

    /// <summary>
    /// One factor per state, indexed by the value of ePlayerFsm, so the values must run from 0
    /// without gaps. The last value gets no entry and must not be used as a state.
    /// </summary>
    protected readonly float[] m_arrStateMotionSpeed =
        [.. Enum.GetValues<ePlayerFsm>()[..^1]
            .Select(state => state is ePlayerFsm.DmgKnockDown or ePlayerFsm.DmgKnockDownRot ? 1.2f : 1)];

    public ePlayerFsm CurFsm { get; private set; }

    /// <summary>
    /// This records the state and runs none of the methods below. SetSpeedStateMotion looks up the
    /// speed by it, so it has to be set before they are called.
    /// </summary>
    public void SetCurFsm(ePlayerFsm eFsm) => CurFsm = eFsm;

    /// <param name="fSpeed">0 counts as 1: a state ends with its clip.</param>
    public void SetStateMotionSpeed(ePlayerFsm eSetFsm, float fSpeed)
    {
        if (fSpeed <= 0 && IsFirstComplaint(eSetFsm == ePlayerFsm.INS ? "the speed of a skill" : "the speed of a blow"))
            VezLogManager.Warning("{0} would stand still in {1}: its speed is {2}", m_szAniNamePre, eSetFsm, fSpeed);
        m_arrStateMotionSpeed[(int)eSetFsm] = fSpeed > 0 ? fSpeed : 1;
    }

    /// <summary>
    /// The state's factor and the slow rate multiply: a knock-down at 1.2 under a slow rate of 0.5
    /// plays at 0.6. Without a clip nothing happens.
    /// </summary>
    public override void SetSpeedStateMotion(float fSlowRate) =>
        CurClip?.Speed = m_arrStateMotionSpeed[(int)CurFsm] * fSlowRate;

    /// <returns>False if it cannot rest, and has gone on to another state.</returns>
    public virtual bool OnEnterBidleState()
    {
        SetNavWalkAbleLayer(AnchorMask);
        return true;
    }

    /// <summary>
    /// Takes back the layer set on entering. An override that leaves the resting state early has to
    /// keep the two in balance.
    /// </summary>
    public virtual void OnExitBidleState() => SetNavWalkAbleLayerPre();

    public virtual void OnEnterDeadState()
    {
        SetNoCollision(bExit: false);
        RemoveAllBuff();
        SetMainColor(new(1, 1, 1));
        if (IsNetPlayer())
            Bus?.OnDisableWorldBossParty(HeroSerialID, true);
    }

    public virtual void OnEnterDmgAirState() => SetSpeedStateMotion(1);

    public virtual void OnEnterDmgKnockBackStrongState() => SetSpeedStateMotion(1);

    public virtual void OnEnterDmgKnockDownRotState() => SetSpeedStateMotion(1);

    public virtual void OnEnterDmgKnockDownState() => SetSpeedStateMotion(1);

    public virtual void OnEnterDmgUpState() => SetSpeedStateMotion(1);

    public virtual void OnEnterDodgeState() => SetNoCollision(bExit: false);

    public virtual void OnExitDodgeState()
    {
        SetNoCollision(bExit: true);
        SetVisible(true);
    }

    /// <summary>
    /// Weapons, visibility and collision are restored without asking what the skill had changed, so
    /// a skill that is cut short leaves nothing hidden.
    /// </summary>
    public virtual void OnExitINSState()
    {
        SetWeaponState(true, 0);
        SetWeaponState(true, 1);
        SetVisible(true);
        SetNoCollision(bExit: true);
    }

    // ---- Changing places

    public virtual void OnEnterTagInState()
    {
        ResetPose();
        PlayOnSelf(IsSpiritMob() ? eCommonEffect.Tag_Mob : eCommonEffect.AfterImage);
        EnterTagIn();
        StartRoutine(SetVisibleEndOfFrame(true));
    }

    /// <param name="iNextSkillParam">Slot, link and combo stack, a decimal digit each.</param>
    public virtual void OnEnterINSTagInState(int iNextSkillParam)
    {
        PlayOnSelf(eCommonEffect.AfterImage);
        EnterTagIn();
        StartRoutine(SetVisibleDelayTag(true));
    }

    protected void EnterTagIn()
    {
        // LeaveField made the object inactive when this body last went out, so it is switched on
        // before anything else.
        GameObject.SetActive(true);
        VisibleHudHp(false);
        SetTransSoulPos(Transform.Position + SoulsComeFrom * Vector3.UnitY);
        // The followers' owner moves to the body coming in; they measure their distance and choose
        // their place by it. Bots leave it as it is.
        if (!IsBotAll())
            Actors.SetFollowerOwner(GameObject);
    }

    /// <summary>
    /// Brings back the health bar hidden by EnterTagIn and the loop effects hidden by HideTrappings
    /// when the body last went out.
    /// </summary>
    public virtual void OnExitTagInState()
    {
        ResetPose();
        SetVisible(true);
        VezEffectManager.Instance.ShowLoopEffectRef(GameObject);
        VisibleHudHp(true);
        VitalAction();
        if (m_cNavMeshAgent)
            m_cNavMeshAgent.Enabled = true;
        ReSetCollisionRadius(null);
    }

    public virtual void OnEnterTagOutState() => HideTrappings();

    /// <returns>How far it has to go.</returns>
    public virtual float OnEnterINSTagOutState()
    {
        HideTrappings();
        return 1;
    }

    public virtual void OnExitTagOutState()
    {
        // A net player's attributes are synced while its buffs are still on; they are removed only
        // afterwards.
        if (IsNetPlayer())
            Actors.SyncTagAttribute(GameObject);
        RemoveAllBuff();
        if (m_cRendererSetting)
            m_cRendererSetting.ResetBackupRimInfo();
        // This comes last, because it makes inactive the object that the steps above work on.
        LeaveField();
    }

    protected void HideTrappings()
    {
        VezEffectManager.Instance.HideLoopEffectRef(GameObject);
        VisibleHudHp(false);
    }

    protected void LeaveField()
    {
        SetVisible(false);
        GameObject.SetActive(false);
    }

    protected void PlayOnSelf(eCommonEffect effect) =>
        VezEffectManager.Instance.PlayEffectCommonRef(effect, GameObject, effect.ToString());

    void ResetPose()
    {
        if (m_goTPose)
            m_goTPose.Transform.LocalPosition = default;
    }
}
