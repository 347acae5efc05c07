using Engine.Core;
using Game.App;

namespace Game.UI.Lobby;

/// <summary>
/// The places behind the lobby's screens, of which one is shown. A screen may go back to the place before its own. Each is
/// loaded when it is needed first, and kept until the lobby ends.
/// </summary>
public sealed class LobbySectorFSM : FSMSystem
{
    readonly Dictionary<ELobbySectorType, FsmLobbyBase> m_dicFsmState = [];
    readonly Stack<(ELobbySectorType Type, object? Param)> m_stackFsmState = [];

    /// <summary>How many places "back" knows.</summary>
    public int StackCount => m_stackFsmState.Count;

    protected override void OnCreate()
    {
        foreach (var state in (ReadOnlySpan<FsmLobbyBase>)[
            new FsmLobbyRoom(this, ELobbySectorType.Normal), new FsmLobbyLoopBG(this), new FsmLobbyRoom(this, ELobbySectorType.Gacha),
            new FsmLobbyRoom(this, ELobbySectorType.Raid), new FsmLobbyCharacterView(this, ELobbySectorType.CharacterView),
            new FsmLobbyCharacterView(this, ELobbySectorType.HeroInfoView)])
        {
            AddState(state);
            m_dicFsmState.Add(state.SectorType, state);
        }
        GameObject.GetOrAdd<LobbySectorEventHandler>();
    }

    public LobbySectorInfo? GetCurrentSectorInfo() => (CurrentState as FsmLobbyBase)?.SectorInfo;

    public void GoToState(ELobbySectorType eState, object? param)
    {
        if (eState == ELobbySectorType.Previous)
        {
            m_stackFsmState.TryPop(out _);
            var (type, last) = m_stackFsmState.TryPeek(out var before) ? before : (ELobbySectorType.LoopBG, null);
            GoToState(m_dicFsmState[type], last);
        }
        else if (m_dicFsmState.TryGetValue(eState, out var state))
        {
            GoToState(state, param);
            if (eState == ELobbySectorType.LoopBG)
                m_stackFsmState.Clear();
            m_stackFsmState.Push((eState, param));
        }
    }
}
