using System.Numerics;
using Engine.Core;
using Engine.Input;

namespace Game.DevTools;

/// <summary>The mouse turns the camera where it stands.</summary>
[Record]
public sealed class BasicCamStateMouseLook : BasicCamState
{
    /// <summary>Degrees for each pixel.</summary>
    public Vector2 Sensitivity = new(0.25f);

    public override void OnUpdate()
    {
        var turn = Fingers.Mouse.Movement * Sensitivity;
        Parent.Transform.LocalAngles += new Vector3(-turn.Y, turn.X, 0);
    }

    public override void Reason()
    {
        if (!Keys.IsDown(Key.MouseRight))
            Parent.PopState();
    }
}
