using System.Collections;
using Engine.Core;
using Game.Render;
using Rules.Fight;
using Rules.Tables;

namespace Game.Battle;

/// <summary>
/// What a monster that thinks for itself shares with one that only shows what a server tells: its state, and the look
/// of it.
/// </summary>
public abstract class BaseMonsterFsmLifeObject : MonsterLifeObject
{
    /// <summary>How fast it leaps back, as a multiple of how fast it runs.</summary>
    public float m_fRunBackSpeedRate = 5.5f;

    /// <summary>Seconds that it is still there after its last clip.</summary>
    protected const float Lingers = 1;

    const float LongestBurn = 5;

    protected eMobFsm m_eCurFsm;

    readonly float[] m_arrStateMotionSpeed = new float[(int)eMobFsm.Max];

    public eMobFsm CurFsm => m_eCurFsm;

    protected override void OnCreate()
    {
        base.OnCreate();
        Array.Fill(m_arrStateMotionSpeed, 1);
        SetStateMotionSpeed(eMobFsm.DmgKnockDown, 1.2f);
        SetStateMotionSpeed(eMobFsm.DmgKnockDownRot, 1.2f);
        SetStateMotionSpeed(eMobFsm.DmgUpStrong, 0.65f);
        SetStateMotionSpeed(eMobFsm.Dead, 1.2f);
        SetStateMotionSpeed(eMobFsm.RunBack, m_fRunBackSpeedRate);
    }

    public void SetCurFsm(eMobFsm eFsm) => m_eCurFsm = eFsm;

    public void SetStateMotionSpeed(eMobFsm eSetFsm, float fSpeed) => m_arrStateMotionSpeed[(int)eSetFsm] = fSpeed;

    public override void SetSpeedStateMotion(float fSlowRate) =>
        SetMotionSpeed(m_szCurAniName, m_arrStateMotionSpeed[(int)m_eCurFsm] * fSlowRate);

    // ---- Its states call these when their clip has begun, or when they are left

    public virtual void OnEnterBidleState() => SetNavWalkAbleLayer(AnchorMask);

    public virtual void OnExitBidleState() => SetNavWalkAbleLayerPre();

    public virtual void OnEnterDmgAirState() => SetSpeedStateMotion(1);

    public virtual void OnEnterDmgKnockBackStrongState() => SetSpeedStateMotion(1);

    public virtual void OnEnterDmgKnockDownRotState() => SetSpeedStateMotion(1);

    public virtual void OnEnterDmgKnockDownState() => SetSpeedStateMotion(1);

    public virtual void OnEnterDmgUpState() => SetSpeedStateMotion(1);

    public virtual void OnEnterDmgUpStrongState() => SetSpeedStateMotion(1);

    /// <summary>A skill that is cut short must not leave it unseen or beyond harm.</summary>
    public virtual void OnExitINSState()
    {
        SetNoCollision(true);
        PlaySkippedMotionEvent("Event_Visible");
        PlaySkippedMotionEvent("Event_UnBeatAble");
    }

    public virtual void OnEnterDeadState(bool bDropItem)
    {
        RemoveAllBuff();
        if (!IsRaidPhaseMonster())
            StartRoutine(DelayDeadShader(0.7f));
        SetSpeedStateMotion(1);
    }

    IEnumerator DelayDeadShader(float fDelayTime)
    {
        yield return Wait.Seconds(fDelayTime);
        if (!IsTargetingAbleObject() || Get<CRTRendererSetting>() is not { } looks)
            yield break;
        var untilRemoved = (CurClip?.Length ?? 0) + Lingers - fDelayTime;
        looks.ChangeBurnShader(fadeOut: true, Math.Min(untilRemoved, LongestBurn), shaderKeep: true);
        Wear(eCommonEffect.Ashes);
    }
}
