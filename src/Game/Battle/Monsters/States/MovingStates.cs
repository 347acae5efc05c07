using System.Numerics;
using Rules.Fight;
using static Rules.Fight.eMobFsm;

namespace Game.Battle;

/// <summary>Waits for somebody to come into sight. Its parameter, if any, is the seconds until it first looks.</summary>
sealed class FsmMobNidleState(MonsterFsmLifeObject mob) : FsmMobState(mob, NIdle)
{
    float untilLook = 1;

    protected override void Begin(object? param)
    {
        if (Parent.OnExitCheckDeadState())
            return;
        if (Parent.OnEnterNidleState() is { } onItsPath)
        {
            Go(onItsPath);
            Parent.SetAutoMoveNextPoint();
            return;
        }
        untilLook = param as float? ?? 0;
        StopAndPlay(param == null ? Softly : 0);
    }

    public override void Reason() => Go((untilLook -= Time.Delta) > 0 ? null : Parent.OnReasonStatusNidle());
}

/// <summary>Faces its target, and thinks.</summary>
sealed class FsmMobBidleState(MonsterFsmLifeObject mob) : FsmMobState(mob, BIdle)
{
    protected override void Begin(object? param)
    {
        if (Parent.OnExitCheckDeadState() || Parent.CheckOnEnterReturnState())
            return;
        Parent.OnEnterBidleState();
        Play(Softly);
        Parent.OnEnterSlerpTargetLook();
    }

    public override void OnUpdate() => Parent.OnUpdateSlerpLookTargetAlways();

    public override void OnFixedUpdate() => Parent.UpdatePositionDownMove(Sinking);

    public override void Reason() => Go(Parent.OnReasonStatusBidle());

    public override void OnExit() => Parent.OnExitBidleState();
}

sealed class FsmMobRunState(MonsterFsmLifeObject mob) : FsmMobState(mob, Run)
{
    protected override void Begin(object? param)
    {
        PlayRun();
        Parent.OnEnterRunState();
        Parent.OnEnterSlerpTargetLook();
    }

    public override void Reason() => Go(Parent.OnReasonStatusRun());

    public override void OnExit() => Parent.StopMoving();
}

/// <summary>Circles its target to the left or to the right, or backs away from it.</summary>
sealed class FsmMobWalkState(MonsterFsmLifeObject mob, eMobFsm way) : FsmMobState(mob, way)
{
    eMobFsm? m_cNextFsmState;

    protected override void Begin(object? param)
    {
        Play(Softly);
        Parent.OnEnterWalkState();
        m_cNextFsmState = null;
    }

    // A frame may have several steps; what one of them has decided stands.
    public override void OnFixedUpdate() =>
        m_cNextFsmState ??= Id == WalkB ? Parent.OnReasonStatusWalkBack() : Parent.UpdatePosWalkLeftRight(Id == WalkL);

    public override void Reason() => Go(m_cNextFsmState);
}

/// <summary>Leaps away from its target. Its parameter, if any, is the skill that follows.</summary>
sealed class FsmMobRunBackState(MonsterFsmLifeObject mob) : FsmMobState(mob, RunBack)
{
    const float m_fRunBackTime = 1.2f;

    uint m_uiSkillCode;
    float m_fAccumRunBackTime;
    Vector3 m_v3DestPos;

    protected override void Begin(object? param)
    {
        m_uiSkillCode = param as uint? ?? 0;
        m_fAccumRunBackTime = 0;
        if (Parent.OnEnterRunBackState(m_uiSkillCode, out m_v3DestPos))
        {
            Play(Softly);
            Parent.SetSpeedStateMotion(Parent.SlowRate);
        }
        else
        {
            m_fAccumRunBackTime = m_fRunBackTime;
        }
    }

    public override void Reason()
    {
        if ((m_fAccumRunBackTime += Time.Delta) > m_fRunBackTime || Parent.IsCurNavPathDestinationArrive(m_v3DestPos))
            Parent.GoToState(m_uiSkillCode == 0 ? BIdle : INSRun, Boxed.Of(m_uiSkillCode));
    }

    public override void OnExit() => Parent.OnExitRunBackState();
}

/// <summary>
/// Teleports: the monster is beside its target when this ends, in whatever way. Its parameter is the skill that
/// follows.
/// </summary>
sealed class FsmMobTeleportState(MonsterFsmLifeObject mob) : FsmMobState(mob, Teleport)
{
    const float m_fPreActionTime = 1.7f;

    uint m_uiSkillCode;
    float m_fAccumPreActionTime;

    protected override void Begin(object? param)
    {
        m_uiSkillCode = (uint)param!;
        m_fAccumPreActionTime = 0;
        Parent.OnEnterTeleportState(m_uiSkillCode);
        Play(Softly);
    }

    public override void Reason()
    {
        if ((m_fAccumPreActionTime += Time.Delta) > m_fPreActionTime || Parent.IsEndPlayingCurAnimation())
            Parent.GoToState(INSRun, Boxed.Of(m_uiSkillCode));
    }

    public override void OnExit() => Parent.OnExitTeleportState();
}

/// <summary>Cowers until nobody fights any more.</summary>
sealed class FsmMobFearState(MonsterFsmLifeObject mob) : FsmMobState(mob, Fear)
{
    protected override void Begin(object? param) => StopAndPlay();

    public override void OnFixedUpdate() => Parent.UpdatePositionDownMove(Sinking);

    public override void Reason() => Go(Actors.IsBattleState() ? null : BIdle);
}
