using System.Numerics;
using Engine.Core;

namespace Engine.Input;

/// <summary>
/// Tells what each finger does: once when it goes down, once when it goes up, and once in every frame between. The UI
/// has had its own events by then, so what the finger pressed there is known.
/// </summary>
[Order(-100)]
public sealed class Gestures : Component
{
    public readonly Signal<Finger> Down = new();
    public readonly Signal<Finger> Up = new();

    /// <summary>It is held, and has moved since the last frame.</summary>
    public readonly Signal<Finger> Moved = new();

    /// <summary>It is held, and has not moved since the last frame.</summary>
    public readonly Signal<Finger> Rested = new();

    protected override void OnFrame()
    {
        foreach (var finger in Fingers.All)
            if (finger.WentDown)
                Down.Raise(finger);
            else if (finger.WentUp)
                Up.Raise(finger);
            else if (finger.IsDown)
                (finger.Movement == Vector2.Zero ? Rested : Moved).Raise(finger);
    }
}
