using Game.App;

namespace Game.DevTools;

/// <summary>A state of <see cref="CameraBasic"/>. The log tells of its coming and going.</summary>
public abstract class BasicCamState : FSMState
{
    internal CameraBasic Parent = null!;

    public override void OnEnter() => VezLogManager.Debug("{0}: Entering", this);

    public override void OnExit() => VezLogManager.Debug("{0}: Exiting", this);
}
