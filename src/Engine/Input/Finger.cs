using System.Numerics;

namespace Engine.Input;

/// <summary>A finger on the screen, or the mouse with its first button.</summary>
public sealed class Finger
{
    internal Finger(int index) => Index = index;

    /// <summary>0 is the mouse, which is there even when nothing is pressed.</summary>
    public int Index { get; }

    /// <summary>
    /// Where it is, in pixels from the lower left corner. In the frame in which it went down or
    /// up, the place where it did.
    /// </summary>
    public Vector2 Position { get; internal set; }

    /// <summary>How far it came since the last frame.</summary>
    public Vector2 Movement { get; internal set; }

    public bool IsDown { get; internal set; }

    /// <summary>
    /// It went down in this frame. Never in the same as <see cref="WentUp"/>, however quick the tap was.
    /// </summary>
    public bool WentDown { get; internal set; }

    public bool WentUp { get; internal set; }
}
