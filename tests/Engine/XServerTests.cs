using System.Runtime.InteropServices;
using Engine.Device;

namespace Engine.Tests;

public sealed unsafe partial class XServerTests
{
    const string X = XServer.Library;
    const int ClientMessage = 33, LongsOfEvent = 24, PlaceOfWindow = 4, PlaceOfValues = 7;

    [Fact]
    public void The_desktop_hears_which_window_fills_the_screen_though_it_has_framed_it()
    {
        var screen = OperatingSystem.IsLinux() && NativeLibrary.TryLoad(X, out _)
            ? PressCounterTests.OpenScreen()
            : null;
        Assert.SkipWhen(screen == null, "there is no screen here");
        var desktop = PressCounterTests.XOpenDisplay(screen);
        var root = XDefaultRootWindow(desktop);
        XCreateSimpleWindow(desktop, root, 0, 0, 9, 9, 0, 0, 0);
        var frame = XCreateSimpleWindow(desktop, root, 0, 0, 9, 9, 0, 0, 0);
        var window = OpenOwn(desktop, frame);
        _ = XSelectInput(desktop, root, 1 << 19);
        _ = XSync(desktop, 0);
        var heard = stackalloc nint[LongsOfEvent];
        foreach (var isFull in (ReadOnlySpan<bool>)[true, false])
        {
            XServer.SayWhetherFull(isFull, screen);
            Assert.Equal(1, XPending(desktop));
            _ = XNextEvent(desktop, heard);
            Assert.Equal((ClientMessage, window), ((int)heard[0], (nuint)heard[PlaceOfWindow]));
            Assert.Equal(isFull ? 1 : 0, heard[PlaceOfValues]);
            Assert.Equal(XInternAtom(desktop, "_NET_WM_STATE_FULLSCREEN", 0), (nuint)heard[PlaceOfValues + 1]);
        }
    }

    /// <summary>A window that says whose it is, as the game's does.</summary>
    internal static nuint OpenOwn(nint display, nuint within)
    {
        var window = XCreateSimpleWindow(display, within, 0, 0, 9, 9, 0, 0, 0);
        var process = (nint)Environment.ProcessId;
        _ = XChangeProperty(display, window, XInternAtom(display, "_NET_WM_PID", 0), 6, 32, 0, &process, 1);
        return window;
    }

    [LibraryImport(X)]
    internal static partial nuint XDefaultRootWindow(nint display);

    [LibraryImport(X)]
    internal static partial nuint XCreateSimpleWindow(
        nint display, nuint parent, int x, int y, uint width, uint height, uint border, nuint color, nuint background);

    [LibraryImport(X, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nuint XInternAtom(nint display, string name, int onlyIfKnown);

    [LibraryImport(X)]
    private static partial int XChangeProperty(
        nint display, nuint window, nuint name, nuint type, int format, int mode, nint* value, int count);

    [LibraryImport(X)]
    private static partial int XSelectInput(nint display, nuint window, nint mask);

    [LibraryImport(X)]
    private static partial int XSync(nint display, int discards);

    [LibraryImport(X)]
    private static partial int XPending(nint display);

    [LibraryImport(X)]
    private static partial int XNextEvent(nint display, nint* into);
}
