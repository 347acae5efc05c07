/*
 * Drives a follower from state to state, with one object of this class for each state, all acting
 * on the same parent. OnEnter prepares the body and starts the clip, Reason moves on when FindNext
 * names a state, and OnExit takes back what OnEnter changed. A skill click leads through INSTagIn,
 * INSRun, INS and INSTagOut to BIdle, where the follower waits unseen. OnInput accepts the click
 * and, during INS, the blows of the clip.
 */
using Game.App;
using Rules.Fight;
using static Game.Battle.eFollowerFsm;

namespace Game.Battle;

/// <summary>One of the things that a follower does: a clip, and what comes after it.</summary>
public sealed class FsmFollowerState(FollowerFsmLifeObject parent, eFollowerFsm fsm) : FSMState
{
    const float Soft = 0.15f;

    /// <summary>Seconds after which it strikes from where it is, if there is no way to its owner.</summary>
    const float LongestRun = 3;

    /// <summary>
    /// The state objects are made once and entered again and again, so OnEnter has to reset both
    /// fields.
    /// </summary>
    double enteredAt;
    bool m_bNextSkill;

    public FollowerFsmLifeObject Parent => parent;

    public eFollowerFsm Fsm => fsm;

    public override void OnEnter() => OnEnter(null);

    /// <param name="oParam">The skill that it is called for; in a cut-scene, a clip or the place of one.</param>
    public override void OnEnter(object? oParam)
    {
        enteredAt = Time.Now;
        m_bNextSkill = false;
        parent.StopMoving();
        // The skill comes with INSTagIn alone. Reason enters INSRun and INS without a parameter,
        // so the parent has to keep it from here on.
        if (oParam is uint skill)
            parent.SetCurSkillInfo(skill);
        switch (fsm)
        {
            case Spawn:
                parent.SetVisible(false);
                parent.StartRoutine(parent.SetVisibleEndOfFrame(true));
                parent.SetNavWalkAbleLayer(BaseLifeObject.AnchorMask);
                break;
            case INSTagIn:
                parent.OnEnterINSTagInState();
                break;
            case INS:
                parent.SetAttackTargetDirection();
                break;
            case INSTagOut:
                parent.OnEnterINSTagOutState();
                break;
            case Cutscene:
                parent.SetOnGround(false);
                break;
        }
        // A clip named by the parameter wins, then a place given as eAniName, then the state's own
        // clip. A skill number is neither of the first two and ends at the third.
        var clip = oParam as string ?? (oParam is eAniName place ? parent.GetAniName(place) : parent.GetFsmAniName(fsm));
        parent.ChangeMotion(clip, fsm is NIdle or BIdle or INSRun or INS ? Soft : 0);
    }

    public override void OnFixedUpdate()
    {
        if (fsm == INS)
            parent.OnUpdatePosFromExcel(parent.Transform.Forward);
    }

    public override void Reason()
    {
        if (FindNext() is not { } next)
            return;
        // The parent is already in the next state when it is hidden below; fsm still names the
        // state that this object stands for.
        parent.GoToState(next);
        if (fsm == INSTagOut)
            parent.SetVisible(false);
    }

    eFollowerFsm? FindNext()
    {
        if (fsm is Run or INSRun)
        {
            if (parent.Owner.Actor() is not { } owner)
                return NIdle;
            // Approach is asked first because it also steers. Entered at second 10, the run ends
            // on arrival or at second 13, whichever comes first.
            if (!parent.Approach(owner) && Time.Now < enteredAt + LongestRun)
                return null;
            return fsm == Run ? BIdle : INS;
        }
        // A clip that has ended and a request for the next blow count alike. NIdle, BIdle and
        // Cutscene have no line here, so they last until an input or a call from elsewhere ends
        // them.
        return (fsm, parent.IsEndPlayingCurAnimation() || m_bNextSkill) switch
        {
            (Spawn, true) => NIdle,
            (INSTagIn, true) => INSRun,
            (INS, true) => INSTagOut,
            (INSTagOut or Emotion, true) => BIdle,
            (Emotion, false) when parent.CheckDistFromOwner() => Run,
            _ => null,
        };
    }

    public override bool OnInput(object oInputType, object? oParam)
    {
        switch (fsm, (eInputType)oInputType)
        {
            // In the other states a click falls through to false, so a skill under way is not
            // started anew.
            case (NIdle or BIdle or Run, eInputType.ePadSkillClick):
                parent.GoToState(INSTagIn, oParam);
                return true;
            case (Run or INSRun, eInputType.eForceBIdle):
                parent.GoToState(BIdle);
                return true;
            // The range rests on the order of eInputType: a member put between these two would be
            // taken for a blow as well.
            case (INS, >= eInputType.eEventNatk and <= eInputType.eEventKnockDownRot and var blow):
                parent.OnInputCheckSkillAtkSuc(Motions.GetSkillInputType(blow), oParam);
                return true;
            // The wish is only noted, and the input still counts as not taken; the next Reason
            // leaves INS before its clip has ended.
            case (INS, eInputType.eEventNextNatk):
                m_bNextSkill = true;
                return false;
            default:
                return false;
        }
    }

    /// <summary>
    /// Spawn, INS and Cutscene change things on the parent that outlast them. They are put back
    /// here, so that leaving early by an input or a call restores them too.
    /// </summary>
    public override void OnExit()
    {
        if (fsm == Spawn)
            parent.SetNavWalkAbleLayerPre();
        else if (fsm == INS)
            parent.OnExitINSState();
        else if (fsm == Cutscene)
            parent.SetOnGround(true);
    }
}
