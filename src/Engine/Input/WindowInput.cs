using System.Diagnostics;
using System.Numerics;
using Engine.Device;
using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Engine.Input;

/// <summary>
/// Reports what the window's mouse, keyboard and gamepad do. The window tells what is still so when it is asked; of
/// what is over by then, its list of keys and the <see cref="PressCounter"/> know.
/// </summary>
sealed class WindowInput(InputState state)
{
    /// <summary>A worn stick never comes back to its middle.</summary>
    const float StickRest = 0.35f;

    const int MostGamepads = 4;

    // A click that brings the window back does nothing else: it may lie on any button. In slow frames it is heard some
    // looks later.
    const double SecondsToArrive = 0.25;
    const int LooksToArrive = 4;

    // Keys that there are twice count as one.
    static readonly (KeyboardKey Theirs, Key Ours)[] keys =
    [
        .. Row(KeyboardKey.A, Key.A, 26), .. Row(KeyboardKey.F1, Key.F1, 12),
        .. Row(KeyboardKey.Zero, Key.Digit0, 10), .. Row(KeyboardKey.Kp0, Key.Digit0, 10),
        (KeyboardKey.Left, Key.Left), (KeyboardKey.Right, Key.Right), (KeyboardKey.Up, Key.Up),
        (KeyboardKey.Down, Key.Down), (KeyboardKey.Home, Key.Home), (KeyboardKey.End, Key.End),
        (KeyboardKey.PageUp, Key.PageUp), (KeyboardKey.PageDown, Key.PageDown), (KeyboardKey.Space, Key.Space),
        (KeyboardKey.Enter, Key.Enter), (KeyboardKey.KpEnter, Key.Enter), (KeyboardKey.Escape, Key.Escape),
        (KeyboardKey.Backspace, Key.Backspace), (KeyboardKey.Delete, Key.Delete), (KeyboardKey.Tab, Key.Tab),
        (KeyboardKey.Grave, Key.Backquote), (KeyboardKey.LeftShift, Key.Shift), (KeyboardKey.RightShift, Key.Shift),
        (KeyboardKey.LeftControl, Key.Control), (KeyboardKey.RightControl, Key.Control),
        (KeyboardKey.LeftAlt, Key.Alt), (KeyboardKey.RightAlt, Key.Alt), (KeyboardKey.LeftSuper, Key.Command),
        (KeyboardKey.RightSuper, Key.Command), (KeyboardKey.Semicolon, Key.Semicolon),
        (KeyboardKey.Period, Key.Period),
    ];

    static readonly (GamepadButton Theirs, Key Ours)[] padButtons =
    [
        (GamepadButton.RightFaceDown, Key.PadSouth), (GamepadButton.RightFaceRight, Key.PadEast),
        (GamepadButton.RightFaceLeft, Key.PadWest), (GamepadButton.RightFaceUp, Key.PadNorth),
        (GamepadButton.LeftTrigger1, Key.PadLeftShoulder), (GamepadButton.LeftTrigger2, Key.PadLeftTrigger),
        (GamepadButton.RightTrigger1, Key.PadRightShoulder), (GamepadButton.RightTrigger2, Key.PadRightTrigger),
        (GamepadButton.MiddleLeft, Key.PadSelect), (GamepadButton.MiddleRight, Key.PadStart),
        (GamepadButton.LeftFaceLeft, Key.PadLeft), (GamepadButton.LeftFaceRight, Key.PadRight),
        (GamepadButton.LeftFaceUp, Key.PadUp), (GamepadButton.LeftFaceDown, Key.PadDown),
    ];

    static readonly int keyCount = Enum.GetValues<Key>().Length;

    readonly bool[] down = new bool[keyCount];
    readonly bool[] now = new bool[keyCount];

    // What went down since the last look, and may be up again; then those of the keyboard among them, in their order.
    readonly bool[] wasTapped = new bool[keyCount];
    readonly List<KeyboardKey> taps = [];

    readonly WindowWriting writing = new(state);
    PressCounter? presses;
    KeyboardLayout? layout;
    int clicksHeard, clicksTold;
    bool isMouseDown, isArriving;
    long lastElsewhere;
    int looksToArrive;
    bool isFillKeyDown;
    Vector2 mouse = new(float.NaN), leftStick, rightStick;

    /// <summary>F11 or Alt+Enter went down: the game is to fill the screen, or to give it back.</summary>
    public event Action? FillPressed;

    static IEnumerable<(KeyboardKey, Key)> Row(KeyboardKey theirs, Key ours, int count) =>
        Enumerable.Range(0, count).Select(i => (theirs + i, ours + i));

    /// <summary>
    /// From now on no click is too short to be noticed, keys are called what stands on them, and the one for the change
    /// of scripts counts.
    /// </summary>
    public void Listen()
    {
        presses = PressCounter.Start();
        layout = KeyboardLayout.Watch();
    }

    public void Read()
    {
        ReadMouse();
        state.KeyNames = layout?.Names ?? state.KeyNames;
        ReadKeys();
    }

    void ReadMouse()
    {
        var scale = Screen.Size / new Vector2(GetScreenWidth(), GetScreenHeight());
        var place = GetMousePosition() * scale;
        place.Y = Screen.Size.Y - place.Y;
        if (place != mouse)
        {
            mouse = place;
            state.Report(new(InputKind.FingerMoves, 0, place));
        }
        NoticeArrival();
        var isDown = !isArriving && IsMouseButtonDown(MouseButton.Left);
        if (isDown != isMouseDown)
        {
            isMouseDown = isDown;
            state.Report(new(isDown ? InputKind.FingerDown : InputKind.FingerUp, 0, place));
            clicksTold += isDown ? 1 : 0;
        }
        ReadShortClicks(place);
        var wheel = GetMouseWheelMoveV();
        if (wheel != default)
            state.Report(new(InputKind.Wheel, 0, wheel));
    }

    void NoticeArrival()
    {
        if (!IsWindowFocused())
        {
            lastElsewhere = Stopwatch.GetTimestamp();
            looksToArrive = LooksToArrive;
        }
        else if (looksToArrive > 0)
        {
            looksToArrive--;
        }
        isArriving = looksToArrive > 0
            || Stopwatch.GetElapsedTime(lastElsewhere).TotalSeconds < SecondsToArrive
            || (isArriving && IsMouseButtonDown(MouseButton.Left));
    }

    /// <summary>A click that had been heard before the window looked at its button, and found it up, is over.</summary>
    void ReadShortClicks(Vector2 place)
    {
        if (clicksHeard > clicksTold && !isMouseDown)
        {
            if (IsCursorOnScreen() && !isArriving) // or else it was somebody else's
            {
                state.Report(new(InputKind.FingerDown, 0, place));
                state.Report(new(InputKind.FingerUp, 0, place));
            }
            clicksTold = clicksHeard;
        }
        clicksHeard = presses?.Clicks ?? 0;
    }

    void ReadKeys()
    {
        Array.Clear(now);
        Array.Clear(wasTapped);
        taps.Clear();
        for (var tapped = GetKeyPressed(); tapped != 0; tapped = GetKeyPressed())
        {
            taps.Add((KeyboardKey)tapped);
            if (Find((KeyboardKey)tapped) is { } ours)
                wasTapped[(int)ours] = true;
        }
        now[(int)Key.MouseRight] = IsMouseButtonDown(MouseButton.Right);
        now[(int)Key.MouseMiddle] = IsMouseButtonDown(MouseButton.Middle);
        foreach (var (theirs, ours) in keys)
        {
            now[(int)ours] |= IsKeyDown(theirs);
            if (IsKeyPressedRepeat(theirs))
                state.Report(new(InputKind.KeyRepeats, (int)ours));
        }
        ReadGamepad();
        ReadFillKey();
        ReadTaps();
        for (var key = 0; key < now.Length; key++)
        {
            if (now[key] != down[key])
                state.Report(new(now[key] ? InputKind.KeyDown : InputKind.KeyUp, key));
            down[key] = now[key];
        }
    }

    /// <summary>What a key writes comes right behind it: a Backspace between two letters deletes the first.</summary>
    void ReadTaps()
    {
        writing.Begin(taps, presses);
        for (var i = 0; i < taps.Count; i++)
        {
            if (Find(taps[i]) is { } key && wasTapped[(int)key])
            {
                if (down[(int)key])
                    state.Report(new(InputKind.KeyUp, (int)key));
                state.Report(new(InputKind.KeyDown, (int)key));
                down[(int)key] = true;
            }
            writing.Take(i);
        }
        writing.End();
    }

    static Key? Find(KeyboardKey key)
    {
        foreach (var (theirs, ours) in keys)
            if (theirs == key)
                return ours;
        return null;
    }

    /// <summary>The world never hears of F11, nor of that Enter.</summary>
    void ReadFillKey()
    {
        var isWithAlt = now[(int)Key.Alt] && (now[(int)Key.Enter] || wasTapped[(int)Key.Enter]);
        now[(int)Key.Enter] &= !isWithAlt;
        wasTapped[(int)Key.Enter] &= !isWithAlt;
        var isDown = isWithAlt || now[(int)Key.F11] || wasTapped[(int)Key.F11];
        if (isDown && !isFillKeyDown)
            FillPressed?.Invoke();
        isFillKeyDown = isDown;
        now[(int)Key.F11] = wasTapped[(int)Key.F11] = false;
    }

    /// <summary>
    /// All gamepads count: a wheel, or a keyboard that calls itself a joystick, may come before the
    /// one in the player's hands.
    /// </summary>
    void ReadGamepad()
    {
        var left = Vector2.Zero;
        var right = Vector2.Zero;
        for (var pad = 0; pad < MostGamepads && IsWindowFocused(); pad++)
        {
            if (!IsGamepadAvailable(pad))
                continue;
            left = Longer(left, Stick(pad, GamepadAxis.LeftX, GamepadAxis.LeftY));
            right = Longer(right, Stick(pad, GamepadAxis.RightX, GamepadAxis.RightY));
            foreach (var (theirs, ours) in padButtons)
                now[(int)ours] |= IsGamepadButtonDown(pad, theirs);
        }
        if (left != leftStick)
            state.Report(new(InputKind.LeftStick, 0, left));
        if (right != rightStick)
            state.Report(new(InputKind.RightStick, 0, right));
        leftStick = left;
        rightStick = right;
    }

    static Vector2 Longer(Vector2 one, Vector2 other) => other.LengthSquared() > one.LengthSquared() ? other : one;

    static Vector2 Stick(int pad, GamepadAxis x, GamepadAxis y)
    {
        var tilt = new Vector2(GetGamepadAxisMovement(pad, x), -GetGamepadAxisMovement(pad, y));
        var length = tilt.Length();
        return length < StickRest ? default : tilt / length * Math.Min((length - StickRest) / (1 - StickRest), 1);
    }
}
