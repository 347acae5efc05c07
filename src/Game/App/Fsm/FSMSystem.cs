using Engine.Core;

namespace Game.App;

/// <summary>
/// A component with states: actors, camera movements, places of the lobby. It adds its states first and enters one with
/// <see cref="GoToState(FSMState)"/>. A wrong call is logged and changes nothing.
/// </summary>
public abstract class FSMSystem : Component
{
    const string NoState = "FSM ERROR: Null reference is not allowed";

    readonly List<FSMState> _states = [];
    FSMState? _previousStateForPop;

    public FSMState? PreviousState { get; private set; }

    /// <summary>The state that it is in. The first that was added is current without having been entered.</summary>
    public FSMState? CurrentState { get; private set; }

    /// <summary>Where a transition leads, while it runs.</summary>
    public FSMState? NextState { get; private set; }

    protected override void OnFrame() => CurrentState?.OnUpdate();

    protected override void OnPhysicsStep() => CurrentState?.OnFixedUpdate();

    protected override void OnLateFrame()
    {
        CurrentState?.OnLateUpdate();
        CurrentState?.Reason(); // of the state that it has just gone to, if it has
    }

    public void AddState(FSMState? inState)
    {
        if (inState == null)
        {
            VezLogManager.Error(NoState);
        }
        else if (_states.Contains(inState))
        {
            Refuse("UnaLateUpdateble to Add State", inState, "because state has already been added.");
        }
        else
        {
            if (_states.Count == 0)
                CurrentState = inState;
            else
                PreviousState = CurrentState;
            _states.Add(inState);
        }
    }

    /// <summary>Forgets a state. One that is current stays so until the next transition.</summary>
    public void DeleteState(FSMState? inState)
    {
        if (IsKnown(inState, "Unable to Delete State", "because state is not in List."))
            _states.Remove(inState!);
    }

    public void GoToState(FSMState? inState) => GoToState(inState, null, false);

    public void GoToState(FSMState? inState, object? oParam) => GoToState(inState, oParam, true);

    void GoToState(FSMState? inState, object? oParam, bool hasParam)
    {
        if (!IsKnown(inState, "Unable to GoToState(", ") because state is not in List."))
            return;
        NextState = inState;
        PreviousState = CurrentState;
        CurrentState!.OnExit();
        CurrentState = inState;
        Enter(inState!, oParam, hasParam);
        NextState = null;
    }

    public void GoToPreviousState()
    {
        if (PreviousState == null)
        {
            VezLogManager.Error(NoState + ". _previousState returned Null.");
            return;
        }
        if (!IsKnown(PreviousState, "Unable to GoToPrevious", " because state is not in List anymore."))
            return;
        CurrentState!.OnExit();
        PreviousState.OnEnter();
        (CurrentState, PreviousState) = (PreviousState, CurrentState);
    }

    /// <summary>Lays a state over the current one, which is not left. There is room for one.</summary>
    public void PushState(FSMState? inState) => PushState(inState, null, false);

    public void PushState(FSMState? inState, object? oParam) => PushState(inState, oParam, true);

    void PushState(FSMState? inState, object? oParam, bool hasParam)
    {
        if (!IsKnown(inState, "Unable to PushState(", ") because state is not in List."))
            return;
        _previousStateForPop = CurrentState;
        CurrentState = inState;
        Enter(inState!, oParam, hasParam);
    }

    /// <summary>Takes the pushed state away again; the one below goes on without being entered.</summary>
    public void PopState()
    {
        if (_previousStateForPop == null)
        {
            VezLogManager.Error(NoState + ". _previousStateForPop returned Null.");
            return;
        }
        if (!IsKnown(_previousStateForPop, "Unable to GoToPrevious", " because state is not in List anymore."))
            return;
        CurrentState!.OnExit();
        CurrentState = _previousStateForPop;
        _previousStateForPop = null;
    }

    static void Enter(FSMState state, object? oParam, bool hasParam)
    {
        if (hasParam)
            state.OnEnter(oParam);
        else
            state.OnEnter();
    }

    bool IsKnown(FSMState? state, string what, string why)
    {
        if (state == null)
            VezLogManager.Error(NoState);
        else if (!_states.Contains(state))
            Refuse(what, state, why);
        else
            return true;
        return false;
    }

    static void Refuse(string what, FSMState state, string why) =>
        VezLogManager.Error("{0}: {1} {2}", what, state, why);
}
