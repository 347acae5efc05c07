using Rules.Fight;
using static Rules.Fight.ePlayerFsm;

namespace Game.Battle;

/// <summary>The hero flies into its rage, which goes on long after this state.</summary>
sealed class FsmPlayerRageState(PlayerFsmLifeObject parent) : FsmPlayerState(parent, Rage)
{
    protected override void Enter(object? oParam)
    {
        Play(Soft);
        Parent.OnEnterRageState();
    }
}

sealed class FsmPlayerVictoryState(PlayerFsmLifeObject parent) : FsmPlayerState(parent, Victory)
{
    protected override void Enter(object? oParam)
    {
        Parent.OnEnterVictoryState();
        Play();
    }
}

/// <summary>A cut-scene leads the hero, and names a clip or the place of one. It stays until the cut-scene lets it go.</summary>
sealed class FsmPlayerCutsceneState(PlayerFsmLifeObject parent) : FsmPlayerState(parent, CutScene)
{
    protected override void Enter(object? oParam)
    {
        Parent.OnEnterPlayerCutsceneState();
        Parent.ChangeMotion(oParam as string ?? Parent.GetAniName(oParam as eAniName? ?? eAniName.eNIDL), 0);
    }

    public override void Reason() { }

    protected override void Exit() => Parent.OnExitPlayerCutsceneState();
}
