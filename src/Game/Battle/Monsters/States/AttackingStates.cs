using Rules.Fight;
using static Rules.Fight.eInputType;
using static Rules.Fight.eMobFsm;

namespace Game.Battle;

/// <summary>The normal attack.</summary>
sealed class FsmMobNatkState(MonsterFsmLifeObject mob) : FsmMobState(mob, NAtk)
{
    /// <summary>Whether it strikes with such a blow. Only a boss's may knock back.</summary>
    public static bool StrikesWith(eInputType blow, bool isBoss) =>
        blow == eEventNatk || (isBoss && blow is eEventKnockBack or eEventKnockBackStrong);

    protected override void Begin(object? param)
    {
        StopAndPlay();
        Parent.OnEnterSlerpTargetLook();
        if (Parent.EmptyMotionEventMoveInfo())
            Parent.SetNavWalkAbleLayer(BaseLifeObject.AnchorMask);
    }

    public override void OnUpdate() => Parent.OnUpdateSlerpLookTarget();

    public override void OnFixedUpdate() => Parent.OnUpdatePosFromExcel(Parent.Transform.Forward);

    public override void Reason() => AfterClip(BIdle);

    public override void OnExit() => Parent.SetNavWalkAbleLayerPre();

    protected override bool Answer(eInputType input, object? param)
    {
        if (!StrikesWith(input, Parent.IsBossMonster()))
            return base.Answer(input, param);
        Parent.OnInputCheckNatkSuc(input);
        return true;
    }
}

/// <summary>Runs until its target is within reach of the skill that is its parameter.</summary>
sealed class FsmMobINSRunState(MonsterFsmLifeObject mob) : FsmMobState(mob, INSRun)
{
    protected override void Begin(object? param)
    {
        Parent.OnEnterINSRunState((uint)param!);
        PlayRun();
    }

    public override void Reason() => Go(Parent.OnReasonStatusINSRun());

    public override void OnExit() => Parent.StopMoving();
}

/// <summary>Begins to cast its current skill. Light hits don't break that.</summary>
sealed class FsmMobINSPreState(MonsterFsmLifeObject mob) : FsmMobState(mob, INSPre)
{
    protected override void Begin(object? param)
    {
        StopAndPlay(Softly);
        Parent.OnEnterINSPreState();
    }

    public override void Reason() => AfterClip(INSPreLoop);
}

sealed class FsmMobINSPreLoopState(MonsterFsmLifeObject mob) : FsmMobState(mob, INSPreLoop)
{
    float m_fPreLoopTime;

    protected override void Begin(object? param)
    {
        Play();
        m_fPreLoopTime = Parent.CurSkillInfo?.m_fCastingLoopTime ?? 0;
    }

    public override void Reason() => Go((m_fPreLoopTime -= Time.Delta) > 0 ? null : INS);
}

/// <summary>Uses the skill that is its parameter, or else its current one.</summary>
sealed class FsmMobINSState(MonsterFsmLifeObject mob) : FsmMobState(mob, INS)
{
    bool m_bNextSkill;

    protected override void Begin(object? param)
    {
        Parent.StopMoving();
        if (param is uint skill)
            Parent.SetCurSkillInfo(skill);
        Parent.ChangeMotion(Parent.GetSkillAniName(), Softly);
        Parent.OnEnterINSState();
        m_bNextSkill = false;
    }

    public override void OnUpdate() => Parent.OnUpdateSlerpLookTarget();

    public override void OnFixedUpdate() => Parent.OnUpdatePosFromExcel(Parent.Transform.Forward);

    public override void Reason()
    {
        if (m_bNextSkill || Parent.IsEndPlayingCurAnimation())
            Parent.GoToState(Parent.OnReasonINSState(out var linked), linked);
    }

    public override void OnExit() => Parent.OnExitINSState();

    protected override bool Answer(eInputType input, object? param)
    {
        m_bNextSkill |= input == eEventNextNatk;
        switch (input)
        {
            case >= eEventNatk and <= eEventKnockDownRot:
                Parent.OnInputCheckSkillAtkSuc(Motions.GetSkillInputType(input), param);
                return true;
            // No hit breaks the skill of a boss, only heavy ones that of an elite, and only light ones that of the others.
            case eDamageNatk or eDamageAir or eDamageKnockBack when Parent.IsBossMonster() || Parent.IsEliteMonster():
            case eDamageKnockDown or eDamageKnockDownRot or eDamageKnockBackStrong or eDamageUp when !Parent.IsEliteMonster():
                return false;
            default:
                return base.Answer(input, param);
        }
    }
}
