/*
 * Carries a hero through a hit, from a flinch to death. The base's OnEnter starts the clip of the
 * states from Dmg to DmgStun before their Enter runs; FsmPlayerUpState and FsmPlayerDeadState call
 * Play themselves. OnFixedUpdate then moves the body step by step, and Reason decides when the
 * state is over: a fall leads to Up and Up to BIdle, while stun and death wait for an input.
 * PlayerTransitions settles which further hit may cut in.
 */
using Rules.Fight;
using static Rules.Fight.eInputType;
using static Rules.Fight.ePlayerFsm;

namespace Game.Battle;

/// <summary>The hero flinches and slides back a little.</summary>
sealed class FsmPlayerDmgState(PlayerFsmLifeObject parent) : FsmPlayerState(parent, Dmg)
{
    bool m_bReActionMove;

    protected override void Enter(object? oParam)
    {
        Parent.StopMoving();
        // Null or a hit other than the two air attacks makes the hero slide; after eEventAirAtk or
        // eEventSkillAirAtk it flinches on the spot.
        m_bReActionMove = oParam is not (eEventAirAtk or eEventSkillAirAtk);
    }

    public override void OnFixedUpdate()
    {
        if (!Parent.CheckPauseDelayTime() && m_bReActionMove)
            Parent.OnUpdatePosUnderAttack(0.1f, 0.42f, Parent.DmgBackDist);
    }

    /// <summary>
    /// PlayerTransitions has no rule for eEventPause and would drop it, so it goes to Parent before
    /// the base looks there.
    /// </summary>
    protected override bool Answer(eInputType input, object? oParam) =>
        input == eEventPause ? Parent.OnInputEventPause(oParam) : base.Answer(input, oParam);
}

/// <summary>A short hard push, after which the hero takes a moment to gather itself.</summary>
sealed class FsmPlayerDmgKnockBackState(PlayerFsmLifeObject parent) : FsmPlayerState(parent, DmgKnockBack)
{
    const float m_fBackDelayTime = 0.085f, m_fBackAfterDelayTime = 0.2f;

    float m_fBackDelayAccumTime, m_fBackAfterDelayAccumTime;

    protected override void Enter(object? oParam)
    {
        Parent.OnEnterDmgKnockBackState();
        m_fBackDelayAccumTime = m_fBackDelayTime;
        m_fBackAfterDelayAccumTime = 0;
    }

    public override void OnFixedUpdate()
    {
        // The last step is cut to what is left, so the push lasts 0.085 seconds at whatever frame
        // rate: with steps of 0.02 it takes four whole ones and one of 0.005. That leaves exactly
        // 0, which ends the push.
        if (Math.Min(m_fBackDelayAccumTime, Time.Delta) is > 0 and var seconds)
        {
            m_fBackDelayAccumTime -= seconds;
            Parent.OnUpdatePosKnockBack(4.5f, 12, seconds);
        }
        Parent.UpdatePositionDownMove(Sinking);
    }

    public override void Reason()
    {
        // The clip is tested first, so the 0.2 seconds begin to count only when it is over.
        if (IsClipOver && (m_fBackAfterDelayAccumTime += Time.Delta) > m_fBackAfterDelayTime)
            Go(BIdle);
    }
}

/// <summary>A fall: the hero ends on the ground, from where it has to get up.</summary>
abstract class FsmPlayerFallState(PlayerFsmLifeObject parent, ePlayerFsm fsm) : FsmPlayerState(parent, fsm)
{
    public override void Reason()
    {
        if (IsClipOver)
            Go(Up);
    }

    /// <summary>
    /// Runs on the way out to whatever follows, so a spin that eDead or eVictory cuts short is set
    /// back as well.
    /// </summary>
    protected override void Exit() => Parent.TurnBody(0);
}

sealed class FsmPlayerDmgKnockBackStrongState(PlayerFsmLifeObject parent) : FsmPlayerFallState(parent, DmgKnockBackStrong)
{
    protected override void Enter(object? oParam) => Parent.OnEnterDmgKnockBackStrongState();

    public override void OnFixedUpdate()
    {
        if (Parent.CheckPauseDelayTime())
            return;
        Parent.UpdatePosionAccelDown(0.1f, 0.65f, 1, 2.6f, Parent.DmgMoveBackDir);
        Parent.UpdatePositionDownMove(17);
    }

    protected override bool Answer(eInputType input, object? oParam) =>
        input == eEventPause ? Parent.OnInputEventPause(oParam) : base.Answer(input, oParam);
}

sealed class FsmPlayerDmgKnockDownState(PlayerFsmLifeObject parent) : FsmPlayerFallState(parent, DmgKnockDown)
{
    float m_fUpCoeffHeight;

    protected override void Enter(object? oParam)
    {
        Parent.OnEnterDmgKnockDownState();
        // Rolled once for the whole fall, for a new number in each step would make the body jerk.
        m_fUpCoeffHeight = Dice.Range(44f, 50f);
    }

    public override void OnFixedUpdate()
    {
        Parent.OnUpdatePosUpDamage(0.62f, m_fUpCoeffHeight, m_fUpCoeffHeight);
        Parent.OnUpdatePosUnderAttack(0.1f, 0.7f, 3.5f);
    }
}

sealed class FsmPlayerDmgKnockDownRotState(PlayerFsmLifeObject parent) : FsmPlayerFallState(parent, DmgKnockDownRot)
{
    float m_fUpCoeffHeight, m_fRotAngleSpeed;

    protected override void Enter(object? oParam)
    {
        Parent.OnEnterDmgKnockDownRotState();
        // Only a negative int turns it the other way: -1 gives -830, while 0, null or another type
        // gives 830.
        m_fRotAngleSpeed = oParam is int and < 0 ? -830 : 830;
        m_fUpCoeffHeight = Dice.Range(20f, 25f);
    }

    public override void OnFixedUpdate()
    {
        Parent.OnUpdatePosUpDamage(0.62f, m_fUpCoeffHeight, m_fUpCoeffHeight);
        Parent.OnUpdatePosUnderAttack(0.1f, 0.77f, 7.5f);
        Parent.OnUpdateRotUpDamage(0.4f, m_fRotAngleSpeed);
    }
}

/// <summary>The hero is thrown straight up.</summary>
sealed class FsmPlayerDmgUpState(PlayerFsmLifeObject parent) : FsmPlayerFallState(parent, DmgUp)
{
    protected override void Enter(object? oParam) => Parent.OnEnterDmgUpState();

    public override void OnFixedUpdate() => Parent.OnUpdatePosUpDamage(0.75f, 60, 60);
}

/// <summary>The hero is hit while in the air. A blow that is meant for that keeps it there; any other brings it down.</summary>
sealed class FsmPlayerDmgAirState(PlayerFsmLifeObject parent) : FsmPlayerFallState(parent, DmgAir)
{
    float m_fCoeffHeightUp, m_fCoeffHeightDown;

    protected override void Enter(object? oParam)
    {
        Parent.OnEnterDmgAirState();
        (m_fCoeffHeightUp, m_fCoeffHeightDown) = EventLifeObject.LiftOf(oParam);
    }

    public override void OnFixedUpdate()
    {
        if (!Parent.CheckPauseDelayTime() && Parent.IsPositionAir())
            Parent.OnUpdatePosUpDamage(0.45f, m_fCoeffHeightUp, m_fCoeffHeightDown);
    }

    public override void Reason()
    {
        // A clip that ends in the air does not make the hero get up; it has to have landed as
        // well.
        if (!Parent.IsPositionAir())
            base.Reason();
    }

    /// <summary>
    /// On the ground a light hit is taken without effect. The table would lead DmgAir to itself and
    /// lift the hero again.
    /// </summary>
    protected override bool Answer(eInputType input, object? oParam) => input switch
    {
        eEventPause => Parent.OnInputEventPause(oParam),
        eDamageNatk or eDamageAir when !Parent.IsPositionAir() => true,
        _ => base.Answer(input, oParam),
    };
}

sealed class FsmPlayerUpState(PlayerFsmLifeObject parent) : FsmPlayerState(parent, Up)
{
    protected override void Enter(object? oParam) => Play();

    public override void OnFixedUpdate() => Parent.UpdatePositionDownMove(Sinking);
}

sealed class FsmPlayerDmgStunState(PlayerFsmLifeObject parent) : FsmPlayerState(parent, DmgStun)
{
    protected override void Enter(object? oParam) => Parent.StopMoving();

    /// <summary>
    /// The end of the clip does not end a stun; that takes an input, such as eSDamageStopStun.
    /// </summary>
    public override void Reason() { }

    /// <summary>A stun that ends inside ice is not heard of.</summary>
    protected override bool Answer(eInputType input, object? oParam) =>
        input == eSDamageStopFreeze ? Go(BIdle) : base.Answer(input, oParam);
}

sealed class FsmPlayerDeadState(PlayerFsmLifeObject parent) : FsmPlayerState(parent, Dead)
{
    protected override void Enter(object? oParam)
    {
        Play();
        Parent.OnEnterDeadState();
    }

    public override void OnFixedUpdate() => Parent.UpdatePositionDownMove(Sinking);

    /// <summary>
    /// Without this the base would send a dead hero to BIdle when its clip is over. In the table
    /// only eRebirth leads out of Dead.
    /// </summary>
    public override void Reason() { }

    protected override void Exit() => Parent.OnExitDeadState();
}
