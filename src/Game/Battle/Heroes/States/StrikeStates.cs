/*
 * Takes a hero through its plain attacks. The rush moves until Parent names the state to follow,
 * which is a strike or, in a chain, INS. FsmPlayerNatkState then serves each blow of the combo: a
 * press that comes early is kept in Parent.ReserveNatk, and the next blow starts when the clip
 * reports eEventNextNatk or ends.
 */
using Rules.Fight;
using static Rules.Fight.eInputType;
using static Rules.Fight.ePlayerFsm;

namespace Game.Battle;

/// <summary>The hero rushes at the nearest enemy, to strike, or to use the next link of a chain.</summary>
sealed class FsmPlayerNatkDashState(PlayerFsmLifeObject parent) : FsmPlayerState(parent, NAtkDash)
{
    ePlayerFsm? m_cNextFsmState;

    protected override void Enter(object? oParam)
    {
        if (Parent.OnEnterNatkStateAutoTarget())
            Play(Soft);
        m_cNextFsmState = null;
    }

    /// <summary>
    /// Once a state is named, the rush is not moved any further; Reason makes the change.
    /// </summary>
    public override void OnFixedUpdate() => m_cNextFsmState ??= Parent.OnUpdatePosDash(4.5f, Parent.GetNAtkDahsDist());

    public override void Reason()
    {
        // The code is passed as a boxed uint, the one type that the skill state's GetSkill
        // accepts.
        if (m_cNextFsmState is { } next)
            Go(next, next == INS ? Parent.ReserveNextSkillCode : null);
    }

    /// <summary>Nothing but the end stops a chain.</summary>
    protected override bool Answer(eInputType input, object? oParam) =>
        (Parent.ReserveNextSkillCode == 0 || input is eDead or eVictory or eForceBIdle) && base.Answer(input, oParam);

    protected override void Exit() => Parent.OnExitNatkDashState();
}

/// <summary>One blow of the four, or of a spirit's three. A press that comes too early for the next one is remembered.</summary>
sealed class FsmPlayerNatkState(PlayerFsmLifeObject parent, ePlayerFsm fsm) : FsmPlayerState(parent, fsm)
{
    bool IsFirst => Fsm is NAtkDashAtk or NAtk1;

    bool IsLast => Fsm == NAtk4 || (Fsm == NAtk3 && Parent.IsSpiritMob());

    /// <summary>
    /// The order matters: a spirit's NAtk3 has to be found last before it is counted up to NAtk4.
    /// NAtkDashAtk stands in for NAtk1, so NAtk2 follows both.
    /// </summary>
    ePlayerFsm NextNatk => Fsm switch
    {
        _ when IsLast => NAtk1,
        _ when IsFirst => NAtk2,
        _ => Fsm + 1,
    };

    protected override void Enter(object? oParam)
    {
        Play(IsFirst ? Soft : 0);
        if (Fsm != NAtkDashAtk) // the rush has aimed
            Parent.OnEnterNatkStateAutoTarget();
    }

    public override void OnFixedUpdate() => OnUpdatePosNAttack(Parent.Transform.Forward);

    public override void Reason()
    {
        // A kept press still counts at the end of the clip, except after NAtk4, which goes to
        // BIdle.
        if (IsClipOver)
            Go(Parent.ReserveNatk && Fsm != NAtk4 ? NextNatk : BIdle);
    }

    protected override bool Answer(eInputType input, object? oParam)
    {
        switch (input)
        {
            // After the main part a press strikes at once; an earlier one is kept below and used
            // when eEventNextNatk comes.
            case ePadNAtkClick when m_bNextAttack && !Parent.ReserveNatk:
            case eEventNextNatk when Parent.ReserveNatk:
                return Go(NextNatk);
            case ePadNAtkClick:
                Parent.OnInputCheckReservedNAttack(IsLast ? 0.5f : 0);
                return false;
            // Stands before the next case, so that open ground to go to wins over another blow.
            case eEventNextNatkAuto when Parent.FindOpenGround() != null:
                return Go(BIdle);
            case eEventNextNatkAuto when Parent.GoesOnByItself:
                // With nobody in reach the hero rushes again, but not after a first blow, which
                // plays to its end.
                return Parent.CheckAutoMoveComboAttackAble(0)
                    ? Go(NextNatk)
                    : !IsFirst && Parent.CheckAutoMoveDashAttackAble() && Go(NAtkDash);
            case eEventPause:
                return Parent.OnInputEventPause(oParam);
            default:
                return IsBlow(input) ? Parent.OnInputCheckNatkSuc(input, oParam) : base.Answer(input, oParam);
        }
    }

    protected override void Exit() => Parent.OnExitNatkState();
}
