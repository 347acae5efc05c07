/*
 * Holds the camera by a direction and a length from m_v3PlayerPos; Place turns the two into a
 * position and aims the camera. SetCameraType begins a glide, which Approach carries on frame by
 * frame, and once it has ended Steer lets the mouse change the same two values. With
 * eCameraType.Animation, OnFrame leaves the camera alone and the ClipPlayer made in OnStart plays
 * the clip instead. The clip can be played only in that type, and only if it was set before
 * OnStart.
 */
using System.Numerics;
using Engine.Animation;
using Engine.Core;
using Engine.Graphics;
using Engine.Input;
using Engine.UI;
using Game.Stage;

namespace Game.DevTools;

public enum eCameraType { Front = 1, InGame = 2, Animation = 3 }

/// <summary>
/// For scenes in which a model is inspected: the mouse leads the camera round it and the wheel nearer. It can also look
/// as a battle does, shake as one does, and play a camera's clip frame by frame.
/// </summary>
public sealed class CameraMovementForTool : Component
{
    const float HeightInGame = 25, FramesPerSecond = 30, DegreesPerPixel = 0.25f, UnitsPerNotch = 0.5f;

    /// <summary>
    /// Both point from the target to the camera and have length 1, so that m_fPlayerToCamLength
    /// alone sets how far away it is.
    /// </summary>
    static readonly Vector3 m_v3PlayerToCamDirTool = Vector3.Normalize(new(0, 0.25f, -0.9f));
    static readonly Vector3 m_v3PlayerToCamDirInGame = Vector3.Normalize(new(-0.6f, 0.6f, 0.6f));

    /// <summary>What it looks at.</summary>
    public Vector3 m_v3PlayerPos;

    /// <summary>
    /// SetDefaultValue scales the maximum and the starting zoom with the model, but the minimum
    /// holds for each size.
    /// </summary>
    public float m_fZoomMin = 4, m_fZoomMax = 50, m_fZoomDestTool = 6.5f;

    /// <summary>How far the camera is off along the ground, when it looks as a battle does.</summary>
    public float m_fZoomDestInGame = 32;

    public bool CamShake = true;

    /// <summary>
    /// By <see cref="eShakeType"/>; they count in place of the game's own with <see cref="m_useCustomShakeSetting"/>.
    /// </summary>
    public List<CameraShakeProperty> m_cameraShakeProperty = [];
    public bool m_useCustomShakeSetting;
    public Clip? m_cCamAnimationClip;

    eCameraType m_eCameraType;
    Vector3 m_v3PlayerToCamDir = m_v3PlayerToCamDirTool;
    /// <summary>
    /// m_fRotT is how far the glide has come, from 0 to 1. The fields with Cur hold the limits for
    /// the present model size.
    /// </summary>
    float m_fCurZoomMax, m_fCurZoomDestTool, m_fLookAtHeight, m_fPlayerToCamLength, m_fRotT;
    bool m_bSlerp, m_bClickOnGUI;
    ClipPlayer? m_cCamAnimationComponent;

    protected override void OnStart()
    {
        if (m_cCamAnimationClip != null)
            (m_cCamAnimationComponent = GameObject.GetOrAdd<ClipPlayer>()).AddClip(m_cCamAnimationClip);
        SetDefaultValue(1);
        // Comes after the player is made, because it also switches that player off until a clip is
        // asked for.
        SetCameraType(eCameraType.Front);
    }

    /// <param name="size">Of the model; 1 is a hero.</param>
    public void SetDefaultValue(float size)
    {
        // A size below 1 counts as 1. Size 2 gives a look-at height of 2.2, a zoom of at most 65
        // and a starting length of 8.45 with the default fields.
        var more = Math.Max(0, size - 1);
        m_fLookAtHeight = more * 0.7f + 1.5f;
        m_fCurZoomMax = (more * 0.3f + 1) * m_fZoomMax;
        m_fPlayerToCamLength = m_fCurZoomDestTool = (more * 0.3f + 1) * m_fZoomDestTool;
        Place();
    }

    public void SetCameraType(eCameraType type)
    {
        m_eCameraType = type;
        m_bSlerp = true;
        m_fRotT = 0;
        // Only direction and length glide. The height and the look-at point of the new type count
        // from this call on.
        Place();
        if (type == eCameraType.Animation)
            return;
        if (TryGet<Camera>(out var camera))
            camera.FieldOfView = type == eCameraType.InGame ? 24 : 45;
        if (m_cCamAnimationComponent)
            m_cCamAnimationComponent.Enabled = false;
    }

    protected override void OnFrame()
    {
        var isOverUI = World.Current.Service<Pointers>().FindInUI(Fingers.Mouse.Position) != null;
        // Kept until the next press, so a drag that began on the UI doesn't turn the camera after
        // it has left the UI. It is noted before the return below, so it is also right after a
        // change of type.
        if (Fingers.Mouse.WentDown)
            m_bClickOnGUI = isOverUI;
        if (m_eCameraType == eCameraType.Animation)
            return;
        if (m_bSlerp)
            Approach();
        else
            Steer(isOverUI);
        Place();
    }

    void Approach()
    {
        var isInGame = m_eCameraType == eCameraType.InGame;
        var way = isInGame ? m_v3PlayerToCamDirInGame : m_v3PlayerToCamDirTool;
        // In game this is the slant over ground and height: 32 and 25 give about 40.6.
        var length = isInGame ? new Vector2(m_fZoomDestInGame, HeightInGame).Length() : m_fCurZoomDestTool;
        // Reaches 1 after two seconds at the latest. Each step starts from where the camera is
        // now, not from where the glide began, so it covers a growing share of a shrinking gap.
        m_fRotT = Math.Min(1, m_fRotT + Time.Delta / 2);
        var turned = Quaternion.Slerp(Angles.Towards(m_v3PlayerToCamDir), Angles.Towards(way), m_fRotT);
        m_v3PlayerToCamDir = Vector3.Transform(Vector3.UnitZ, turned);
        m_fPlayerToCamLength = float.Lerp(m_fPlayerToCamLength, length, m_fRotT);
        // The glide goes on while either the direction or the length is still off. At 1 both have
        // landed on their aim, so it ends there in any case.
        m_bSlerp = m_fRotT < 1
            && (Vector3.Distance(m_v3PlayerToCamDir, way) > 1e-4f || Math.Abs(m_fPlayerToCamLength - length) > 0.1f);
    }

    void Steer(bool isOverUI)
    {
        // Math.Clamp throws if the minimum is above the maximum, so m_fZoomMin must stay below the
        // scaled maximum.
        if (!isOverUI)
            m_fPlayerToCamLength = Math.Clamp(m_fPlayerToCamLength - UnitsPerNotch * Fingers.Wheel.Y, m_fZoomMin, m_fCurZoomMax);
        // The frame of the press is left out, so the movement that led up to it turns nothing.
        if (Fingers.Mouse is not { IsDown: true, WentDown: false, Movement: var moved } || m_bClickOnGUI)
            return;
        var angles = Angles.Of(Angles.Towards(m_v3PlayerToCamDir));
        // 40 pixels make 10 degrees. Control holds the pitch, so only the turn sideways is left.
        // The pitch stops at 89 because straight up or down the sideways angle would lose its
        // meaning.
        var pitch = Math.Clamp(angles.X + (Keys.IsDown(Key.Control) ? 0 : moved.Y * DegreesPerPixel), -89, 89);
        var turned = Angles.Rotation(new(pitch, angles.Y + moved.X * DegreesPerPixel, 0));
        m_v3PlayerToCamDir = Vector3.Transform(Vector3.UnitZ, turned);
    }

    void Place()
    {
        var place = m_v3PlayerPos + m_v3PlayerToCamDir * m_fPlayerToCamLength;
        var isInGame = m_eCameraType == eCameraType.InGame;
        // In game the height is fixed in the world, so pitch and zoom only move the camera along
        // the ground.
        Transform.Position = isInGame ? place with { Y = HeightInGame } : place;
        Transform.LookAt(m_v3PlayerPos + Vector3.UnitY * (isInGame ? 1.8f : m_fLookAtHeight));
    }

    public void PlayShake(eShakeType kind)
    {
        if (!CamShake)
            return;
        // A kind beyond the end of the custom list gives null, and then nothing shakes.
        var shake = m_useCustomShakeSetting
            ? m_cameraShakeProperty.ElementAtOrDefault((int)kind)
            : CameraShakeProperty.GetPresetProperty(kind);
        if (shake != null)
            GameObject.GetOrAdd<CameraShake>().Shake(shake);
    }

    // ---- The camera's clip

    public int GetCurAniEndFrame() => (int)((m_cCamAnimationClip?.Length ?? 0) * FramesPerSecond);

    /// <summary>Plays the camera's clip from its start.</summary>
    public void PlayAnimationClip() => Play(0, goesOn: true);

    /// <summary>Plays the camera's clip from the frame at which it stands.</summary>
    public void SetAnimationPlayForTool() =>
        Play(m_cCamAnimationComponent ? m_cCamAnimationComponent.Current?.Time ?? 0 : 0, goesOn: true);

    /// <summary>
    /// Frame 45 stands at 1.5 seconds. The end frame is set a millisecond early, so for a clip of
    /// two seconds frame 60 becomes 1.999 and stays inside the clip.
    /// </summary>
    public void SetAnimationFrameForTool(int frame) =>
        Play(frame / FramesPerSecond - (frame == GetCurAniEndFrame() ? 0.001f : 0), goesOn: false);

    void Play(float from, bool goesOn)
    {
        if (m_eCameraType != eCameraType.Animation
            || !m_cCamAnimationComponent
            || !m_cCamAnimationComponent.Play(m_cCamAnimationClip!.Name))
            return;
        // The time can be set only after Play has chosen the clip, and must be set before Sample.
        // A single frame leaves the player disabled, so the clip doesn't run on from it.
        m_cCamAnimationComponent.Current!.Time = from;
        m_cCamAnimationComponent.Sample();
        m_cCamAnimationComponent.Enabled = goesOn;
    }
}
