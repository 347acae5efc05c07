namespace Engine.Core;

/// <summary>
/// What a routine yields to go on later. Anything that is no wait, null included, means the next frame.
/// </summary>
public sealed class Wait
{
    internal enum Kind { Frame, EndOfFrame, Seconds, RealSeconds, Until }

    const int MostKept = 256;
    static readonly Dictionary<(Kind, float), Wait> kept = [];

    internal readonly Kind For;
    internal readonly float Length;
    internal readonly Func<bool>? Test;

    Wait(Kind kind, float length = 0, Func<bool>? test = null)
    {
        For = kind;
        Length = length;
        Test = test;
    }

    public static readonly Wait Frame = new(Kind.Frame);

    /// <summary>After drawing; from there, the end of the next frame.</summary>
    public static readonly Wait EndOfFrame = new(Kind.EndOfFrame);

    /// <summary>Game time; never ends in the same frame, so 0 means the next one.</summary>
    public static Wait Seconds(float seconds) => Keep(Kind.Seconds, seconds);

    /// <summary>Real time, which passes in a pause too.</summary>
    public static Wait RealSeconds(float seconds) => Keep(Kind.RealSeconds, seconds);

    /// <summary>Tested at once, so a test that holds already costs no frame, then in each frame.</summary>
    public static Wait Until(Func<bool> test) => new(Kind.Until, test: test);

    // Loops yield the same few lengths over and over; keeping them spares an allocation each time.
    static Wait Keep(Kind kind, float length)
    {
        if (kept.TryGetValue((kind, length), out var wait))
            return wait;
        wait = new(kind, length);
        if (kept.Count < MostKept)
            kept[(kind, length)] = wait;
        return wait;
    }
}
