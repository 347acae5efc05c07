/*
 * Gives a hero its state machine and ties it to the animation clips and the network. OnCreate
 * builds a state object for each ePlayerFsm value, and GoToState later picks one by that value.
 * Entering a state records it as CurFsm, which the yes-or-no questions, the clip events and the
 * status reports all read. Events met in a playing clip pass through EventPlayFromAnimaion, which
 * turns them into inputs for the state machine. Entering, leaving and changing clips also go
 * through ReportStatus, which sends them on in a sync scene.
 */
using Game.App;
using Rules.Fight;
using static Rules.Fight.ePlayerFsm;

namespace Game.Battle;

/// <summary>
/// A hero whose states are decided here: by the player's hands, or by itself. <see cref="PlayerTransitions"/> says which input
/// leads from where to where, the states say when they are over, and what they do to the body stands in the parts of this class.
/// </summary>
public sealed partial class PlayerFsmLifeObject : BasePlayerFsmLifeObject
{
    /// <summary>
    /// Indexed by the number of the ePlayerFsm value and empty until OnCreate has run. The same
    /// object serves each time its state is entered, so whatever a state remembers must be set anew
    /// on entry.
    /// </summary>
    readonly FsmPlayerState[] m_listFsmState = new FsmPlayerState[(int)Max];

    /// <summary>Where it is going, while it leaves a state.</summary>
    ePlayerFsm? Next => (NextState as FsmPlayerState)?.Fsm;

    protected override void OnCreate()
    {
        base.OnCreate();
        // Max is the end mark and gets no state of its own. Going by the numbers of the enum keeps
        // index and state in step, which GoToState and GetFsmState rely on.
        for (var state = NIdle; state < Max; state++)
            AddState(m_listFsmState[(int)state] = Make(state));
    }

    /// <summary>
    /// The five strikes share one class and are told apart by the state passed in. Whatever is not
    /// named here falls to the cutscene state, so a new enum value without an arm gets that one
    /// without any error.
    /// </summary>
    FsmPlayerState Make(ePlayerFsm state) => state switch
    {
        NIdle => new FsmPlayerNidleState(this),
        BIdle => new FsmPlayerBidleState(this),
        Run => new FsmPlayerRunState(this),
        Dodge => new FsmPlayerDodgeState(this),
        NAtkDash => new FsmPlayerNatkDashState(this),
        NAtkDashAtk or NAtk1 or NAtk2 or NAtk3 or NAtk4 => new FsmPlayerNatkState(this, state),
        INS => new FsmPlayerINSState(this),
        INSDef => new FsmPlayerINSDefState(this),
        INSPS => new FsmPlayerINSPSState(this),
        INSBlitz => new FsmPlayerINSBlitzState(this),
        INSMainPre => new FsmPlayerINSMainPreState(this),
        INSMain => new FsmPlayerINSMainState(this),
        INSSub => new FsmPlayerINSSubState(this),
        TagOut => new FsmPlayerTagOutState(this),
        TagIn => new FsmPlayerTagInState(this),
        INSTagOut => new FsmPlayerINSTagOutState(this),
        INSTagIn => new FsmPlayerINSTagInState(this),
        NAtkTag => new FsmPlayerNatkTagState(this),
        Dmg => new FsmPlayerDmgState(this),
        DmgKnockBack => new FsmPlayerDmgKnockBackState(this),
        DmgKnockBackStrong => new FsmPlayerDmgKnockBackStrongState(this),
        DmgKnockDown => new FsmPlayerDmgKnockDownState(this),
        DmgKnockDownRot => new FsmPlayerDmgKnockDownRotState(this),
        DmgUp => new FsmPlayerDmgUpState(this),
        DmgAir => new FsmPlayerDmgAirState(this),
        DmgStun => new FsmPlayerDmgStunState(this),
        Up => new FsmPlayerUpState(this),
        Dead => new FsmPlayerDeadState(this),
        Rage => new FsmPlayerRageState(this),
        Victory => new FsmPlayerVictoryState(this),
        _ => new FsmPlayerCutsceneState(this),
    };

    /// <summary>A partner is in the midst of its arrival by now, which goes on.</summary>
    protected override void OnStart()
    {
        base.OnStart();
        SetUpStrikes();
        SetStateMotionSpeed(Run, m_fRunSpeedRate);
        // Someone who acts by itself waits in BIdle instead of NIdle. The check on CurFsm matters:
        // forcing BIdle on a partner that is just tagging in would cut off its arrival.
        if (IsBotAll() && CurFsm == NIdle)
            GoToState(BIdle);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        // Comes after the base update. It may start a change of places when a spirit's time runs
        // out, so the state can be another one by the time UpdateRage runs.
        UpdateAliveTime();
        UpdateRage();
    }

    // ---- States

    /// <summary>Goes to a state, whatever it is doing.</summary>
    public void GoToState(ePlayerFsm eFsm, object? oParam = null) => GoToState(m_listFsmState[(int)eFsm], oParam);

    public FsmPlayerState GetFsmState(ePlayerFsm eFsm) => m_listFsmState[(int)eFsm];

    internal void OnEnterState(ePlayerFsm eFsm)
    {
        // The states listed in the next call send the current skill along with the report. Any
        // other state sends zeros in those fields.
        SetCurFsm(eFsm);
        // States outside this list send zeros for the skill.
        ReportStatus((int)eFsm, "", isExit: false, withSkill: eFsm is INS or INSDef or Dodge or TagIn or INSPS or INSBlitz);
    }

    internal void OnExitState()
    {
        // CurFsm must still name the state being left here, since it goes out as the one that
        // ended.
        ReportStatus((int)CurFsm, "", isExit: true, withSkill: false);
        // Standing still after a blow belongs to the state that struck. If it is still running, it
        // ends here, so that it does not carry over into the next state.
        if (m_fNatkSucDelayAccumTime > 0)
            ReSetPauseDelayTime();
    }

    public override void ChangeMotion(string szAniMotionName, float fFadeLength)
    {
        base.ChangeMotion(szAniMotionName, fFadeLength);
        // The -1 marks a report about a clip and not about a state. The name is read from
        // m_szCurAniName after the base call, so it is what the base has left there and not
        // necessarily the argument.
        ReportStatus(-1, m_szCurAniName, isExit: false, withSkill: false);
    }

    void ReportStatus(int state, string motion, bool isExit, bool withSkill)
    {
        // Reports go out for the player's own hero alone, and just in a sync scene; bots stop
        // here.
        if (IsBotAll() || !VezSceneManager.Instance.IsSyncScene())
            return;
        // Without a skill, default makes all four values zero.
        var (skill, slot, place, sequence) = withSkill
            ? (m_uiCurSkillCode, Skills.GetSlot(m_uiCurSkillCode), GetSkillSet(m_uiCurSkillCode), CurSkillSequence)
            : default;
        // The place of the body itself, which can differ from that of the object, for instance in
        // the air. Without a separate body the object's own place is used.
        var pose = (m_goTPose ? m_goTPose : GameObject).Transform.Position;
        VezNetworkManger.TCP_PVP?.ReqTcpPvpStatus(SerialID, state, motion, isExit, Transform, pose, skill, slot, place, sequence);
    }

    public override bool IsINSState() => CurFsm == INS;

    public override bool IsINSPSState() => CurFsm == INSPS;

    public override bool IsDefState() => CurFsm == INSDef;

    /// <summary>
    /// Means the changes of place within a skill chain; the plain TagIn and TagOut answer false.
    /// </summary>
    public override bool IsTagState() => CurFsm is INSTagIn or INSTagOut;

    public override bool IsNatkAbleTarget() => !IsDying();

    /// <summary>
    /// DmgKnockBack is the one hit state in this list: a hero thrown back may still answer with a
    /// skill, while the other hits keep it from doing so.
    /// </summary>
    public override bool IsSkillUseAbleStatus() =>
        CurFsm is NIdle or BIdle or Run or NAtkDash or NAtkDashAtk or NAtk1 or NAtk2 or NAtk3 or NAtk4 or INS or TagIn or DmgKnockBack;

    /// <summary>No clip keeps it from its skills, the partner or the blitz.</summary>
    public bool CanUseAnything =>
        PlayerTransitions.Find(CurFsm, eInputType.ePadBlitzAttackClick, isLate: false) != null;

    // ---- Clips

    public string GetFsmAniName(ePlayerFsm eFsm) => eFsm switch
    {
        Run => GetRunAniName(),
        >= NAtkDashAtk and <= NAtk4 => GetNatkAniName(eFsm),
        TagIn => GetTagInAniName(),
        _ => GetAniName(ClipOf(eFsm)),
    };

    public string GetRunAniName() => IsSpiritMob() ? GetFastRunAniName() : GetAniName(eAniName.eRUN);

    public string GetFastRunAniName() => GetAniName(eAniName.eRUN1);

    /// <summary>A spirit has three strikes, in the places behind those of a monster.</summary>
    public string GetNatkAniName(ePlayerFsm eFsm) => GetAniName(eFsm switch
    {
        NAtk2 => IsSpiritMob() ? eAniName.eNATK4 : eAniName.eNATK2,
        NAtk3 => IsSpiritMob() ? eAniName.eNATK5 : eAniName.eNATK3,
        NAtk4 => IsSpiritMob() ? eAniName.eNATK1 : eAniName.eNATK4,
        _ => IsSpiritMob() ? eAniName.eNATK3 : eAniName.eNATK1,
    });

    /// <summary>A spirit arrives with the clip of a light hit.</summary>
    public string GetTagInAniName() => GetAniName(IsSpiritMob() ? eAniName.eDMG_NOR : eAniName.eTAGIN);

    /// <summary>
    /// Run, the strikes and TagIn are settled in GetFsmAniName before this is asked. States without
    /// an arm, such as INS, INSBlitz or TagOut, get the idle clip.
    /// </summary>
    static eAniName ClipOf(ePlayerFsm eFsm) => eFsm switch
    {
        BIdle => eAniName.eBIDL,
        NAtkDash => eAniName.eNATK_DASH,
        NAtkTag or Victory => eAniName.eNATK1,
        Dodge => eAniName.eINS_DOD,
        Dead => eAniName.eDIE,
        Dmg => eAniName.eDMG_NOR,
        DmgKnockBack => eAniName.eDMG_CRE,
        DmgKnockBackStrong or DmgKnockDown or DmgKnockDownRot or DmgUp => eAniName.eDMG_UP,
        DmgAir => eAniName.eDMG_DOWN,
        DmgStun => eAniName.eSTUN,
        Up => eAniName.eUP,
        INSTagIn => eAniName.eINS_TAG_IN,
        INSTagOut => eAniName.eINS_TAG_OUT,
        INSMainPre => eAniName.eINS_MAIN_PRE,
        INSMain => eAniName.eINS_MAIN,
        INSSub => eAniName.eINS_SUB,
        INSDef => eAniName.eINS_DEF,
        Rage => eAniName.eRAGE,
        _ => eAniName.eNIDL,
    };

    /// <summary>What happens in a clip becomes an input for the state. The camera heeds only the player's own hero.</summary>
    /// <returns>Nothing more of this clip is to happen in this frame.</returns>
    public override bool EventPlayFromAnimaion(eAniEventType eEventType, string szParam, string szParam2)
    {
        var scenes = VezSceneManager.Instance;
        var isCutScene = eEventType == eAniEventType.Event_PlayEventScene;
        // In these scenes the blitz of the player's own hero plays no event scene. Leaving before
        // the base call skips it, and false lets the remaining events of the clip go on.
        if (isCutScene && CurFsm == INSBlitz && !IsBotAll() && (scenes.IsPvPScene() || scenes.IsSyncScene()))
            return false;
        var movesCamera = isCutScene
            || eEventType is eAniEventType.Event_CamShake or eAniEventType.Event_CamIn or eAniEventType.Event_CamOut;
        // For a bot, just the events that move the camera are held back from the base; its other
        // events pass. The steps below run either way.
        if (!IsBotAll() || !movesCamera)
            base.EventPlayFromAnimaion(eEventType, szParam, szParam2);
        if (eEventType == eAniEventType.Event_FireSoul)
            OnEvent_FireSoul();
        else if (eEventType == eAniEventType.Event_ShowSkillGuide)
            OnEvent_ShowSkillGuide(MotionParam.Float(szParam), MotionParam.Int(szParam2) != 0);

        switch (Motions.GetInputTypeFromEventType(eEventType))
        {
            case eInputType.eNull:
                break;
            case eInputType.eEventGrab:
                SetFsmInputMsg(eInputType.eEventGrab, Boxed.Of(MotionParam.Float(szParam)));
                break;
            case eInputType.eEventPause:
                // The clip gives the pause in frames, and the division makes seconds of it: 6
                // frames at 30 per second would be 0.2. In a sync scene the input is not sent, so
                // nobody is halted by it.
                if (!scenes.IsSyncScene())
                    SetFsmInputMsg(eInputType.eEventPause, Boxed.Of(MotionParam.Float(szParam) / FramesPerSecond));
                break;
            case var input:
                var isTaken = SetFsmInputMsg(input, Boxed.Of(MotionParam.Int(szParam)));
                // Done whether or not the state took the input.
                if (input == eInputType.eEventDashAtk)
                    SetNoCollision(bExit: false);
                // Once the state has accepted a step to the next strike or skill, the later events
                // of the old clip must not fire any more. If it refused, the clip goes on as
                // usual.
                if (isTaken
                    && input is eInputType.eEventNextNatk or eInputType.eEventNextNatkAuto or eInputType.eEventNextSkill)
                    return true;
                break;
        }
        // An event may have brought its death, and a dying hero's clip must not go on striking.
        return IsDying();
    }

    public override bool EventEndFromAnimaion(eAniEventType eEventType, string szParam, string szParam2)
    {
        base.EventEndFromAnimaion(eEventType, szParam, szParam2);
        // The list holds for one dash; emptying it at the end lets the next dash reach those
        // targets again.
        if (eEventType == eAniEventType.Event_Attack_Dash)
            m_listIgnoreTargets.Clear();
        return false;
    }

    /// <summary>
    /// NAtk3 gets 2, and so does any state that is no numbered strike.
    /// </summary>
    public override void OnEvent_FireSoul() =>
        SetFireTransSoul(CurFsm switch { NAtk1 or NAtk4 => 0, NAtk2 => 1, _ => 2 });
}
