namespace Engine.Animation;

/// <summary>How a player plays one of its clips. What is set here stays, whether the clip is playing or not.</summary>
public sealed class ClipState
{
    internal ClipState(Clip clip)
    {
        Clip = clip;
        Wrap = clip.Loops ? Wrap.Loop : Wrap.Once;
    }

    public Clip Clip { get; }

    public string Name => Clip.Name;

    public float Length => Clip.Length;

    public Wrap Wrap { get; set; }

    /// <summary>1 is the clip's own. At 0 the pose stands still, and the clip still counts as playing.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>Seconds since the clip began; goes on growing behind its end and through its repeats.</summary>
    public float Time { get; set; }

    /// <summary>The time in lengths of the clip.</summary>
    public float NormalizedTime
    {
        get => Time / Length;
        set => Time = value * Length;
    }

    /// <summary>How much of the pose is this clip's: exactly 1 when it has come, 0 when another one has.</summary>
    public float Weight { get; internal set; }

    /// <summary>Whether it is the one that plays, and has not come to its end.</summary>
    public bool IsPlaying { get; internal set; }
}
