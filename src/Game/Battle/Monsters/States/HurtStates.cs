using Rules.Fight;
using Rules.Tables;
using static Rules.Fight.eInputType;
using static Rules.Fight.eMobFsm;

namespace Game.Battle;

/// <summary>Stunned or asleep, until that is over or a hit comes.</summary>
sealed class FsmMobDmgStunState(MonsterFsmLifeObject mob) : FsmMobState(mob, DmgStun)
{
    protected override void Begin(object? param) => StopAndPlay();

    public override void OnFixedUpdate() => Parent.UpdatePositionDownMove(Sinking);
}

/// <summary>Flinches. Its parameter is the blow: one that is meant for the air doesn't push.</summary>
sealed class FsmMobDmgState(MonsterFsmLifeObject mob) : FsmMobState(mob, Dmg)
{
    bool m_bReActionMove;

    protected override void Begin(object? param)
    {
        StopAndPlay();
        m_bReActionMove = param is not (eEventAirAtk or eEventSkillAirAtk);
    }

    public override void OnFixedUpdate()
    {
        if (!Parent.CheckPauseDelayTime() && !Parent.IsNotMoveMonster() && m_bReActionMove)
            Parent.OnUpdatePosUnderAttack(0.1f, 0.42f, Parent.DmgBackDist);
    }

    public override void Reason() =>
        Go(Parent.OnReasonStatusDmg() ?? (Parent.IsEndPlayingCurAnimation() ? BIdle : null));

    public override void OnExit() => Parent.ReSetPauseDelayTime();

    protected override bool Answer(eInputType input, object? param) =>
        !(input is eDamageNatk or eDamageAir && Parent.CheckNatkAbleState()) && base.Answer(input, param);
}

/// <summary>A short, hard push, and a moment to get over it.</summary>
sealed class FsmMobDmgKnockBackState(MonsterFsmLifeObject mob) : FsmMobState(mob, DmgKnockBack)
{
    const float m_fBackDelayTime = 0.07f, m_fBackAfterDelayTime = 0.2f;

    float m_fBackDelayAccumTime, m_fBackAfterDelayAccumTime;

    protected override void Begin(object? param)
    {
        StopAndPlay();
        m_fBackDelayAccumTime = m_fBackDelayTime;
        m_fBackAfterDelayAccumTime = 0;
        Parent.ReportTerms(TermsType.KNOCKBACK);
    }

    public override void OnFixedUpdate()
    {
        if (Parent.CheckPauseDelayTime())
            return;
        var step = Math.Min(m_fBackDelayAccumTime, Time.Delta);
        m_fBackDelayAccumTime -= step;
        if (step > 0 && !Parent.IsNotMoveMonster())
            Parent.OnUpdatePosKnockBack(4.5f, 12, step);
        Parent.UpdatePositionDownMove(Sinking);
    }

    public override void Reason()
    {
        if (Parent.IsEndPlayingCurAnimation() && (m_fBackAfterDelayAccumTime += Time.Delta) > m_fBackAfterDelayTime)
            Go(BIdle);
    }

    public override void OnExit() => Parent.ReSetPauseDelayTime();
}

/// <summary>Held for half a second.</summary>
sealed class FsmMobDmgGrabState(MonsterFsmLifeObject mob) : FsmMobState(mob, DmgGrab)
{
    const float m_fGrabDelayTime = 0.5f;

    float m_fGrabDelayAccumTime;

    protected override void Begin(object? param)
    {
        StopAndPlay();
        m_fGrabDelayAccumTime = 0;
    }

    public override void OnUpdate() => Parent.CheckPauseDelayTime();

    public override void Reason() => Go((m_fGrabDelayAccumTime += Time.Delta) > m_fGrabDelayTime ? BIdle : null);

    public override void OnExit() => Parent.ReSetPauseDelayTime();
}

/// <summary>On the ground, where it takes hits only until it is time to get up.</summary>
abstract class FsmMobLyingState(MonsterFsmLifeObject mob, eMobFsm id) : FsmMobState(mob, id)
{
    public override void OnUpdate() => Parent.UpdateStateUpDelay();

    protected override bool Answer(eInputType input, object? param) =>
        !(input == eDamageDownAtk && Parent.IsStateUpAble()) && base.Answer(input, param);
}

sealed class FsmMobDownState(MonsterFsmLifeObject mob) : FsmMobLyingState(mob, Down)
{
    protected override void Begin(object? param)
    {
        if (Parent.OnExitCheckDeadState())
            return;
        Play();
        Parent.OnEnterDownState();
    }

    public override void OnFixedUpdate() => Parent.UpdatePositionDownMove(Sinking);

    public override void Reason() => Go(Parent.OnReasonStatusDown());
}

sealed class FsmMobDmgDownState(MonsterFsmLifeObject mob) : FsmMobLyingState(mob, DmgDown)
{
    protected override void Begin(object? param) => Play();

    public override void OnFixedUpdate()
    {
        Parent.OnUpdatePosUnderAttack(0, 0.1f, 3.5f);
        Parent.OnUpdatePosDown(0.1f, 1, 8);
    }

    public override void Reason() => AfterClip(Down);

    public override void OnExit() => Parent.ReSetPauseDelayTime();
}

sealed class FsmMobUpState(MonsterFsmLifeObject mob) : FsmMobState(mob, Up)
{
    protected override void Begin(object? param)
    {
        Play();
        Parent.OnEnterSlerpTargetLook();
    }

    public override void OnUpdate() => Parent.OnUpdateSlerpLookTargetAlways();

    public override void OnFixedUpdate() => Parent.OnUpdatePosFromExcel(Parent.Transform.Forward);

    public override void Reason() => AfterClip(BIdle);

    // Its clip protects it, and may be left before it says that this is over.
    public override void OnExit() => Parent.PlaySkippedMotionEvent("Event_UnBeatAble");
}
