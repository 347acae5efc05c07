using System.Numerics;
using Engine.Core;

namespace Engine.Input;

/// <summary>What points at the screen in this frame.</summary>
public static class Fingers
{
    static InputState State => World.Current.Service<InputState>();

    /// <summary>The mouse, then the fingers that touch the screen or have just left it.</summary>
    public static ReadOnlySpan<Finger> All => State.Present;

    public static Finger Mouse => State.Present[0];

    /// <summary>Notches of the mouse wheel; y is positive when it turns away from the player.</summary>
    public static Vector2 Wheel => State.Wheel;

    /// <summary>The finger, or null when it is not there any more.</summary>
    public static Finger? Find(int index)
    {
        foreach (var finger in State.Present)
            if (finger.Index == index)
                return finger;
        return null;
    }
}
