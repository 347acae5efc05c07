using Game.App;
using Rules.Fight;

namespace Game.Battle;

/// <summary>
/// One state of a hero. Unless it says otherwise it plays its clip, answers inputs as <see cref="PlayerTransitions"/> has it,
/// and goes back to the battle's idle when the clip is over.
/// </summary>
public abstract class FsmPlayerState(PlayerFsmLifeObject parent, ePlayerFsm fsm) : FSMState
{
    /// <summary>Seconds in which one clip turns into the next, where nothing has to be sudden.</summary>
    protected const float Soft = 0.15f;

    /// <summary>Units a second at which a body that was left in the air comes down.</summary>
    protected const float Sinking = 20;

    public PlayerFsmLifeObject Parent { get; } = parent;

    public ePlayerFsm Fsm { get; } = fsm;

    /// <summary>The clip has said that its main part is over: something else may follow.</summary>
    protected bool m_bNextAttack;

    protected bool IsClipOver => Parent.IsEndPlayingCurAnimation();

    public sealed override void OnEnter() => OnEnter(null);

    public sealed override void OnEnter(object? oParam)
    {
        m_bNextAttack = false;
        if (GetSkill(oParam) is { } skill)
            Parent.BeginSkill(skill);
        if (Fsm is >= ePlayerFsm.Dmg and <= ePlayerFsm.DmgStun)
            Play(); // other players' games give the speed of a fall to the clip that plays when they hear of it
        Parent.OnEnterState(Fsm);
        Enter(oParam);
    }

    /// <summary>The skill that it uses, if any. Other players are told of it together with the state.</summary>
    protected virtual uint? GetSkill(object? oParam) => null;

    protected abstract void Enter(object? oParam);

    public sealed override void OnExit()
    {
        Parent.OnExitState();
        Exit();
    }

    protected virtual void Exit() { }

    public override void Reason()
    {
        if (IsClipOver)
            Go(ePlayerFsm.BIdle);
    }

    public sealed override bool OnInput(object oInputType, object? oParam)
    {
        var input = (eInputType)oInputType;
        m_bNextAttack |= input == eInputType.eEventNextNatk;
        return Answer(input, oParam);
    }

    /// <returns>The input was taken.</returns>
    protected virtual bool Answer(eInputType input, object? oParam) => PlayerTransitions.Find(Fsm, input, m_bNextAttack) switch
    {
        null => false,
        ePlayerFsm.NAtkDash when Parent.IsRangeObject() => Go(ePlayerFsm.NAtk1),
        ePlayerFsm.TagOut when !Parent.CanTag(oParam is true) => false,
        { } next => Go(next, oParam),
    };

    protected bool Go(ePlayerFsm next, object? oParam = null)
    {
        Parent.GoToState(next, oParam);
        return true;
    }

    protected void Play(float fade = 0) => Parent.ChangeMotion(Parent.GetFsmAniName(Fsm), fade);

    /// <summary>Moves as the clip says, but not in the moment in which a hit holds it.</summary>
    protected void OnUpdatePosNAttack(System.Numerics.Vector3 way)
    {
        if (!Parent.CheckPauseDelayTime())
            Parent.OnUpdatePosFromExcel(way);
    }

    /// <summary>The moment at which a clip hits.</summary>
    protected static bool IsBlow(eInputType input) =>
        input is >= eInputType.eEventNatk and <= eInputType.eEventKnockDownRot;

    protected static bool IsBlowOrGrab(eInputType input) =>
        input is >= eInputType.eEventNatk and <= eInputType.eEventGrab;

    protected bool HitWithSkill(eInputType input, object? oParam)
    {
        Parent.OnInputCheckSkillAtkSuc(Motions.GetSkillInputType(input), oParam);
        return true;
    }
}
