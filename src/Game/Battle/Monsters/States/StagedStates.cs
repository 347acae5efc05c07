using Game.Stage;
using Rules.Fight;
using static Rules.Fight.eMobFsm;

namespace Game.Battle;

/// <summary>Comes out of the ground, or from above. It can be hurt, but reacts to nothing until it stands.</summary>
sealed class FsmMobSpawnState(MonsterFsmLifeObject mob) : FsmMobState(mob, Spawn)
{
    protected override void Begin(object? param)
    {
        Parent.OnEnterSpawnState();
        Play();
        Parent.SetNavWalkAbleLayer(BaseLifeObject.AnchorMask);
    }

    public override void Reason() => AfterClip(NIdle);

    public override void OnExit() => Parent.SetNavWalkAbleLayerPre();
}

/// <summary>A boss's entrance. The first time, the camera starts towards it when it roars.</summary>
sealed class FsmMobBossCamState(MonsterFsmLifeObject mob) : FsmMobState(mob, BossCam)
{
    enum Zoom { Before, In, Over }

    Zoom phase;

    protected override void Begin(object? param) => StopAndPlay();

    public override void OnUpdate()
    {
        if (phase == Zoom.Before && Parent.IsUpperNormalizedTimeCurAnimation(0.8f))
        {
            phase = Zoom.In;
            VezCameraManager.Instance.FovZoomIn(5, 0.2f);
            VezCameraManager.Instance.PlayShake(eShakeType.Boss);
        }
        else if (Parent.IsUpperNormalizedTimeCurAnimation(0.84f))
        {
            ZoomOut();
        }
    }

    public override void Reason() => AfterClip(NIdle);

    public override void OnExit()
    {
        ZoomOut();
        Parent.OnExitBossCamState();
    }

    void ZoomOut()
    {
        if (phase != Zoom.In)
            return;
        phase = Zoom.Over;
        VezCameraManager.Instance.FovZoomOut(0.5f);
    }
}

/// <summary>
/// A cut-scene leads the monster, until that sends it elsewhere. Its parameter is the clip: a name, or an
/// <see cref="eAniName"/>.
/// </summary>
sealed class FsmMobCutsceneState(MonsterFsmLifeObject mob) : FsmMobState(mob, Cutscene)
{
    protected override void Begin(object? param)
    {
        Parent.OnEnterMobCutsceneState();
        Parent.ChangeMotion(param as string ?? Parent.GetAniName((eAniName)param!), 0);
    }

    public override void OnExit() => Parent.OnExitMobCutsceneState();
}

/// <summary>Runs away: a special monster's time is up.</summary>
sealed class FsmMobEscapeState(MonsterFsmLifeObject mob) : FsmMobState(mob, Escape)
{
    protected override void Begin(object? param)
    {
        Play();
        Parent.OnEnterEscapeState();
    }
}
