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

    /// <summary>To be called in each frame in which the screen must not go to sleep. To the server it is as if the mouse had moved.</summary>
    public static void KeepAwake()
    {
        if (own.Value == 0 || Stopwatch.GetElapsedTime(lastSign).TotalSeconds < SecondsBetweenSigns)
            return;
        lastSign = Stopwatch.GetTimestamp();
        _ = XResetScreenSaver(own.Value);
        _ = XFlush(own.Value);
    }

    /// <summary>
    /// When the screen is taken away, the library ends the program. It now does this first, on the thread that has called here.
    /// </summary>
    public static void BeforeItIsLost(Action leave)
    {
        (onLost, thread) = (leave, Environment.CurrentManagedThreadId);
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
    private static partial nint XSetIOErrorHandler(delegate* unmanaged[Cdecl]<nint, int> handler);
}
