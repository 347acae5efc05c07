/*
 * Forwards requests to the component that moves the camera at present. Movement takes those that
 * any such component can do, Battle those that need a CameraMovement, and SetLobbySector looks for
 * the lobby's. Where no fitting component is there, commands are dropped and questions get a fixed
 * answer: -1, Normal or GameObject.
 */
using Engine.Core;
using Engine.Graphics;
using Game.UI.Lobby;

namespace Game.Stage;

// What is passed on to whatever moves the camera. One that can't do it does nothing.
partial class VezCameraManager
{
    /// <summary>
    /// Turns a destroyed component into a real null, because ?. by itself would still call it.
    /// </summary>
    BaseCameraMovement? Movement => m_cameraMovement ? m_cameraMovement : null;

    CameraMovement? Battle => Movement as CameraMovement;

    public void PlayShake(eShakeType eType) => Movement?.PlayShake(eType);

    /// <inheritdoc cref="BaseCameraMovement.FovZoomIn"/>
    public void FovZoomIn(float change, float time) => Movement?.FovZoomIn(change, time);

    public void FovZoomOut(float time) => Movement?.FovZoomOut(time);

    /// <inheritdoc cref="BaseCameraMovement.Focusing"/>
    public void Focusing(ClearMode clearFlag, params ReadOnlySpan<GameObject> targets) =>
        Movement?.Focusing(clearFlag, targets);

    /// <inheritdoc cref="BaseCameraMovement.RenderMask(int)"/>
    public int SetRenderMask(int newMask) => Movement?.RenderMask(newMask) ?? -1;

    public void SetOffsetZoom(bool bZoomEnable) => Battle?.SetOffsetZoom(bZoomEnable);

    public void ResetMainPlayer(GameObject? go) => Battle?.ResetMainPlayer(go);

    public void ChangeTarget(GameObject? goTarget) => Battle?.ChangeTarget(goTarget);

    public void PauseCamera(bool bPause) => Battle?.PauseCamera(bPause);

    /// <inheritdoc cref="CameraMovement.InstantLerp"/>
    public void InstantLerp(float length) => Battle?.InstantLerp(length);

    /// <summary>
    /// What param must be depends on the state: Skill reads a CameraFsmSkillContext, Pattern a
    /// CameraFsmPatternContext, and another type counts as none.
    /// </summary>
    public void ChangeCameraState(eCameraState state, object? param = null) => Battle?.ChangeCameraState(state, param);

    /// <summary>
    /// Normal is also the answer without a battle camera, so it doesn't prove that one follows the
    /// hero.
    /// </summary>
    public eCameraState GetCurrentStateType()
    {
        if (Battle == null)
            VezLogManager.Warning("No camera exist");
        return Battle?.GetCurrentStateType() ?? eCameraState.Normal;
    }

    /// <summary>Follows the hero again, unless it does.</summary>
    public void ReturnToNormal()
    {
        // Asks Battle itself, since GetCurrentStateType of this class would log a warning where
        // there is no battle.
        if (Battle is { } battle && battle.GetCurrentStateType() != eCameraState.Normal)
            battle.ChangeCameraState(eCameraState.Normal);
    }

    public void SetCameraLookMode(eCameraLookMode eMode) => Battle?.CameraLookMode = eMode;

    public eCameraLookMode GetCameraLookMode() => Battle?.CameraLookMode ?? eCameraLookMode.GameObject;

    /// <summary>Goes to a place of the lobby.</summary>
    public void SetLobbySector(LobbySectorInfo sectorInfo) =>
        (Movement as LobbyCameraMovement)?.SetCameraSector(sectorInfo);
}
