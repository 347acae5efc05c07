using Game.App;
using static Game.Battle.eLobbyPlayerFsm;

namespace Game.Battle;

/// <summary>
/// One of the things that somebody does in the lobby: a clip, and what may come after it. Some wishes are granted at once,
/// others when the clip has come to its end.
/// </summary>
public sealed class FsmLobbyPlayerState(LobbyPlayerLifeObject parent, eLobbyPlayerFsm type, string aniName) : FSMState
{
    const float Fade = 0.15f;

    eLobbyPlayerFsm? m_eNextState;

    public LobbyPlayerLifeObject Parent => parent;

    public string StateAniName => aniName;

    public eLobbyPlayerFsm StateType => type;

    public override void OnEnter() => OnEnter(null);

    public override void OnEnter(object? oParam)
    {
        if (type == Walk && !parent.HasAnimationClip(aniName))
        {
            parent.GoToState(NIdle, null);
            return;
        }
        m_eNextState = null; // what was wished for the last time has been overtaken
        parent.OnEnterState(type);
        if (type == NIdle)
        {
            parent.ResetAnimationWrapMode(aniName, Engine.Animation.Wrap.Loop);
            parent.SetWeaponState(true, 0);
            parent.SetWeaponState(true, 1);
        }
        parent.ChangeMotion(aniName, type switch
        {
            Tag or Matching or Event1 => 0,
            Walk when oParam is float wanted => wanted,
            _ => Fade,
        });
    }

    public override void OnExit()
    {
        if (type == NIdle)
            parent.ResetAnimationWrapMode(aniName, Engine.Animation.Wrap.Once); // others play it once, and end with it
    }

    public override bool OnInput(object oInputType, object? oParam)
    {
        if (oInputType is not eLobbyPlayerFsm input)
            return false;
        if ((type, input) is (Walk, Walk))
            m_eNextState = null;
        if (Answer(type, input) is not var (next, isAtOnce))
            return false;
        if (isAtOnce)
            parent.GoToState(next, oParam);
        else
            m_eNextState = next;
        return isAtOnce;
    }

    static (eLobbyPlayerFsm Next, bool IsAtOnce)? Answer(eLobbyPlayerFsm now, eLobbyPlayerFsm input) => (now, input) switch
    {
        (NIdle or BIdle or Spawn1, Walk or Walk1) => (Walk, true),
        (NIdle, BIdle or Tag or Lobby1 or Lobby2 or Event1 or Spawn1) => (input, true),
        (BIdle, NIdle) => (input, true),
        (Walk, NIdle or BIdle or Event1) => (input, true),
        (Walk, WalkEnd or Walk1) => (input, false),
        (WalkEnd, Walk) => (input, true),
        (Walk1, NIdle or BIdle) => (WalkEnd, true),
        (Walk1, WalkEnd) => (input, false),
        (Tag, NIdle or BIdle or Walk or Walk1 or Lobby1 or Lobby2) => (input, false),
        (Lobby1 or Lobby2, Walk or Walk1) => (input, true),
        (Lobby1 or Lobby2, NIdle or BIdle or Lobby1 or Lobby2) => (input, false),
        (Event1, NIdle or BIdle or Lobby1 or Lobby2) => (input, true),
        _ => null,
    };

    public override void Reason()
    {
        if (type is NIdle or BIdle
            || !(type == Walk ? parent.IsCurAniLooped && m_eNextState != null : parent.IsEndPlayingCurAnimation()))
            return;
        var next = m_eNextState;
        m_eNextState = null;
        if (next is { } wanted)
            parent.GoToState(wanted, null);
        else if (type is Lobby1 or Lobby2)
            parent.GoToPreviousState();
        else
            parent.GoToState(type switch { Walk1 => Walk, Spawn1 => BIdle, _ => NIdle }, null);
    }
}
