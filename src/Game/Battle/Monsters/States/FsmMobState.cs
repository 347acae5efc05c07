using Game.App;
using Rules.Fight;
using static Rules.Fight.eMobFsm;

namespace Game.Battle;

/// <summary>
/// One state of a monster. Where an input leads stands in <see cref="MobTransitions"/>; a state adds only what depends
/// on the moment.
/// </summary>
public abstract class FsmMobState(MonsterFsmLifeObject cParent, eMobFsm id) : FSMState
{
    /// <summary>Seconds in which one calm clip blends into the next. Blows and hits begin at once.</summary>
    protected const float Softly = 0.15f;

    /// <summary>How fast a body comes down that some other state has left in the air.</summary>
    protected const float Sinking = 20;

    public MonsterFsmLifeObject Parent => cParent;

    protected eMobFsm Id => id;

    /// <summary>In the order of <see cref="eMobFsm"/>.</summary>
    public static FsmMobState[] AllOf(MonsterFsmLifeObject mob) =>
    [
        new FsmMobNidleState(mob), new FsmMobBidleState(mob), new FsmMobSpawnState(mob), new FsmMobRunState(mob),
        new FsmMobNatkState(mob), new FsmMobEscapeState(mob), new FsmMobDeadState(mob),
        new FsmMobINSRunState(mob), new FsmMobINSState(mob), new FsmMobINSPreState(mob), new FsmMobINSPreLoopState(mob),
        new FsmMobBossCamState(mob), new FsmMobDmgStunState(mob), new FsmMobDmgState(mob),
        new FsmMobDmgKnockBackState(mob), new FsmMobDmgKnockBackStrongState(mob), new FsmMobDmgKnockDownState(mob),
        new FsmMobDmgKnockDownRotState(mob), new FsmMobDmgDownState(mob),
        new FsmMobDmgUpState(mob), new FsmMobDmgUpStrongState(mob), new FsmMobDmgAirState(mob), new FsmMobDmgGrabState(mob),
        new FsmMobUpState(mob), new FsmMobDownState(mob),
        new FsmMobWalkState(mob, WalkL), new FsmMobWalkState(mob, WalkR), new FsmMobWalkState(mob, WalkB),
        new FsmMobCutsceneState(mob), new FsmMobFearState(mob), new FsmMobTeleportState(mob), new FsmMobRunBackState(mob),
    ];

    public sealed override void OnEnter() => OnEnter(null);

    public override void OnEnter(object? oParam)
    {
        Parent.SetCurFsm(id);
        Begin(oParam);
    }

    public sealed override bool OnInput(object oInputType, object? oParam) => Answer((eInputType)oInputType, oParam);

    protected abstract void Begin(object? param);

    protected virtual bool Answer(eInputType input, object? param)
    {
        switch (MobTransitions.Find(id, input))
        {
            case MobTransitions.Refuse: return false;
            case MobTransitions.Ignore: break;
            case MobTransitions.Pause: Parent.SetPauseDelayTime(); break;
            case MobTransitions.Pull: Parent.InitGrabAttack(); break;
            case MobTransitions.Prepare: Parent.SetPreSkillAIState((uint)param!); break;
            case var next: Parent.GoToState(next, param); break;
        }
        return true;
    }

    protected void Play(float fade = 0) => Parent.ChangeMotion(Parent.GetFsmAniName(id), fade);

    protected void StopAndPlay(float fade = 0)
    {
        Parent.StopMoving();
        Play(fade);
    }

    /// <summary>What can't walk keeps the clip that it has.</summary>
    protected void PlayRun()
    {
        if (Parent.IsNotMoveMonster())
            return;
        Play();
        Parent.SetSpeedStateMotion(Parent.SlowRate);
    }

    protected void Go(eMobFsm? next)
    {
        if (next is { } state)
            Parent.GoToState(state);
    }

    protected void AfterClip(eMobFsm next) => Go(Parent.IsEndPlayingCurAnimation() ? next : null);
}
