/*
 * Runs a monster through a table of state objects, one per eMobFsm value, and answers their
 * questions about the battle. OnCreate fills the table, OnStart picks the first state, and each
 * frame updates the skills and, if life is limited, the lifetime. Clip events arrive through
 * EventPlayFromAnimaion, which turns attack events into input messages for the current state.
 * Turning is spread over frames: a state begins it with OnEnterSlerpTargetLook and then calls one
 * of the update methods, which share m_fRotT and m_v3LookSlerpDestDir with the walking code.
 */
using System.Numerics;
using Engine.Core;
using Rules.Fight;
using Rules.Tables;
using static Rules.Fight.eAniEventType;
using static Rules.Fight.eMobFsm;

namespace Game.Battle;

/// <summary>
/// A monster that thinks for itself. Its states (<see cref="FsmMobState"/>) know what follows what; all that needs a look at
/// the battle is decided here.
/// </summary>
public sealed partial class MonsterFsmLifeObject : BaseMonsterFsmLifeObject
{
    /// <summary>
    /// Share of AliveTime after which the warning effect appears: with 30 seconds to live, after
    /// 24.
    /// </summary>
    const float WarnsOfEscapeAt = 0.8f;

    /// <summary>Seconds until a new one looks for its first target, as its state takes them.</summary>
    static readonly object untilFirstLook = 1f;

    /// <summary>
    /// Indexed by the number of the eMobFsm value, so AllOf must return the states in the order of
    /// that enum. It is empty until OnCreate, and GoToState would throw before then.
    /// </summary>
    FsmMobState[] m_listFsmState = [];
    bool m_bEscapeWarning;

    eMonsterAI AI => (eMonsterAI)m_cMonsterInfo.m_iAIType;

    protected override void OnCreate()
    {
        base.OnCreate();
        m_listFsmState = FsmMobState.AllOf(this);
        foreach (var state in m_listFsmState)
            AddState(state);
    }

    protected override void OnStart()
    {
        base.OnStart();
        DrawHabits();
        if (m_eCurFsm is Cutscene or Dead) // somebody has been quicker
            return;
        // One with a spawn clip enters through Spawn. Otherwise it idles at once and gets the
        // delay before its first look as the state's parameter.
        if (m_eSpawnAni != eSpawnType.None)
            GoToState(Spawn);
        else
            GoToState(NIdle, untilFirstLook);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        m_cSkillSet?.Update();
        // Zero or less means no time limit.
        if (AliveTime > 0)
            UpdateAliveTime();
    }

    protected override void OnPhysicsStep()
    {
        base.OnPhysicsStep();
        if (!IsNotMoveMonster() && !IsBossMonster())
            OnUpdatePosUnderGrabTarget(GrabSpeed);
    }

    /// <summary>
    /// Special monsters escape when their time is up; summoned ones, traps and NPC objects die. For
    /// other kinds the time is not even counted here.
    /// </summary>
    void UpdateAliveTime()
    {
        if (IsSpecialMonster())
        {
            // Past the limit the message goes out again on each frame, so a state that does not
            // act on it at first gets another chance.
            if ((m_fAccumAliveTime += Time.Delta) > AliveTime)
                SetFsmInputMsg(eInputType.eEscape);
            // The flag lets the warning be worn only once, and a dying monster gets none.
            if (m_bEscapeWarning || m_fAccumAliveTime <= AliveTime * WarnsOfEscapeAt || IsDying())
                return;
            Wear(eCommonEffect.ESCAPE_Tavolenmok);
            m_bEscapeWarning = true;
        }
        else if ((IsSummonMonster() || IsTrapMonster() || IsNpcNormalObject())
            && (m_fAccumAliveTime += Time.Delta) > AliveTime)
        {
            SetForceDeadState(false);
            // With no limit left OnFrame stops calling this method, so the forced death happens
            // once.
            AliveTime = 0;
        }
    }

    // ---- Its states

    /// <param name="oParam">What that state asks for: see its class.</param>
    public void GoToState(eMobFsm eState, object? oParam = null) => GoToState(m_listFsmState[(int)eState], oParam);

    /// <summary>
    /// Compares references, which works because transitions by eMobFsm take their state objects
    /// from this same table.
    /// </summary>
    bool CameFrom(eMobFsm state) => PreviousState == m_listFsmState[(int)state];

    /// <summary>
    /// NAtk and Dmg roll dice, so two calls for the same state may name different clips; ask once
    /// and keep the answer. With m_fNatk1Chance at 70, a roll below 70 gives eNATK1 and 70 or more
    /// gives eNATK2, provided the monster has that clip. States not listed fall back to eNIDL.
    /// </summary>
    public string GetFsmAniName(eMobFsm eState) => eState == Spawn ? GetSpawnAniName(m_eSpawnAni) : GetAniName(eState switch
    {
        BIdle => eAniName.eBIDL,
        Run or INSRun => eAniName.eRUN,
        NAtk => HasAnimationClip(GetAniName(eAniName.eNATK2)) && m_cMonsterInfo.m_fNatk1Chance <= Dice.Range(0, 100)
            ? eAniName.eNATK2
            : eAniName.eNATK1,
        Escape => eAniName.eESCAPE,
        INSPre => eAniName.eINS_PRE,
        INSPreLoop => eAniName.eINS_PRE_LOOP,
        BossCam => eAniName.eBOSS_CAM,
        DmgStun or Fear => eAniName.eSTUN,
        Dmg => Dice.Range(0, 2) == 1 ? eAniName.eDMG_NOR : eAniName.eDMG_CRE,
        DmgKnockBack => eAniName.eDMG_CRE,
        DmgKnockBackStrong or DmgKnockDown or DmgKnockDownRot or DmgUp or DmgUpStrong => eAniName.eDMG_UP,
        DmgDown or DmgAir => eAniName.eDMG_DOWN,
        DmgGrab => eAniName.eDMG_NOR,
        Up => eAniName.eUP,
        Down => eAniName.eDOWN,
        WalkL => eAniName.eWALKL,
        WalkR => eAniName.eWALKR,
        WalkB => eAniName.eWALKB,
        Teleport => eAniName.eINS9,
        RunBack => eAniName.eNATK_DASH,
        _ => eAniName.eNIDL,
    });

    /// <summary>
    /// The first reason that applies is the one reported; null means that none of these protects
    /// it.
    /// </summary>
    protected override Miss? Shelter =>
        m_eCurFsm == Cutscene ? Miss.Cutscene
        : CheckMotionEventAniFrame_In("Event_UnBeatAble") ? Miss.SafeFrames
        : IsBuffStatus(ConditionType.BUFF_UNDYING) ? Miss.Undying
        : null;

    public override bool IsNatkAbleTarget() => !IsDying();

    /// <summary>
    /// The whole chain of states is one pattern, so a dying monster is refused in each of them.
    /// </summary>
    public override bool IsDownStateTarget() =>
        !IsDying() && m_eCurFsm is Down or DmgDown or DmgUp or DmgKnockDown or DmgKnockBackStrong or DmgKnockDownRot;

    /// <summary>
    /// Narrower than IsDownStateTarget: one that is still being thrown or knocked down does not
    /// count.
    /// </summary>
    public override bool IsDownAtkAbleTarget() => !IsDying() && m_eCurFsm is Down or DmgDown;

    public override bool IsSkillUseAbleStatus() => m_eCurFsm is BIdle or Run or WalkB or WalkL or WalkR;

    public bool IsUnderGrabAbleState() => m_eCurFsm is not (Spawn or INS or Cutscene);

    /// <summary>
    /// Reached when a hit was refused. Only a monster that is still spawning shows the ordinary hit
    /// effect for it.
    /// </summary>
    public override void SetDmgEffectState(bool bSkill)
    {
        if (m_eCurFsm == Spawn)
            SetDmgEffect(bSkill);
    }

    // ---- What its clips tell it

    public override bool EventPlayFromAnimaion(eAniEventType eEventType, string szParam, string szParam2)
    {
        if (eEventType != Event_PlayEventScene)
            base.EventPlayFromAnimaion(eEventType, szParam, szParam2);
        // No rim while a buff shields it, as that has an effect of its own.
        if (eEventType == Event_UnBeatAble && IsVisible() && m_eCurFsm != Cutscene && !IsShielded)
            SetUnDeadRimEffect(true);
        else if (eEventType == Event_ShowSkillGuide)
            OnEvent_ShowSkillGuide(MotionParam.Float(szParam), MotionParam.Int(szParam2) != 0);
        if (Motions.IsAttackEvent(eEventType))
        {
            var blow = Motions.GetInputTypeFromEventType(eEventType);
            // PSAtk and Grab are logged without being sent. Other blows go to the state machine,
            // and are logged only if it refuses them.
            if (blow is eInputType.eEventPSAtk or eInputType.eEventGrab
                || !SetFsmInputMsg(blow, Boxed.Of(MotionParam.Int(szParam))))
                HitLog.Note(this, null, Miss.NoSuchBlow);
            if (blow == eInputType.eEventDashAtk)
                SetNoCollision(false);
        }
        // Asked last, so that a death caused by handling this event is reported too.
        return IsDying();
    }

    /// <summary>A buff keeps blows from it, and shows that by an effect of its own.</summary>
    bool IsShielded => IsBuffStatus(ConditionType.BUFF_UNDYING)
        || !IsUnderAttackAbleBuffState(false)
        || !IsUnderAttackAbleBuffState(true);

    public override bool EventEndFromAnimaion(eAniEventType eEventType, string szParam, string szParam2)
    {
        base.EventEndFromAnimaion(eEventType, szParam, szParam2);
        // Taken off without the conditions under which it was put on, so the rim cannot outlast
        // the frames if a buff or cut-scene began meanwhile.
        if (eEventType == Event_UnBeatAble)
            SetUnDeadRimEffect(false);
        else if (eEventType == Event_Attack_Dash)
            m_listIgnoreTargets.Clear();
        return false;
    }

    // ---- Turning to its target

    Vector3 ToTarget => m_goTargetObject!.Transform.Position - Transform.Position;

    /// <summary>
    /// Only begins the turn, and returns true even if there is no target to turn to.
    /// </summary>
    public override bool SetAttackTargetDirection()
    {
        OnEnterSlerpTargetLook();
        return true;
    }

    public override bool SetChaseTargetDirection() => SetAttackTargetDirection();

    public void OnEnterSlerpTargetLook()
    {
        // IsTarget has to come first, since ToTarget dereferences the target without a check.
        if (IsTarget() && FaceRotate)
            SetLerpTargetLook(ToTarget);
    }

    /// <summary>Turns on to where its target stood when the turn began: who steps aside is missed.</summary>
    public void OnUpdateSlerpLookTarget()
    {
        if (IsTarget() && FaceRotate)
            Turn(Transform.Forward, m_v3LookSlerpDestDir, 2);
    }

    public void OnUpdateSlerpLookTargetAlways()
    {
        // Aims afresh at each call, so the turn follows a moving target. The aim is kept up to
        // date even while FaceRotate is off.
        if (IsTarget())
            m_v3LookSlerpDestDir = ToTarget.Unit();
        OnUpdateSlerpLookTarget();
    }

    /// <summary>
    /// Blends from one direction to the other by m_fRotT, which grows by rate per second and stops
    /// at 1. At rate 2 and frames of 0.05 seconds it gains 0.1 a frame and is full after ten.
    /// Whoever begins a new turn must have m_fRotT reset, as OnEnterWalkState does, or the turn
    /// starts partly done.
    /// </summary>
    void Turn(Vector3 from, Vector3 to, float rate)
    {
        if (Time.Delta == 0)
            return;
        m_fRotT = Math.Min(m_fRotT + rate * Time.Delta, 1);
        SetLookAt(Transform.Position + Vector3.Lerp(from, to, m_fRotT).Unit());
    }
}
