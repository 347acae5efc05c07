using System.Numerics;
using Engine.Input;

namespace Game.Stage;

/// <summary>The buttons of a battle that have keys.</summary>
public enum BattleButton { Attack, Dodge, Skill1, Skill2, Skill3, Partner, Spirit, Blitz, Rage, Follower, Zoom }

/// <summary>Which keys, and which buttons of a gamepad, do what in a battle.</summary>
public static class BattleKeys
{
    // By BattleButton.
    static readonly (Key[] Keys, string KeyLabel, string PadLabel)[] bindings =
    [
        ([Key.J, Key.PadSouth], "J", "A"),
        ([Key.Space, Key.PadEast], "Space", "B"),
        ([Key.K, Key.Digit1, Key.PadWest], "K", "X"),
        ([Key.L, Key.Digit2, Key.PadNorth], "L", "Y"),
        ([Key.Semicolon, Key.Digit3, Key.PadRightShoulder], ";", "RB"),
        ([Key.Q, Key.PadLeftShoulder], "Q", "LB"),
        ([Key.E, Key.PadLeftTrigger], "E", "LT"),
        ([Key.F, Key.PadRightTrigger], "F", "RT"),
        ([Key.R, Key.PadUp], "R", "↑"),
        ([Key.C, Key.PadDown], "C", "↓"),
        ([Key.Z, Key.PadLeft], "Z", "←"),
    ];

    enum Device { Keyboard, Gamepad, Touch }

    static Device device;

    /// <summary>Where the player wants to run; at most 1 long.</summary>
    public static Vector2 Stick =>
        new Vector2(Held(Key.D, Key.Right) - Held(Key.A, Key.Left), Held(Key.W, Key.Up) - Held(Key.S, Key.Down)) is var keys && keys != default
            ? Vector2.Normalize(keys) : Gamepad.LeftStick;

    static int Held(Key key, Key other) => Keys.IsDown(key) || Keys.IsDown(other) ? 1 : 0;

    public static bool IsDown(BattleButton button) => Array.Exists(bindings[(int)button].Keys, Keys.IsDown);

    public static bool WentDown(BattleButton button) => Array.Exists(bindings[(int)button].Keys, Keys.WentDown);

    /// <summary>What a button shows of its key on the device that was used last; "" for whoever plays by touch.</summary>
    public static string LabelOf(BattleButton button) =>
        device switch { Device.Keyboard => bindings[(int)button].KeyLabel, Device.Gamepad => bindings[(int)button].PadLabel, _ => "" };

    internal static void NoticeDevice()
    {
        if (Gamepad.LeftStick != default)
            device = Device.Gamepad;
        if (!Keys.AnyWentDown)
            return;
        device = Fingers.All.Length > 1 ? Device.Touch : Device.Keyboard;
        for (var key = Key.PadSouth; key <= Key.PadDown; key++)
            if (Keys.WentDown(key))
                device = Device.Gamepad;
    }
}
