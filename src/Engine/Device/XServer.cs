using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine.Device;

/// <summary>What the game wants of an X server beside its window. Without one, nothing of this happens.</summary>
static unsafe partial class XServer
{
    public const string Library = "libX11.so.6";

    // Any screen saver waits for longer.
    const double SecondsBetweenSigns = 30;

    const int LongsOfEvent = 24, ClientMessage = 33;
    const nint ToDesktop = 1 << 19 | 1 << 20;
    const nuint Number = 6; // the type of a property

    [StructLayout(LayoutKind.Sequential)]
    struct Message
    {
        public int Type;
        public nuint Serial;
        public int IsSent;
        public nint Display;
        public nuint Window, Subject;
        public int Format;
        public nint IsOn;
        public nuint State, OtherState;
        public nint Source;
    }

    static readonly Lazy<nint> own = new(() => Connect());
    static long lastSign;
    static Action? onLost;
    static int thread;

    /// <summary>A connection of one's own; 0 where there is no such server.</summary>
    /// <param name="screen">Like ":1"; if null, the one that $DISPLAY names.</param>
    public static nint Connect(string? screen = null) =>
        OperatingSystem.IsLinux() && NativeLibrary.TryLoad(Library, out _) ? XOpenDisplay(screen) : 0;

    /// <summary>Whether windows can put letters together as the locale of the C library wants it.</summary>
    public static bool KnowsLocale() => !NativeLibrary.TryLoad(Library, out _) || XSupportsLocale() != 0;

    /// <summary>
    /// To be called in each frame in which the screen must not go to sleep. To the server it is
    /// as if the mouse had moved.
    /// </summary>
    public static void KeepAwake()
    {
        if (own.Value == 0 || Stopwatch.GetElapsedTime(lastSign).TotalSeconds < SecondsBetweenSigns)
            return;
        lastSign = Stopwatch.GetTimestamp();
        _ = XResetScreenSaver(own.Value);
        _ = XFlush(own.Value);
    }

    /// <summary>
    /// Tells the desktop whether this program's window fills the screen. If it does, the desktop's bars stay below it
    /// while it is played in, and a window that somebody turns to comes above it.
    /// </summary>
    /// <param name="screen">Like ":1"; if null, the one that $DISPLAY names.</param>
    public static void SayWhetherFull(bool isFull, string? screen = null)
    {
        var display = Connect(screen);
        if (display == 0)
            return;
        var window = FindOwn(display);
        var room = stackalloc nint[LongsOfEvent];
        new Span<nint>(room, LongsOfEvent).Clear();
        *(Message*)room = new()
        {
            Type = ClientMessage,
            Window = window,
            Subject = XInternAtom(display, "_NET_WM_STATE", 0),
            Format = 32,
            IsOn = isFull ? 1 : 0,
            State = XInternAtom(display, "_NET_WM_STATE_FULLSCREEN", 0),
            Source = 1,
        };
        _ = XSendEvent(display, XDefaultRootWindow(display), 0, ToDesktop, room);
        _ = XSync(display, 0); // it is there before the window goes on to change its size
        _ = XCloseDisplay(display);
    }

    /// <summary>This program's window; 0 if there is none.</summary>
    public static nuint FindOwn(nint display)
    {
        _ = XGrabServer(display); // who asks about a window that has just been closed is ended
        var window = FindOwn(display, XDefaultRootWindow(display));
        _ = XUngrabServer(display);
        return window;
    }

    /// <summary>
    /// This program's window: the given one, or one below it; 0 if there is none. Desktops put windows into frames of
    /// their own, so it may lie deep.
    /// </summary>
    static nuint FindOwn(nint display, nuint window)
    {
        nuint* value = null;
        var process = XInternAtom(display, "_NET_WM_PID", 0);
        var failure = XGetWindowProperty(
            display, window, process, 0, 1, 0, Number, out _, out _, out var count, out _, &value);
        if (failure == 0 && value != null)
        {
            var isOwn = count == 1 && *value == (nuint)Environment.ProcessId;
            _ = XFree(value);
            if (isOwn)
                return window;
        }
        nuint found = 0;
        nuint* below = null;
        if (XQueryTree(display, window, out _, out _, &below, out var windows) != 0 && below != null)
        {
            for (var i = 0; i < windows && found == 0; i++)
                found = FindOwn(display, below[i]);
            _ = XFree(below);
        }
        return found;
    }

    /// <summary>
    /// When the screen is taken away, the library ends the program. It now does this first, on the
    /// thread that has called here.
    /// </summary>
    public static void BeforeItIsLost(Action leave)
    {
        onLost = leave;
        thread = Environment.CurrentManagedThreadId;
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad(Library, out _))
            XSetIOErrorHandler(&Lose);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Lose(nint display)
    {
        if (Environment.CurrentManagedThreadId != thread)
            Thread.Sleep(Timeout.Infinite); // that one will notice, too
        Interlocked.Exchange(ref onLost, null)?.Invoke();
        return 0;
    }

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XOpenDisplay(string? name);

    [LibraryImport(Library)]
    private static partial int XSupportsLocale();

    [LibraryImport(Library)]
    private static partial int XResetScreenSaver(nint display);

    [LibraryImport(Library)]
    private static partial int XFlush(nint display);

    [LibraryImport(Library)]
    private static partial int XCloseDisplay(nint display);

    [LibraryImport(Library)]
    private static partial int XSync(nint display, int discards);

    [LibraryImport(Library)]
    private static partial int XGrabServer(nint display);

    [LibraryImport(Library)]
    private static partial int XUngrabServer(nint display);

    [LibraryImport(Library)]
    private static partial nuint XDefaultRootWindow(nint display);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nuint XInternAtom(nint display, string name, int onlyIfKnown);

    [LibraryImport(Library)]
    private static partial int XGetWindowProperty(
        nint display, nuint window, nuint name, nint from, nint most, int deletes, nuint wanted,
        out nuint type, out int format, out nuint count, out nuint left, nuint** value);

    [LibraryImport(Library)]
    private static partial int XQueryTree(
        nint display, nuint window, out nuint root, out nuint parent, nuint** below, out uint count);

    [LibraryImport(Library)]
    private static partial int XFree(void* what);

    [LibraryImport(Library)]
    private static partial int XSendEvent(nint display, nuint to, int spreads, nint mask, nint* what);

    [LibraryImport(Library)]
    private static partial nint XSetIOErrorHandler(delegate* unmanaged[Cdecl]<nint, int> handler);
}
