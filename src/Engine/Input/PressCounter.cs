using System.Runtime.InteropServices;
using Engine.Device;

namespace Engine.Input;

/// <summary>
/// Counts how often the left mouse button goes down, anywhere on the screen. The window only says whether it is down when somebody
/// asks, which misses a click that is shorter than a frame; an X server tells of each.
/// </summary>
sealed unsafe partial class ClickCounter
{
    const int AllPointers = 1, RawButtonPress = 15, MostLongsOfEvent = 24, MostButtons = 255;
    const string X = XServer.Library, XInput = "libXi.so.6";

    [StructLayout(LayoutKind.Sequential)]
    struct Mask
    {
        public int Device, Length;
        public byte* Bits;
    }

    /// <summary>What the window system sends for each press: its first fields are the same for all events, the rest lies behind Content.</summary>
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
    int count;

    ClickCounter(nint display) => this.display = display;

    public int Count => Volatile.Read(ref count);

    /// <summary>Null where there is no such server.</summary>
    /// <param name="screen">Like ":1"; if null, the one that $DISPLAY names.</param>
    public static ClickCounter? Start(string? screen = null)
    {
        if (!NativeLibrary.TryLoad(XInput, out _) || XServer.Connect(screen) is not (not 0 and var display))
            return null;
        // From this version on, it also tells of what goes to others.
        var (major, minor) = (2, 2);
        if (XIQueryVersion(display, ref major, ref minor) != 0)
        {
            _ = XCloseDisplay(display);
            return null;
        }
        var bits = stackalloc byte[4];
        bits[RawButtonPress >> 3] = 1 << (RawButtonPress & 7);
        var mask = new Mask { Device = AllPointers, Length = 4, Bits = bits };
        _ = XISelectEvents(display, XDefaultRootWindow(display), &mask, 1);
        _ = XSync(display, 0); // from here on none is missed
        var counter = new ClickCounter(display);
        new Thread(counter.Listen) { IsBackground = true, Name = "Clicks" }.Start();
        return counter;
    }

    void Listen()
    {
        var room = stackalloc nint[MostLongsOfEvent];
        var envelope = (Envelope*)room;
        while (true)
        {
            _ = XNextEvent(display, room);
            if (XGetEventData(display, room) == 0)
                continue;
            if (envelope->Kind == RawButtonPress && IsLeft(envelope->Content->Button))
                Interlocked.Increment(ref count);
            XFreeEventData(display, room);
        }
    }

    /// <summary>The events name the button of the device. Who uses the mouse with the left hand may have told the system to swap them.</summary>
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
