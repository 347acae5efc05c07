using System.Numerics;
using Engine.Core;
using Engine.Input;

namespace Game.DevTools;

/// <summary>The mouse leads the camera round a target; its wheel brings it nearer.</summary>
[Record]
public sealed class BasicCamStateOrbit : BasicCamState
{
    public Transform? LookAtTarget;
    public float Distance = 80, MinDistance = 80, MaxDistance = 300;
    public float MinHeight = -100, MaxHeight = 100;

    /// <summary>Radians and units for each pixel.</summary>
    public float XSensitivity = 0.004f, YSensitivity = 0.08f;

    /// <summary>Units for each notch of the wheel.</summary>
    public float ScrollSpeed = 5;

    float angle, height;

    public override void OnEnter()
    {
        base.OnEnter();
        if (!LookAtTarget)
        {
            VezLogManager.Error("ERROR {0} : Has no LookAtTarget but is set to LookAt", this);
            Parent.GoToState(Parent.S_BasicCamActive);
            return;
        }
        // It goes on from where the camera stands.
        var away = Parent.Transform.Position - LookAtTarget.Position;
        Distance = new Vector2(away.X, away.Z).Length();
        angle = MathF.Atan2(-away.X, -away.Z);
        height = Parent.Transform.Position.Y;
    }

    public override void OnUpdate()
    {
        if (!LookAtTarget || !Fingers.Mouse.IsDown)
            return;
        if (Keys.WentDown(Key.MouseRight))
            Parent.PushState(Parent.S_BasicCamMouseLook);
        var moved = Fingers.Mouse.Movement;
        angle += moved.X * XSensitivity;
        height = Math.Clamp(height - moved.Y * YSensitivity, MinHeight, MaxHeight);
        Distance = Math.Clamp(Distance - Fingers.Wheel.Y * ScrollSpeed, MinDistance, MaxDistance);
        var target = LookAtTarget.Position;
        Parent.Transform.Position = new(target.X - MathF.Sin(angle) * Distance, height, target.Z - MathF.Cos(angle) * Distance);
        Parent.Transform.LookAt(target);
    }

    public override void Reason()
    {
        if (!Fingers.Mouse.IsDown) // it may have gone up while another state was laid over this one
            Parent.GoToState(Parent.S_BasicCamActive);
    }
}
