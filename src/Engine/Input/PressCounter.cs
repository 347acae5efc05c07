using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using Engine.Device;

namespace Engine.Input;

/// <summary>
/// Hears what the window misses, anywhere on the screen. That only says whether the left mouse button is down when
/// somebody asks, which overlooks a click that is shorter than a frame, and it knows no key for the change between
/// Korean and Latin letters. An X server tells of each.
/// </summary>
sealed unsafe partial class PressCounter
{
    const int AllDevices = 1, RawKeyPress = 13, RawButtonPress = 15, NewMapping = 34;
    const int MostLongsOfEvent = 24, MostButtons = 255;
    const int PlaceOfRightAlt = 108, ModifiersOfState = 6, CapsLock = 2, ThirdLevelOn = 0x80;
    const uint CoreKeyboard = 0x100;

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
    /// What the window system sends for each press: its first fields are the same for all events, the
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

    /// <summary>Begins to listen; null where there is no X server that tells of presses.</summary>
    /// <param name="screen">Like ":1"; if null, the one that $DISPLAY names.</param>
    public static PressCounter? Start(string? screen = null)
    {
        var display = NativeLibrary.TryLoad(XInput, out _) ? XServer.Connect(screen) : 0;
        if (display == 0)
            return null;
        // From this version on, it also tells of what goes to others.
        var major = 2;
        var minor = 2;
        if (XIQueryVersion(display, ref major, ref minor) != 0)
        {
            _ = XCloseDisplay(display);
            return null;
        }
        var bits = stackalloc byte[4];
        bits[RawButtonPress >> 3] = 1 << (RawButtonPress & 7) | 1 << (RawKeyPress & 7);
        var mask = new Mask { Device = AllDevices, Length = 4, Bits = bits };
        _ = XISelectEvents(display, XDefaultRootWindow(display), &mask, 1);
        _ = XSync(display, 0); // from here on none is missed
        var counter = new PressCounter(display);
        new Thread(counter.Listen) { IsBackground = true, Name = "Presses" }.Start();
        return counter;
    }

    void Listen()
    {
        var room = stackalloc nint[MostLongsOfEvent];
        var envelope = (Envelope*)room;
        while (true)
        {
            _ = XNextEvent(display, room);
            if (envelope->Type == NewMapping)
                _ = XRefreshKeyboardMapping(room);
            if (XGetEventData(display, room) == 0)
                continue;
            if (envelope->Kind == RawKeyPress)
                Hear(envelope->Content->Button);
            else if (envelope->Kind == RawButtonPress && IsLeft(envelope->Content->Button))
                Interlocked.Increment(ref clicks);
            XFreeEventData(display, room);
        }
    }

    void Hear(int key)
    {
        var state = stackalloc byte[32]; // its first is the layout in use
        _ = XkbGetState(display, CoreKeyboard, state);
        isCapsLocked = (state[ModifiersOfState] & CapsLock) != 0;
        var sign = (uint)XkbKeycodeToKeysym(display, (byte)key, state[0], 0);
        if (sign != Hangul || key == PlaceOfRightAlt)
            Interlocked.Increment(ref keys); // the window knows that one, too
        if ((state[ModifiersOfState] & ThirdLevelOn) != 0)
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
    private static partial int XGetPointerMapping(nint display, byte* meanings, int count);

    [LibraryImport(X)]
    private static partial int XRefreshKeyboardMapping(nint* happened);

    [LibraryImport(X)]
    private static partial int XkbGetState(nint display, uint keyboard, byte* into);

    [LibraryImport(X)]
    private static partial nuint XkbKeycodeToKeysym(nint display, byte code, int group, int level);

    [LibraryImport(X)]
    private static partial nuint XDefaultRootWindow(nint display);

    [LibraryImport(X)]
    private static partial int XSync(nint display, int discards);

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
