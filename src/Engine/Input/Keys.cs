using Engine.Core;

namespace Engine.Input;

/// <summary>Keys, buttons and typed text, as they are in this frame.</summary>
public static class Keys
{
    static readonly string[] usual = [.. Enum.GetNames<Key>().Select(name => name switch
    {
        nameof(Key.Semicolon) => ";",
        nameof(Key.Backquote) => "`",
        nameof(Key.Period) => ".",
        _ => name.Replace("Digit", ""),
    })];

    static InputState State => World.Current.Service<InputState>();

    public static bool IsDown(Key key) => State.Keys[(int)key].IsDown;

    public static bool WentDown(Key key) => State.Keys[(int)key].WentDown;

    public static bool WentUp(Key key) => State.Keys[(int)key].WentUp;

    /// <summary>What stands on the key: on a French keyboard, an A where <see cref="Key.Q"/> is.</summary>
    public static string NameOf(Key key) => State.KeyNames.TryGetValue(key, out var name) ? name : usual[(int)key];

    /// <summary>An object that stays the same as long as the same letters stand on the keys.</summary>
    public static object Layout => State.KeyNames;

    /// <summary>The key went down, or is held so long that it counts again and again, as in a text field.</summary>
    public static bool Repeats(Key key) => State.Keys[(int)key] is { WentDown: true } or { Repeats: true };

    /// <summary>Keeps this press from all who come later, so that one press does one thing.</summary>
    public static void Take(Key key)
    {
        ref var state = ref State.Keys[(int)key];
        state.WentDown = false;
        state.IsTaken = state.IsDown;
    }

    /// <summary>Whether the key is still down from a press that somebody has taken.</summary>
    public static bool IsTaken(Key key) => State.Keys[(int)key].IsTaken;

    /// <summary>What was typed in this frame, in its order and without keys such as Enter.</summary>
    public static ReadOnlySpan<Stroke> Strokes => State.Strokes;

    /// <summary>
    /// Whether any key went down, or a finger. Those that only change the meaning of others don't count, as in Alt+Tab.
    /// </summary>
    public static bool AnyWentDown
    {
        get
        {
            var keys = State.Keys;
            for (var i = 0; i < keys.Length; i++)
                if (keys[i].WentDown && (Key)i is < Key.Shift or > Key.Command)
                    return true;
            foreach (var finger in Fingers.All)
                if (finger.WentDown)
                    return true;
            return false;
        }
    }
}
