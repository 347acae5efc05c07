using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using Engine.Device;

namespace Engine.Input;

/// <summary>
/// Hears what the window misses. That only says whether the left mouse button is down when somebody asks, which
/// overlooks a click that is shorter than a frame, and it knows no key for the change between Korean and Latin letters.
/// An X server tells of each, and is asked for no key that goes to another program.
/// </summary>
sealed unsafe partial class PressCounter
{
    const int KeyPress = 2, KeyRelease = 3, FocusIn = 9, FocusOut = 10, NewMapping = 34;
    const nint KeysAndFocus = 1 << 0 | 1 << 1 | 1 << 21;
    const int PlaceOfState = 20, PlaceOfKey = 21, PlaceOfReason = 10; // among the ints of an event
    const int GrabBegins = 1, GrabEnds = 2;
    const nuint UnderMouse = 1; // in place of the window that gets the keys
    const int AllDevices = 1, RawButtonPress = 15, LeftDown = 1 << 8;
    const int MostLongsOfEvent = 24, MostButtons = 255;
    const int PlaceOfRightAlt = 108, CapsLock = 2, ThirdLevelOn = 0x80, LayoutOfState = 13;

    // What stands on the keys beside the space bar.
    const uint RightAlt = 0xFFEA, Hangul = 0xFF31, ThirdLevel = 0xFE03;
    const string X = XServer.Library, XInput = "libXi.so.6";

    [StructLayout(LayoutKind.Sequential)]
    struct Mask
    {
        public int Device, Length;
        public byte* Bits;
    }

    /// <summary>
    /// What the window system sends for each press of a button: its first fields are the same for all events, the
    /// rest lies behind Content.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    struct Envelope
    {
        public int Type;
        public nuint Serial;
        public int IsSent;
        public nint Display;
        public int Extension, Kind;
        public uint Cookie;
        public Press* Content;
    }

    [StructLayout(LayoutKind.Sequential)]
    struct Press
    {
        public int Type;
        public nuint Serial;
        public int IsSent;
        public nint Display;
        public int Extension, Kind;
        public nuint Time;
        public int Device, Source, Button;
    }

    readonly nint display;
    readonly ConcurrentQueue<int> changes = [];
    int clicks, keys, lastOnThirdLevel = int.MinValue / 2;
    volatile bool hasThirdLevel, isCapsLocked;

    PressCounter(nint display) => this.display = display;

    /// <summary>How often the left button went down.</summary>
    public int Clicks => Volatile.Read(ref clicks);

    /// <summary>Whether the right Alt has signs of its own to write, and so doesn't change the script.</summary>
    public bool HasThirdLevel => hasThirdLevel;

    /// <summary>
    /// Whether one of the last keys went down together with the one that reaches further signs, wherever that is.
    /// </summary>
    public bool WasOnThirdLevel(int keys) => Volatile.Read(ref this.keys) - Volatile.Read(ref lastOnThirdLevel) < keys;

    public bool IsCapsLocked => isCapsLocked;

    /// <summary>
    /// Whether the Hangul key went down, or a right Alt in its place, and so many other keys after it, or more. It
    /// tells of each once.
    /// </summary>
    public bool TakeChange(int others) =>
        changes.TryPeek(out var at) && Volatile.Read(ref keys) - at >= others && changes.TryDequeue(out _);

    /// <summary>
    /// Begins to listen; null where this program has no window, or no X server that tells of presses.
    /// </summary>
    /// <param name="screen">Like ":1"; if null, the one that $DISPLAY names.</param>
    public static PressCounter? Start(string? screen = null)
    {
        var display = NativeLibrary.TryLoad(XInput, out _) ? XServer.Connect(screen) : 0;
        if (display == 0)
            return null;
        var window = XServer.FindOwn(display);
        // From this version on, it also tells of clicks that go to others, such as the window library.
        var major = 2;
        var minor = 2;
        if (window == 0 || XIQueryVersion(display, ref major, ref minor) != 0)
        {
            _ = XCloseDisplay(display);
            return null;
        }
        var counter = new PressCounter(display);
        _ = XkbSetDetectableAutoRepeat(display, 1, 0); // a key that repeats doesn't go up in between
        _ = XSelectInput(display, window, KeysAndFocus);
        _ = XGetInputFocus(display, out var inFront, out _); // the player may have turned to others since it opened
        counter.Turn(inFront == window || inFront == UnderMouse);
        new Thread(counter.Listen) { IsBackground = true, Name = "Presses" }.Start();
        return counter;
    }

    void Listen()
    {
        var room = stackalloc nint[MostLongsOfEvent];
        var envelope = (Envelope*)room;
        var values = (int*)room;
        var held = new HashSet<int>();
        while (true)
        {
            _ = XNextEvent(display, room);
            switch (envelope->Type)
            {
                case NewMapping:
                    _ = XRefreshKeyboardMapping(room);
                    break;
                case KeyPress when held.Add(values[PlaceOfKey]): // or else it repeats
                    Hear(values[PlaceOfKey], values[PlaceOfState]);
                    break;
                case KeyRelease:
                    held.Remove(values[PlaceOfKey]);
                    break;
                case FocusIn or FocusOut:
                    held.Clear(); // others may have heard them go up
                    // While the desktop takes a key for itself, the window stays in front.
                    if (values[PlaceOfReason] is not (GrabBegins or GrabEnds))
                        Turn(envelope->Type == FocusIn);
                    break;
                default:
                    HearClick(room);
                    break;
            }
        }
    }

    /// <summary>
    /// The server tells of short clicks on the whole screen or of none, so it does while the window is in front.
    /// </summary>
    void Turn(bool isInFront)
    {
        var root = XDefaultRootWindow(display);
        _ = XQueryPointer(display, root, out _, out _, out _, out _, out _, out _, out var state);
        if (isInFront && (state & LeftDown) != 0)
            Interlocked.Increment(ref clicks); // what has brought the window to the front also counts for it
        var bits = stackalloc byte[4];
        bits[RawButtonPress >> 3] = (byte)(isInFront ? 1 << (RawButtonPress & 7) : 0);
        var mask = new Mask { Device = AllDevices, Length = 4, Bits = bits };
        _ = XISelectEvents(display, root, &mask, 1);
        _ = XSync(display, 0); // from here on none is missed
    }

    void HearClick(nint* happened)
    {
        if (XGetEventData(display, happened) == 0)
            return;
        if (IsLeft(((Envelope*)happened)->Content->Button))
            Interlocked.Increment(ref clicks);
        XFreeEventData(display, happened);
    }

    /// <param name="state">Layout and modifiers, as they came with the key. While the server is asked for them, the
    /// window may already tell of the next one.</param>
    void Hear(int key, int state)
    {
        isCapsLocked = (state & CapsLock) != 0;
        var sign = (uint)XkbKeycodeToKeysym(display, (byte)key, state >> LayoutOfState & 3, 0);
        if (sign != Hangul || key == PlaceOfRightAlt)
            Interlocked.Increment(ref keys); // the window knows that one, too
        if ((state & ThirdLevelOn) != 0 || sign == ThirdLevel)
            Volatile.Write(ref lastOnThirdLevel, keys);
        if (key == PlaceOfRightAlt)
            hasThirdLevel = sign == ThirdLevel;
        if (sign is RightAlt or Hangul)
            changes.Enqueue(keys);
    }

    /// <summary>
    /// The events name the button of the device. Who uses the mouse with the left hand may have told
    /// the system to swap them.
    /// </summary>
    bool IsLeft(int button)
    {
        var meanings = stackalloc byte[MostButtons];
        return button > 0 && button <= XGetPointerMapping(display, meanings, MostButtons) && meanings[button - 1] == 1;
    }

    [LibraryImport(X)]
    private static partial int XCloseDisplay(nint display);

    [LibraryImport(X)]
    private static partial int XQueryPointer(
        nint display, nuint window, out nuint root, out nuint below,
        out int rootX, out int rootY, out int x, out int y, out uint state);

    [LibraryImport(X)]
    private static partial int XGetPointerMapping(nint display, byte* meanings, int count);

    [LibraryImport(X)]
    private static partial int XRefreshKeyboardMapping(nint* happened);

    [LibraryImport(X)]
    private static partial nuint XkbKeycodeToKeysym(nint display, byte code, int group, int level);

    [LibraryImport(X)]
    private static partial nuint XDefaultRootWindow(nint display);

    [LibraryImport(X)]
    private static partial int XSync(nint display, int discards);

    [LibraryImport(X)]
    private static partial int XSelectInput(nint display, nuint window, nint mask);

    [LibraryImport(X)]
    private static partial int XGetInputFocus(nint display, out nuint window, out int revertsTo);

    [LibraryImport(X)]
    private static partial int XkbSetDetectableAutoRepeat(nint display, int isOn, nint supported);

    [LibraryImport(X)]
    private static partial int XNextEvent(nint display, nint* into);

    [LibraryImport(X)]
    private static partial int XGetEventData(nint display, nint* of);

    [LibraryImport(X)]
    private static partial void XFreeEventData(nint display, nint* of);

    [LibraryImport(XInput)]
    private static partial int XIQueryVersion(nint display, ref int major, ref int minor);

    [LibraryImport(XInput)]
    private static partial int XISelectEvents(nint display, nuint window, Mask* masks, int count);
}
