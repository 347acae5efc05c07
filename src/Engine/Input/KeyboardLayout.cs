using System.Runtime.InteropServices;
using System.Text;
using Engine.Device;

namespace Engine.Input;

/// <summary>
/// Knows what stands on the player's keys, and learns of it when that changes. The window only tells where a key is; an
/// X server knows its letter.
/// </summary>
sealed unsafe partial class KeyboardLayout
{
    const int AllKeyboards = 0x100, NewKeyboard = 0, NewMap = 1, NewState = 2, LongsOfEvent = 24;
    const uint AllOfKeyboard = 7, AllOfMap = 0xff, GroupOfState = 1 << 4; // which changes count
    const uint Unicode = 0x01000000;

    // The numbers that the server gives to the places of a keyboard, row by row.
    static readonly (Key Key, byte Code)[] places =
    [
        .. "QWERTYUIOP".Select((letter, i) => (Key.A + (letter - 'A'), (byte)(24 + i))),
        .. "ASDFGHJKL".Select((letter, i) => (Key.A + (letter - 'A'), (byte)(38 + i))),
        .. "ZXCVBNM".Select((letter, i) => (Key.A + (letter - 'A'), (byte)(52 + i))),
        (Key.Semicolon, 47), (Key.Period, 60),
    ];

    // Whatever the layout, a letter is here.
    static readonly byte letterPlace = places.First(place => place.Key == Key.K).Code;

    readonly nint display;
    volatile Dictionary<Key, string> names = [];

    KeyboardLayout(nint display) => this.display = display;

    /// <summary>
    /// What stands on the keys whose letter is known. Another dictionary takes its place when the layout changes.
    /// </summary>
    public Dictionary<Key, string> Names => names;

    /// <summary>Begins to learn of the keyboard; null where there is no X server.</summary>
    /// <param name="screen">Like ":1"; if null, the one that $DISPLAY names.</param>
    public static KeyboardLayout? Watch(string? screen = null)
    {
        var display = XServer.Connect(screen);
        if (display == 0)
            return null;
        var layout = new KeyboardLayout(display);
        if (XkbSelectEventDetails(display, AllKeyboards, NewKeyboard, AllOfKeyboard, AllOfKeyboard) == 0)
        {
            _ = XCloseDisplay(display);
            return null;
        }
        _ = XkbSelectEventDetails(display, AllKeyboards, NewMap, AllOfMap, AllOfMap);
        _ = XkbSelectEventDetails(display, AllKeyboards, NewState, GroupOfState, GroupOfState);
        layout.Read();
        new Thread(layout.Follow) { IsBackground = true, Name = "Keyboard" }.Start();
        return layout;
    }

    void Follow()
    {
        var room = stackalloc nint[LongsOfEvent];
        while (true)
        {
            _ = XNextEvent(display, room);
            _ = XRefreshKeyboardMapping(room);
            if (XPending(display) == 0) // a new layout comes with several
                Read();
        }
    }

    void Read()
    {
        byte* state = stackalloc byte[32];
        _ = XkbGetState(display, AllKeyboards, state);
        Dictionary<Key, string> found = [];
        if (FindLatin(state[0]) is { } group)
            foreach (var (key, code) in places)
                if (LetterOn(code, group) is { } letter)
                    found[key] = letter.ToString().ToUpperInvariant();
        names = found;
    }

    /// <summary>
    /// The layout in use, or another of the player's that writes Latin letters: those stand on Cyrillic or Greek keys,
    /// too, and where nothing tells which, they are the American ones.
    /// </summary>
    int? FindLatin(int current)
    {
        foreach (var group in (ReadOnlySpan<int>)[current, 0, 1, 2, 3])
            if (LetterOn(letterPlace, group) is { } letter && Rune.IsLetter(letter))
                return group;
        return null;
    }

    /// <summary>The Latin letter or sign on a key; null if it writes nothing by itself, or another script.</summary>
    Rune? LetterOn(byte code, int group)
    {
        var symbol = (uint)XkbKeycodeToKeysym(display, code, group, 0);
        var letter = symbol switch
        {
            < 0x100 => symbol,
            > Unicode => symbol - Unicode,
            > 0x100 and < 0x400 => LetterIn((int)(symbol >> 8), (byte)symbol),
            _ => 0u,
        };
        return letter is > ' ' and < 0x250 ? new Rune(letter) : null;
    }

    /// <summary>Older numbers hold a letter's place in one of the tables ISO 8859-2 (1) to 8859-4 (3).</summary>
    static uint LetterIn(int table, byte place) =>
        CodePagesEncodingProvider.Instance.GetEncoding(28591 + table)!.GetString([place])[0];

    [LibraryImport(XServer.Library)]
    private static partial int XCloseDisplay(nint display);

    [LibraryImport(XServer.Library)]
    private static partial int XNextEvent(nint display, nint* into);

    [LibraryImport(XServer.Library)]
    private static partial int XPending(nint display);

    [LibraryImport(XServer.Library)]
    private static partial int XRefreshKeyboardMapping(nint* happened);

    [LibraryImport(XServer.Library)]
    private static partial int XkbSelectEventDetails(nint display, uint keyboard, uint kind, nuint which, nuint on);

    [LibraryImport(XServer.Library)]
    private static partial int XkbGetState(nint display, uint keyboard, byte* into);

    [LibraryImport(XServer.Library)]
    private static partial nuint XkbKeycodeToKeysym(nint display, byte code, int group, int level);
}
