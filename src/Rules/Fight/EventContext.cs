using Rules.Model;

namespace Rules.Fight;

/// <summary>
/// What happens in one animation: hits, missiles, steps and the like. Each event has the same place in all the lists.
/// </summary>
public sealed class EventContext
{
    public string[] arrAniName = [];
    /// <summary>What the actor does.</summary>
    public string[] arrFunc = [];
    public string[] arrParam = [];
    public string[] arrParam2 = [];
    // Seconds from the start of the animation.
    public float[] arrDelayTime = [];
    public float[] arrEndTime = [];

    /// <summary>What the functions are, read once for all actors.</summary>
    public eAniEventType[] Kinds =>
        field ??= Array.ConvertAll(arrFunc, name => Util.StringToEnum(name, eAniEventType.Event_None));
}
