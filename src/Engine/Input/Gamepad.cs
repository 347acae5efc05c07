using System.Numerics;
using Engine.Core;

namespace Engine.Input;

/// <summary>The sticks of the first gamepad; its buttons are <see cref="Keys"/>. Without one, they rest.</summary>
public static class Gamepad
{
    /// <summary>x right, y up; at most 1 long, and 0 near the middle, where no stick rests exactly.</summary>
    public static Vector2 LeftStick => World.Current.Service<InputState>().LeftStick;
}
