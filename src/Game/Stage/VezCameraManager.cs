using Game.App;

namespace Game.Stage;

/// <summary>The main camera, and what moves it.</summary>
public sealed class VezCameraManager : MonoSingleton<VezCameraManager>
{
    /// <summary>Holds the camera of a battle still, or lets it go on.</summary>
    public void PauseCamera(bool pause) { }
}
