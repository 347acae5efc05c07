using System.Numerics;
using System.Text.RegularExpressions;
using Engine.Input;
using Engine.UI;
using Rules.Tables;

namespace Game.Stage;

/// <summary>The buttons of a battle that have keys.</summary>
public enum BattleButton { Attack, Dodge, Skill1, Skill2, Skill3, Partner, Spirit, Blitz, Rage, Follower, Zoom }

/// <summary>Which keys, and which buttons of a gamepad, do what in a battle.</summary>
public static partial class BattleKeys
{
    // By BattleButton.
    static readonly (Key[] Keys, string PadLabel)[] bindings =
    [
        ([Key.J, Key.PadSouth], "A"),
        ([Key.Space, Key.PadEast], "B"),
        ([Key.K, Key.Digit1, Key.PadWest], "X"),
        ([Key.L, Key.Digit2, Key.PadNorth], "Y"),
        ([Key.Semicolon, Key.Digit3, Key.PadRightShoulder], "RB"),
        ([Key.Q, Key.PadLeftShoulder], "LB"),
        ([Key.E, Key.PadLeftTrigger], "LT"),
        ([Key.F, Key.PadRightTrigger], "RT"),
        ([Key.R, Key.PadUp], "↑"),
        ([Key.C, Key.PadDown], "↓"),
        ([Key.Z, Key.PadLeft], "←"),
    ];

    const string Run = "Run";

    /// <summary>What else has a key, wherever it is.</summary>
    static readonly Dictionary<string, (string Key, string PadLabel)> others = new()
    {
        ["Agree"] = ("Enter", "A"),
        ["Back"] = ("Esc", "B"),
        ["Pause"] = ("Esc", "Start"),
    };

    const uint LeftStick = 296100031;

    enum Device { Keyboard, Gamepad, Touch }

    static Device device;
    static (bool IsGamepad, object? Layout) named;

    /// <summary>Where the player wants to run; at most 1 long.</summary>
    public static Vector2 Stick
    {
        get
        {
            var right = Held(Key.D, Key.Right) - Held(Key.A, Key.Left);
            var up = Held(Key.W, Key.Up) - Held(Key.S, Key.Down);
            return (right, up) == (0, 0) ? Gamepad.LeftStick : Vector2.Normalize(new(right, up));
        }
    }

    static int Held(Key key, Key other) => Keys.IsDown(key) || Keys.IsDown(other) ? 1 : 0;

    /// <summary>A press that has answered a dialog is over with that.</summary>
    public static bool IsDown(BattleButton button) =>
        Array.Exists(bindings[(int)button].Keys, static key => Keys.IsDown(key) && !Keys.IsTaken(key));

    public static bool WentDown(BattleButton button) => Array.Exists(bindings[(int)button].Keys, Keys.WentDown);

    /// <summary>What a button shows of its key on the device that was used last; "" for whoever plays by touch.</summary>
    public static string LabelOf(BattleButton button) =>
        device == Device.Touch ? "" : NameOf(button, device == Device.Gamepad);

    static string NameOf(BattleButton button, bool onGamepad) =>
        onGamepad ? bindings[(int)button].PadLabel : Keys.NameOf(bindings[(int)button].Keys[0]);

    static string NameOfStick(bool onGamepad) =>
        onGamepad
            ? TemplateExtension.GetText(LeftStick)
            : string.Join(' ', ((Key[])[Key.W, Key.A, Key.S, Key.D]).Select(Keys.NameOf));

    /// <summary>
    /// What texts can ask for: &lt;key=Attack&gt;, Run for the keys that do that, and what has keys everywhere.
    /// </summary>
    public static IEnumerable<string> Names => [.. Enum.GetNames<BattleButton>(), Run, .. others.Keys];

    /// <summary>What a text asks for in vain.</summary>
    public static string? FindUnknown(string text) =>
        Mark().Matches(text).Select(mark => mark.Groups[1].Value).FirstOrDefault(name => !Names.Contains(name));

    /// <summary>Fills in the keys that a text asks for.</summary>
    public static string Name(string text) =>
        Mark().Replace(text, static mark => NameOf(mark.Groups[1].Value, device == Device.Gamepad) ?? mark.Value);

    /// <summary>Null for what has no key.</summary>
    static string? NameOf(string asked, bool onGamepad)
    {
        if (asked == Run)
            return NameOfStick(onGamepad);
        if (Enum.TryParse<BattleButton>(asked, out var button))
            return NameOf(button, onGamepad);
        if (others.TryGetValue(asked, out var other))
            return onGamepad ? other.PadLabel : other.Key;
        return null;
    }

    internal static void NoticeDevice()
    {
        FindDevice();
        if (named == (device == Device.Gamepad, Keys.Layout))
            return;
        named = (device == Device.Gamepad, Keys.Layout);
        Text.RenameKeys();
    }

    static void FindDevice()
    {
        if (Gamepad.LeftStick != default)
            device = Device.Gamepad;
        if (!Keys.AnyWentDown)
            return;
        if (Fingers.All.Length > 1)
            device = Device.Touch;
        else if (!Fingers.Mouse.WentDown || device == Device.Touch) // the mouse goes with a gamepad, too
            device = Device.Keyboard;
        for (var key = Key.PadSouth; key <= Key.PadDown; key++)
            if (Keys.WentDown(key))
                device = Device.Gamepad;
    }

    [GeneratedRegex(@"<key=(\w+)>")]
    private static partial Regex Mark();
}
