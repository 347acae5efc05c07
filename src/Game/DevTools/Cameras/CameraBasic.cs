using Game.App;

namespace Game.DevTools;

/// <summary>
/// Lets somebody look at a scene: held down, the left mouse button leads the camera round its target, and the right one
/// turns it.
/// </summary>
public sealed class CameraBasic : FSMSystem
{
    public BasicCamStateOrbit S_BasicCamOrbit = new();
    public BasicCamStateMouseLook S_BasicCamMouseLook = new();
    internal readonly BasicCamStateActive S_BasicCamActive = new();

    public bool MouseOrbitActive => CurrentState == S_BasicCamOrbit;

    protected override void OnCreate()
    {
        foreach (var state in (BasicCamState[])[new BasicCamStateIdle(), S_BasicCamActive, S_BasicCamMouseLook, S_BasicCamOrbit])
        {
            state.Parent = this;
            AddState(state);
        }
    }
}
