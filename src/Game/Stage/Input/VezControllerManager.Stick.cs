using System.Numerics;
using Engine.Core;
using Engine.Device;
using Engine.Input;
using Engine.UI;
using Game.App;
using Game.UI.InGame;
using Rules.Tables;

namespace Game.Stage;

// Running: by a finger on the screen, or else by keys or a gamepad's stick. Each frame adds its time, and each physics step
// hands what has gathered to the hero.
partial class VezControllerManager
{
    const uint RunningLesson = 10010;
    const float Centred = 0.001f;

    // The share of the screen, from its lower left corner, in which a finger becomes the stick.
    static readonly Vector2 controlArea = new(0.45f, 0.5f);

    Gestures? m_gestures;
    bool m_bVirtualJoystickPressed, m_bPadControllerInputCheck;
    int m_iJoyStickFingerID;
    float m_fPadControllerAccumDeltaTime;
    Vector3? m_v3OriJoystickPadPos;

    /// <summary>From the stick's middle to the finger in pixels, or how far keys or a gamepad tilt it.</summary>
    public Vector2 JoystickDelta { get; private set; }

    public bool IsJoystickMove => JoystickDelta.Length() > Centred;

    /// <summary>The stick's middle, in pixels.</summary>
    public Vector2 VirtualJoystickPos { get; set; }

    /// <summary>Keys and gamepad count.</summary>
    public bool bExternalInputDebvice { get; set; } = true;

    /// <summary>The hero runs by keys or gamepad.</summary>
    public bool bIsPlayingPad { get; private set; }

    static GameObject? JoyPad => GameMainUI.Current?.GetUIObject().GetJoyPad;

    bool CanRun => !GamePauseFlag && VezSceneManager.CurrentScene is BattleScene;

    protected override void Init()
    {
        m_gestures = ComponentFactory.AddChildComponent<Gestures>(Transform);
        m_gestures.Down.Add(ScreenJoystick);
        m_gestures.Moved.Add(OnFingerHeld);
        m_gestures.Rested.Add(OnFingerHeld);
        m_gestures.Up.Add(OnFingerUp);
    }

    protected override void OnFrame()
    {
        WatchAnswers();
        ProcessExternalInput();
        CheckButtonInput();
    }

    protected override void OnPhysicsStep()
    {
        if (m_bPadControllerInputCheck)
            CheckPadControll(JoystickDelta, m_fPadControllerAccumDeltaTime);
        m_bPadControllerInputCheck = false;
        m_fPadControllerAccumDeltaTime = 0;
    }

    void Sample(Vector2 delta)
    {
        JoystickDelta = delta;
        m_bPadControllerInputCheck = true;
        m_fPadControllerAccumDeltaTime += Time.Delta;
    }

    public void CheckPadControll(Vector2 v2PressDelta, float fAccumDeltaTime)
    {
        if (!m_bIsWarp && DirectionOf(v2PressDelta, out var angle) is { } way)
            dEventPadRunToDir?.Invoke(way, angle, fAccumDeltaTime);
    }

    /// <summary>Where in the world the stick points; zero while it rests.</summary>
    public Vector3 GetPadDir() => IsJoystickMove ? DirectionOf(JoystickDelta, out _) ?? default : default;

    static Vector3? DirectionOf(Vector2 delta, out float angle)
    {
        angle = float.RadiansToDegrees(MathF.Atan2(delta.X, delta.Y));
        if (VezCameraManager.Instance.Camera is not { } camera)
            return null;
        var yaw = Angles.Of(camera.Transform.Rotation).Y + angle;
        return Vector3.Transform(Vector3.UnitZ, Angles.Yaw(yaw));
    }

    /// <summary>Lets go of the stick.</summary>
    public void ResetJoystickState()
    {
        m_bVirtualJoystickPressed = false;
        bIsPlayingPad = false;
        m_bPadControllerInputCheck = false;
        JoystickDelta = default;
        dEventPadStopRun?.Invoke();
        if (JoyPad is not { } pad)
            return;
        pad.SetActive(false);
        if (m_v3OriJoystickPadPos is { } home)
            pad.Transform.Position = home;
    }

    // ---- A finger

    void ScreenJoystick(Finger finger)
    {
        if (!CanRun || m_bVirtualJoystickPressed || JoyPad is not { } pad || !CheckControlPick(finger.Position, pad))
            return;
        pad.SetActive(true);
        m_v3OriJoystickPadPos ??= pad.Transform.Position;
        var place = Canvas.Above(pad.Transform)!.Root.ScreenToWorld(finger.Position);
        pad.Transform.Position = place with { Z = pad.Transform.Position.Z };
        VirtualJoystickPos = finger.Position;
        m_bVirtualJoystickPressed = true;
        m_iJoyStickFingerID = finger.Index;
        bIsPlayingPad = false;
        Bus?.FingerDown();
        EndRunningLesson();
    }

    static bool CheckControlPick(Vector2 place, GameObject pad) =>
        Vector2.LessThanAll(place, Screen.Size * controlArea)
        && World.Current.Service<Pointers>().FindInUI(place) is { } hit && (hit.Name == "ControlArea" || hit == pad);

    void OnFingerHeld(Finger finger)
    {
        if (!GamePauseFlag && Owns(finger))
            Sample(finger.Position - VirtualJoystickPos);
    }

    void OnFingerUp(Finger finger)
    {
        if (!Owns(finger))
            return;
        ResetJoystickState();
        Bus?.FingerUp();
    }

    bool Owns(Finger finger) => m_bVirtualJoystickPressed && finger.Index == m_iJoyStickFingerID;

    static void EndRunningLesson() => Tutorials.CheckEndTutorial(RunningLesson, TutoTermsType.BUTTON_CLICK, true);

    // ---- Keys and gamepad

    bool TakesKeys => bExternalInputDebvice && !InputField.Focused;

    /// <summary>The hero is only told to stop when the keys are let go: else nothing but they could make it run.</summary>
    public void ProcessExternalInput()
    {
        if (m_bVirtualJoystickPressed)
            return;
        var tilt = TakesKeys && CanRun && !m_bIsWarp ? BattleKeys.Stick : default;
        if (tilt.Length() > Centred)
        {
            bIsPlayingPad = true;
            Sample(tilt);
            EndRunningLesson();
        }
        else if (bIsPlayingPad)
        {
            ResetJoystickState();
        }
    }

    /// <summary>Lets the keys press the buttons that they stand for.</summary>
    public void CheckButtonInput()
    {
        BattleKeys.NoticeDevice();
        for (var i = 0; i < BattleKey.All.Count; i++)
            BattleKey.All[i].Follow(TakesKeys);
    }
}
