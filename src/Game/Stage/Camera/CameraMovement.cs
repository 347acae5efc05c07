/*
 * Moves the battle camera through a list of states, built at creation and each given this object.
 * ChangeCameraState picks the current one, to which a new target or main player is passed on.
 * Poses come in through SetPosition, which writes the transform; while the timer set by
 * InstantLerp runs, it blends from the last pose instead of jumping. OnStartScene chooses which
 * CameraProperty applies and then enters Normal.
 */
using System.Numerics;
using Engine.Core;
using Game.App;

namespace Game.Stage;

/// <summary>The camera of a battle. Its states say where it should be; it gets there at once, or softly.</summary>
[Order(-50)] // before all that floats over actors
public sealed class CameraMovement : BaseCameraMovement
{
    readonly record struct CameraPosition(Vector3 Position, Quaternion Rotation);

    const float ZoomSeconds = 0.3f;

    FsmCameraState[] m_listFsmStates = [];
    CameraProperty? m_stageCameraProp;
    /// <summary>
    /// The pose last set here, from which blending goes on; a transform moved by other means isn't
    /// read back.
    /// </summary>
    CameraPosition m_cCurrentPosition = new(default, Quaternion.Identity);
    float m_fInstantLerpTime, m_fInstantLerpLength;

    public CameraProperty DefaultCameraProp => GameObject.GetOrAdd<CameraProperty>();

    public CameraProperty CurrentCameraProp => m_stageCameraProp ? m_stageCameraProp : DefaultCameraProp;

    public eCameraLookMode CameraLookMode
    {
        get;
        // Max passes too, and CameraTarget treats it like GameObject; a value outside the range
        // leaves the old mode.
        set => field = value is >= eCameraLookMode.GameObject and <= eCameraLookMode.Max ? value : field;
    } = eCameraLookMode.TPose;

    FsmCameraState State => (FsmCameraState)CurrentState!;

    protected override void OnCreate()
    {
        base.OnCreate();
        InitFsmSystem();
    }

    void InitFsmSystem()
    {
        // Must keep the order of eCameraState, whose value is the index: Skill is 3 and finds the
        // fourth. Max is 8, past the end, and gives null.
        m_listFsmStates =
        [
            new FsmCameraNormalState(this),
            new FsmCameraEventState(this),
            new FsmCameraPatternState(this),
            new FsmCameraSkillState(this),
            new FsmCameraStageClearState(this),
            new FsmCameraAnimState(this),
            new FsmCameraPVPStartState(this),
            new FsmCameraPVPEndState(this),
        ];
        Array.ForEach(m_listFsmStates, AddState);
    }

    protected override void OnStart()
    {
        if (GetCurrentStateType() == eCameraState.Normal)
            ChangeCameraState(eCameraState.Normal);
    }

    protected override void OnDestroy() => FsmCameraNormalState.LeaveSight();

    /// <summary>Raids, the tower and the world boss may be seen from elsewhere: their start point says so.</summary>
    public override void OnStartScene()
    {
        var scene = VezSceneManager.CurrentScene?.GetSceneType();
        var mayDiffer = scene is SceneType.RaidScene or SceneType.WorldBossScene or SceneType.InfiniteTowerScene;
        var start = mayDiffer ? VezStageManager.Instance.StartPoint : null;
        // Set before the zoom, which is written into whichever property is current.
        m_stageCameraProp = start ? start.Get<CameraProperty>() : null;
        // A duel has no button for it.
        CurrentCameraProp.SetZoom(scene != SceneType.PVPScene && VezDataManager.Option.CameraZoom);
        ChangeCameraState(eCameraState.Normal);
    }

    public void ChangeCameraState(eCameraState state, object? param = null) =>
        GoToState(m_listFsmStates.ElementAtOrDefault((int)state), param);

    public eCameraState GetCurrentStateType() => State.GetStateType();

    public void ResetMainPlayer(GameObject? goObj) => State.ResetMainPlayer(goObj);

    public void ChangeTarget(GameObject? goTarget) => State.ChangeTarget(goTarget);

    /// <summary>A pause holds the state that it meets. Its end frees all, whichever is current by then.</summary>
    public void PauseCamera(bool bPause)
    {
        m_bPause = bPause;
        foreach (var state in m_listFsmStates)
            if (!bPause || state == State)
                state.PauseCamera(bPause);
    }

    public void SetOffsetZoom(bool bZoomEnable)
    {
        CurrentCameraProp.SetZoom(bZoomEnable);
        InstantLerp(ZoomSeconds);
    }

    /// <summary>For so many seconds the camera eases towards where it should be, instead of being there.</summary>
    public void InstantLerp(float length) => m_fInstantLerpTime = m_fInstantLerpLength = Math.Max(0, length);

    public void SetPosition(Vector3 position, Vector3 lookat) => SetPosition(position, lookat, Vector3.UnitY);

    public void SetPosition(Vector3 position, Vector3 lookat, Vector3 up)
    {
        var blend = 1f;
        if (m_fInstantLerpTime > 0)
        {
            // Time runs down only here, so two calls in a frame would halve the easing.
            m_fInstantLerpTime -= Time.Delta;
            // Grows from 0 to 1: with 0.15 of 0.3 seconds left it is 1 - sin 45° = 0.29. It is
            // applied to the last pose, not the first, so the steps add up.
            blend = 1 - MathF.Sin(Math.Clamp(m_fInstantLerpTime / m_fInstantLerpLength, 0, 1) * MathF.PI / 2);
        }
        var goal = Angles.Towards(lookat - position);
        // The wanted up in the goal's own axes; its lean from Y is the roll still missing. An up
        // along the goal's X gives (1, 0, 0), and so about -90 degrees.
        var seenUp = Vector3.Transform(up, Quaternion.Conjugate(goal));
        // Where up lies along the view, X and Y are both about 0, and the replaced Y keeps the
        // roll near 0.
        var roll = MathF.Atan2(-seenUp.X, Math.Abs(seenUp.Y) < 1e-4f ? 1e-4f : seenUp.Y);
        goal *= Quaternion.CreateFromAxisAngle(Vector3.UnitZ, roll);
        m_cCurrentPosition = new(
            Vector3.Lerp(m_cCurrentPosition.Position, position, blend),
            Quaternion.Lerp(m_cCurrentPosition.Rotation, goal, blend));
        Transform.Position = m_cCurrentPosition.Position;
        Transform.Rotation = m_cCurrentPosition.Rotation;
    }
}
