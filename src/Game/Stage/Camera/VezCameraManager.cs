using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Game.App;
using Game.Render;
using Game.UI.Lobby;

namespace Game.Stage;

/// <summary>The main camera, and what moves it.</summary>
public sealed class VezCameraManager : MonoSingleton<VezCameraManager>
{
    const float MostTolerance = 0.49f;

    /// <summary>The one that shows the world; null if there is none, never a destroyed one.</summary>
    public Camera? Camera => Camera.Main;

    /// <summary>The lobby's own; null elsewhere. It rests while a screen looks at somebody.</summary>
    public Camera? LobbyCamera => m_cLobbyCamera ? m_cLobbyCamera : null;

    Camera? m_cLobbyCamera;
    UIHDROutput? m_cUiHDROutput;

    /// <summary>What looks at somebody for a screen; null before the first time.</summary>
    public UIHDROutput? UiHDROutput => m_cUiHDROutput ? m_cUiHDROutput : null;

    public void SetUIHdrCamera(UIHDROutput? output) => m_cUiHDROutput = output;

    /// <summary>Takes up the camera of the lobby's scene.</summary>
    public void CreateLobbyMainCamera() => m_cLobbyCamera = Camera;

    /// <summary>Goes to a place of the lobby.</summary>
    public void SetLobbySector(LobbySectorInfo sector)
    {
        if (LobbyCamera is { } camera)
            Place(camera, sector);
    }

    public static void Place(Camera camera, LobbySectorInfo sector)
    {
        camera.Transform.Position = sector.PositionDummy.Position;
        camera.Transform.LookAt(sector.LookatDummy.Position);
        (camera.FieldOfView, camera.Far) = (sector.Fov, sector.CameraFar);
    }

    /// <summary>Holds the camera of a battle still, or lets it go on.</summary>
    public void PauseCamera(bool pause) { }

    /// <summary>Whether a place is within the picture, however far away, and even behind the camera.</summary>
    /// <param name="tolerance">The share of the picture at each edge that does not count.</param>
    public bool IsTargetInScreen(Vector3 position, float tolerance)
    {
        if (Camera is not { } camera)
            return false;
        tolerance = Math.Clamp(tolerance, 0, MostTolerance);
        var place = camera.WorldToViewport(position);
        return place.X >= tolerance && place.X <= 1 - tolerance && place.Y >= tolerance && place.Y <= 1 - tolerance;
    }

    /// <summary>The first on or below any camera.</summary>
    public T? FindHdrCamera<T>() where T : class
    {
        foreach (var root in World.Current.Roots)
            foreach (var camera in root.GetAllBelow<Camera>())
                if (camera.GameObject.GetBelow<T>() is { } found)
                    return found;
        return null;
    }
}
