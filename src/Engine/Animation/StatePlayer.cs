namespace Engine.Animation;

/// <summary>Plays named states with a clip each: doors, fences, effects, buttons. Begins with the first one.</summary>
public sealed class StatePlayer : Animated
{
    public List<PlayerState> States = [];

    /// <summary>Goes on while the game stands still, as menus do.</summary>
    public bool RealTime;

    [ContentRule]
    static void MovesWhatIsThere(StatePlayer player, ContentReport report) =>
        player.States.ForEach(state => Pose.FindLost(player.Transform, state.Clip, report));

    readonly Dictionary<string, int> parameters = [];
    Pose? pose;
    PlayerState? current;
    float time;

    /// <summary>The name of the current state; "" without one.</summary>
    public string Current => current?.Name ?? "";

    /// <summary>The time in the current state, in lengths of its clip; grows past 1.</summary>
    public float NormalizedTime => current?.Clip is { } clip ? time / clip.Length : 0;

    public bool Has(string state) => Find(state) != null;

    /// <summary>Begins a state, also the one that it is in. False if there is none of that name.</summary>
    /// <param name="from">How much of it is left out, in lengths of its clip.</param>
    public bool Play(string state, float from = 0)
    {
        if (Find(state) is not { } found)
            return false;
        Enter(found, from);
        return true;
    }

    /// <summary>Begins the current state anew.</summary>
    public void Restart()
    {
        if (current != null)
            Enter(current);
    }

    /// <summary>A value that others set; one that a state waits for begins that state.</summary>
    public int this[string parameter]
    {
        get => parameters.GetValueOrDefault(parameter);
        set
        {
            if (parameters.TryGetValue(parameter, out var old) && old == value)
                return;
            parameters[parameter] = value;
            foreach (var state in States)
                if (state.When == parameter && state.Is == value && state != current)
                {
                    Enter(state);
                    return;
                }
        }
    }

    public void Set(string parameter, bool value) => this[parameter] = value ? 1 : 0;

    protected override void OnEnable()
    {
        base.OnEnable();
        if (States.Count > 0)
            Enter(States[0]);
    }

    protected internal override void Advance()
    {
        if (current?.Clip is not { } clip)
            return;
        time += (RealTime ? Time.UnscaledDelta : Time.Delta) * current.Speed;
        Show();
        if (!clip.Loops && time >= clip.Length && current.ExitTo != "" && Find(current.ExitTo) is { } next)
            Enter(next);
    }

    void Enter(PlayerState state, float from = 0)
    {
        current = state;
        time = from * (state.Clip?.Length ?? 0);
        if (state.Clip is not { } clip)
            return;
        pose ??= new(Transform, States.Select(each => each.Clip));
        pose.Begin(clip);
        Show();
    }

    void Show()
    {
        var clip = current!.Clip!;
        var part = time / clip.Length;
        pose!.Show(clip.Loops ? part - MathF.Floor(part) : Math.Min(part, 1), 1);
    }

    PlayerState? Find(string name)
    {
        foreach (var state in States)
            if (state.Name == name)
                return state;
        return null;
    }
}
