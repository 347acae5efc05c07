using Rules.Fight;
using static Rules.Fight.eInputType;
using static Rules.Fight.eMobFsm;

namespace Game.Battle;

/// <summary>Off its feet. It lies when its clip has ended.</summary>
abstract class FsmMobThrownState(MonsterFsmLifeObject mob, eMobFsm id) : FsmMobState(mob, id)
{
    /// <summary>It can be thrown about: bosses, and what is fixed, fall on the spot.</summary>
    protected bool IsLight => !Parent.IsBossMonster() && !Parent.IsNotMoveMonster();

    public override void Reason() => AfterClip(Down);

    public override void OnExit()
    {
        Parent.ReSetPauseDelayTime();
        Parent.OnExitDmgUpState();
    }

    /// <summary>One step of a low flight backwards.</summary>
    /// <param name="until">The part of the clip at which it stops sliding.</param>
    protected void Fly(float height, float speed, float until)
    {
        Parent.UpdatePositionUpDown(0, 0.62f, 0, height, height);
        Parent.OnUpdatePosUnderAttack(0.1f, until, speed);
    }
}

/// <summary>Slides far back.</summary>
sealed class FsmMobDmgKnockBackStrongState(MonsterFsmLifeObject mob) : FsmMobThrownState(mob, DmgKnockBackStrong)
{
    protected override void Begin(object? param)
    {
        Play();
        Parent.OnEnterDmgKnockBackStrongState();
    }

    public override void OnFixedUpdate()
    {
        if (Parent.CheckPauseDelayTime())
            return;
        if (IsLight)
            Parent.UpdatePosionAccelDown(0.1f, 0.65f, 1, 2.6f, Parent.DmgMoveBackDir);
        Parent.UpdatePositionDownMove(17);
    }
}

sealed class FsmMobDmgKnockDownState(MonsterFsmLifeObject mob) : FsmMobThrownState(mob, DmgKnockDown)
{
    float m_fUpCoeffHeight, m_fAddBackMoveRand;

    protected override void Begin(object? param)
    {
        Play();
        Parent.OnEnterDmgKnockDownState();
        m_fUpCoeffHeight = Dice.Range(44f, 50);
        m_fAddBackMoveRand = Dice.Range(-1.5f, 1.5f);
    }

    public override void OnFixedUpdate()
    {
        if (!Parent.CheckPauseDelayTime() && IsLight)
            Fly(m_fUpCoeffHeight, 3.5f + m_fAddBackMoveRand, 0.7f);
    }
}

/// <summary>Whirls as it flies; the other way round if its parameter is a negative angle.</summary>
sealed class FsmMobDmgKnockDownRotState(MonsterFsmLifeObject mob) : FsmMobThrownState(mob, DmgKnockDownRot)
{
    float m_fUpCoeffHeight, m_fAddBackMoveRand, m_fRotAngleSpeed;

    protected override void Begin(object? param)
    {
        Play();
        Parent.OnEnterDmgKnockDownRotState();
        m_fRotAngleSpeed = param is int and < 0 ? -830 : 830;
        m_fUpCoeffHeight = Dice.Range(20f, 25);
        m_fAddBackMoveRand = Dice.Range(-1.5f, 1.5f);
    }

    public override void OnFixedUpdate()
    {
        if (Parent.CheckPauseDelayTime() || !IsLight)
            return;
        Fly(m_fUpCoeffHeight, 7.5f + m_fAddBackMoveRand, 0.78f);
        Parent.OnUpdateRotUpDamage(0.4f, m_fRotAngleSpeed);
    }
}

/// <summary>Thrown straight up, where further hits can keep it.</summary>
sealed class FsmMobDmgUpState(MonsterFsmLifeObject mob) : FsmMobThrownState(mob, DmgUp)
{
    protected override void Begin(object? param)
    {
        Play();
        Parent.OnEnterDmgUpState();
    }

    public override void OnFixedUpdate() => Parent.UpdatePositionUpDown(0, 0.75f, 0, 60, 60);
}

/// <summary>Thrown high and far, until a wall stops it.</summary>
sealed class FsmMobDmgUpStrongState(MonsterFsmLifeObject mob) : FsmMobThrownState(mob, DmgUpStrong)
{
    float m_fBackSpeed;

    protected override void Begin(object? param)
    {
        Play();
        Parent.OnEnterDmgUpStrongState();
        m_fBackSpeed = 43;
    }

    public override void OnFixedUpdate()
    {
        Parent.UpdatePositionUpDown(0, 1.05f, 0, 83, 83);
        if (Parent.OnUpdateBackPosUnderAttack(0, 0.65f, m_fBackSpeed))
            m_fBackSpeed *= 0.05f;
    }
}

/// <summary>
/// Hit in the air. Its parameter is the blow: one that is meant for that lifts it again, after others it falls.
/// </summary>
sealed class FsmMobDmgAirState(MonsterFsmLifeObject mob) : FsmMobThrownState(mob, DmgAir)
{
    float m_fCoeffHeightUp, m_fCoeffHeightDown;

    protected override void Begin(object? param)
    {
        Play();
        Parent.OnEnterDmgAirState();
        (m_fCoeffHeightUp, m_fCoeffHeightDown) = EventLifeObject.LiftOf(param);
    }

    public override void OnFixedUpdate()
    {
        if (!Parent.CheckPauseDelayTime() && Parent.IsPositionAir())
            Parent.UpdatePositionUpDown(0, 0.45f, 0, m_fCoeffHeightUp, m_fCoeffHeightDown);
    }

    public override void Reason()
    {
        if (!Parent.IsPositionAir())
            base.Reason();
    }

    protected override bool Answer(eInputType input, object? param)
    {
        if (input is not (eDamageNatk or eDamageAir) || Parent.IsPositionAir())
            return base.Answer(input, param);
        Go(DmgDown);
        return true;
    }
}

/// <summary>The last state. Its parameter says whether it drops anything.</summary>
sealed class FsmMobDeadState(MonsterFsmLifeObject mob) : FsmMobThrownState(mob, Dead)
{
    eMobDeadType m_eDeadType;
    float m_fUpCoeffHeight, m_fAddBackMoveRand;

    public override void OnEnter(object? oParam)
    {
        m_eDeadType = Parent.GetDeadType();
        base.OnEnter(oParam);
    }

    protected override void Begin(object? param)
    {
        Parent.ChangeMotion(Parent.GetDeadAniName(m_eDeadType), 0);
        Parent.OnEnterDeadState(param is true);
        Parent.StartRoutine(Parent.DelayNavMeshOff(m_eDeadType == eMobDeadType.Dead_KnockDown ? 1 : 0));
        m_fUpCoeffHeight = Dice.Range(44f, 50);
        m_fAddBackMoveRand = Dice.Range(-1.5f, 1.5f);
    }

    public override void OnFixedUpdate()
    {
        if (m_eDeadType == eMobDeadType.Dead_Down || !Parent.IsKnockDownAbleTarget())
            Parent.UpdatePositionDownMove(Sinking);
        else if (!Parent.CheckPauseDelayTime() && IsLight)
            Fly(m_fUpCoeffHeight, 3.5f + m_fAddBackMoveRand, 0.7f);
    }

    public override void Reason() { }
}
