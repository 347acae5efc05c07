using Engine.Core;

namespace Engine.Animation;

/// <summary>One state of a <see cref="StatePlayer"/>.</summary>
[Record]
public sealed class PlayerState
{
    public string Name = "";

    /// <summary>What plays in the state; without one, it shows what was there before.</summary>
    public Clip? Clip;

    public float Speed = 1;

    /// <summary>The state that follows when the clip has ended; "" stays in its last pose.</summary>
    public string ExitTo = "";

    /// <summary>The parameter that leads here from any state, when it takes the value <see cref="Is"/>.</summary>
    public string When = "";

    /// <summary>What the parameter has to be; 1 is true, 0 false.</summary>
    public int Is = 1;
}
