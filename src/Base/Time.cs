namespace Base;

/// <summary>The clocks of a frame. All values stand still while a frame runs, physics steps apart.</summary>
public static class Time
{
    /// <summary>Seconds of game time between two physics steps.</summary>
    public const float StepLength = 0.02f;

    /// <summary>A longer frame counts as this long, so that a hitch does not swallow a whole fade.</summary>
    public const float LongestFrame = 0.1f;

    /// <summary>Seconds that a frame can take on a busy machine; if it took longer, the machine slept.</summary>
    const float LongestSeen = 1;

    static float scale = 1;
    static double loadedAt, loadedAtGameTime;

    /// <summary>Game time since the last frame; inside a physics step, the length of the step.</summary>
    public static float Delta { get; private set; }

    /// <summary>
    /// Game time since the start. Keep moments as doubles: after some hours, a float can't tell frames apart well.
    /// </summary>
    public static double Now { get; private set; }

    /// <summary>
    /// Real time since the last frame that somebody may have seen pass. For what moves, and for what counts
    /// how long somebody plays.
    /// </summary>
    public static float UnscaledDelta { get; private set; }

    /// <summary>
    /// All of the time since the last frame, also hours in which the machine slept. For what runs out by itself.
    /// </summary>
    public static float RealDelta { get; private set; }

    /// <summary>Real time since the start.</summary>
    public static double RealNow { get; private set; }

    /// <summary>Real time since the current scene was opened.</summary>
    public static float SinceSceneLoad => (float)(RealNow - loadedAt);

    /// <summary>Game time since the current scene was opened: a clock for what can only count in floats.</summary>
    public static float GameSinceSceneLoad => (float)(Now - loadedAtGameTime);

    /// <summary>The number of the frame that runs; the first one is 1.</summary>
    public static int Frame { get; private set; }

    /// <summary>How fast game time passes: 0 (pause) to 10. Takes effect with the next frame.</summary>
    public static float Scale
    {
        get => scale;
        set => scale = float.IsNaN(value) ? scale : Math.Clamp(value, 0, 10);
    }

    /// <summary>Frames that the window asks for in a second.</summary>
    public static int TargetFrameRate { get; set; } = 30;

    internal static void Reset()
    {
        Delta = 0;
        UnscaledDelta = 0;
        RealDelta = 0;
        Frame = 0;
        scale = 1;
        TargetFrameRate = 30;
        Now = RealNow = loadedAt = loadedAtGameTime = 0;
    }

    internal static void BeginFrame(float seconds)
    {
        Frame++;
        RealDelta = seconds;
        UnscaledDelta = Math.Min(seconds, LongestSeen);
        Delta = Math.Min(seconds, LongestFrame) * scale;
        RealNow += seconds;
        Now += Delta;
    }

    internal static void BeginStep() => Delta = StepLength;

    internal static void EndSteps(float frameDelta) => Delta = frameDelta;

    internal static void SceneOpened()
    {
        loadedAt = RealNow;
        loadedAtGameTime = Now;
    }
}
