using Engine.Input;

namespace Game.DevTools;

/// <summary>Waits for a button.</summary>
sealed class BasicCamStateActive : BasicCamState
{
    public override void OnExit() => VezLogManager.Debug("{0}: Exiting for {1}", this, Parent.NextState);

    public override void OnUpdate()
    {
        if (Fingers.Mouse.WentDown)
            Parent.GoToState(Parent.S_BasicCamOrbit);
        if (Keys.WentDown(Key.MouseRight))
            Parent.PushState(Parent.S_BasicCamMouseLook);
    }
}
