using Engine.Graphics;
using Game.UI.Lobby;

namespace Game.Stage;

/// <summary>The camera of the lobby: it cuts from place to place, and follows nobody.</summary>
public sealed class LobbyCameraMovement : BaseCameraMovement
{
    public override void OnStartScene() { }

    public void SetCameraSector(LobbySectorInfo sectorInfo) => Place(Camera, sectorInfo);

    public static void Place(Camera camera, LobbySectorInfo sector)
    {
        camera.Transform.Position = sector.PositionDummy.Position;
        camera.Transform.LookAt(sector.LookatDummy.Position);
        camera.FieldOfView = sector.Fov;
        camera.Far = sector.CameraFar;
        camera.FullWidthFrom = sector.GoesWithScreen ? VezCameraManager.ScreenShape : 0;
    }
}
