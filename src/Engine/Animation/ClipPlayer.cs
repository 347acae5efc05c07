using System.Diagnostics.CodeAnalysis;

namespace Engine.Animation;

/// <summary>
/// Plays clips by name on the objects below it, one at a time; during a cross-fade, some of the pose before is left.
/// Runs off screen and without a window too. The player's own object is the game's to move.
/// </summary>
public sealed class ClipPlayer : Animated
{
    /// <summary>The first is the default one, which plays until another is asked for.</summary>
    public List<Clip> Clips = [];

    [ContentRule]
    static void MovesWhatIsThere(ClipPlayer player, ContentReport report) =>
        player.Clips.ForEach(clip => Pose.FindLost(player.Transform, clip, report));

    readonly Dictionary<string, ClipState> states = [];
    Pose? pose;
    float fade;

    public Clip? DefaultClip => Clips.Count > 0 ? Clips[0] : null;

    public int ClipCount => Clips.Count;

    /// <summary>The clip that was asked for last, also after its end.</summary>
    public ClipState? Current { get; private set; }

    /// <summary>How one of the clips plays; none if there is no such clip.</summary>
    public ClipState? this[string name] => TryGet(name, out var state) ? state : null;

    public bool Has(string name) => TryGet(name, out _);

    public bool IsPlaying(string name) => Current is { IsPlaying: true } current && current.Name == name;

    /// <summary>Adds a clip under its own name; one of that name gives way to it.</summary>
    public void AddClip(Clip clip)
    {
        Clips.RemoveAll(c => c.Name == clip.Name);
        Clips.Add(clip);
        states[clip.Name] = new(clip);
    }

    /// <summary>Shows a clip at once, from its beginning.</summary>
    public bool Play(string name) => CrossFade(name, 0);

    /// <summary>
    /// Plays a clip from its beginning, blended out of the present pose over so many seconds. It may be the one that
    /// plays. False if there is no such clip; what plays goes on then.
    /// </summary>
    public bool CrossFade(string name, float seconds)
    {
        if (!TryGet(name, out var state))
            return false;
        pose ??= new(Transform, Clips);
        if (Current is { } last)
        {
            last.IsPlaying = false;
            last.Weight = 0;
        }
        else
        {
            seconds = 0; // there is no pose yet
        }
        Current = state;
        state.Time = 0;
        state.IsPlaying = true;
        state.Weight = seconds > 0 ? 0 : 1;
        fade = seconds;
        pose.Begin(state.Clip);
        return true;
    }

    /// <summary>Lets a clip begin anew without a fade.</summary>
    public void Rewind(string name)
    {
        if (!TryGet(name, out var state))
            return;
        state.Time = 0;
        state.IsPlaying = state == Current;
    }

    /// <summary>
    /// Writes the pose of the current clip as its time is now, for whoever can't wait for the frame's turn.
    /// </summary>
    public void Sample()
    {
        if (Current is not { } state)
            return;
        var part = state.Time / state.Length;
        part = state.Wrap == Wrap.Loop ? part - MathF.Floor(part) : Math.Clamp(part, 0, 1);
        pose!.Show(part, state.Weight);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (Current == null && DefaultClip is { } first)
            Play(first.Name);
    }

    protected internal override void Advance()
    {
        if (Current is not { } state)
            return;
        var wasFading = state.Weight < 1;
        if (wasFading)
            state.Weight = Math.Min(1, state.Weight + Time.Delta / fade);
        state.Time += Time.Delta * state.Speed;
        if (!state.IsPlaying && !wasFading)
            return; // the last pose stays
        Sample();
        if (state.Wrap == Wrap.Once && state.Time >= state.Length)
            state.IsPlaying = false;
    }

    bool TryGet(string name, [NotNullWhen(true)] out ClipState? state)
    {
        if (states.TryGetValue(name, out state))
            return true;
        states.EnsureCapacity(Clips.Count); // all at once: none is made in the middle of a fight
        foreach (var clip in Clips)
            if (clip && !states.ContainsKey(clip.Name))
                states[clip.Name] = new(clip);
        return states.TryGetValue(name, out state);
    }
}
