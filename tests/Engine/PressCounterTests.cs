using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;
using Engine.Input;

namespace Engine.Tests;

public sealed unsafe partial class PressCounterTests
{
    const string X = "libX11.so.6", Tester = "libXtst.so.6";
    const uint First = 1, Third = 3;

    /// <summary>
    /// A screen of our own: nobody else's mouse is to be touched. It ends with the last who looks at it.
    /// </summary>
    internal static string? OpenScreen()
    {
        try
        {
            return ":" + Process.Start(new ProcessStartInfo("Xvfb", "-displayfd 1 -terminate -nolisten tcp")
            {
                RedirectStandardOutput = true, RedirectStandardError = true,
            })!.StandardOutput.ReadLine();
        }
        catch (Win32Exception)
        {
            return null;
        }
    }

    [Fact]
    public void The_keys_that_change_the_script_are_known_with_their_place_among_the_others()
    {
        const uint A = 38, S = 39, Hangul = 130, RightAlt = 108;
        var screen = OperatingSystem.IsLinux() && NativeLibrary.TryLoad(Tester, out _) ? OpenScreen() : null;
        Assert.SkipWhen(screen == null, "nothing can press a key here");
        var keyboard = XOpenDisplay(screen);
        var presses = PressCounter.Start(screen)!;
        foreach (var key in (ReadOnlySpan<uint>)[A, Hangul, S, RightAlt, A])
        {
            _ = XTestFakeKeyEvent(keyboard, key, 1, 0);
            _ = XTestFakeKeyEvent(keyboard, key, 0, 0);
        }
        _ = XFlush(keyboard);
        Assert.True(SpinWait.SpinUntil(() => presses.TakeChange(others: 3), 5000)); // S, Alt and A came after the first
        Assert.False(presses.TakeChange(others: 2));
        Assert.True(presses.TakeChange(others: 1));
        Assert.False(presses.TakeChange(others: 0) || presses.HasThirdLevel);
    }

    [Fact]
    public void Every_click_of_the_left_button_counts_however_short_and_whichever_button_that_is()
    {
        var screen = OperatingSystem.IsLinux() && NativeLibrary.TryLoad(Tester, out _) ? OpenScreen() : null;
        Assert.SkipWhen(screen == null, "nothing can press a button here");
        var mouse = XOpenDisplay(screen);
        var presses = PressCounter.Start(screen)!;
        Click(Third, First, First);
        Assert.True(SpinWait.SpinUntil(() => presses.Clicks == 2, 5000), $"{presses.Clicks} of 2");

        var meanings = stackalloc byte[255];
        var count = XGetPointerMapping(mouse, meanings, 255);
        meanings[First - 1] = 3;
        meanings[Third - 1] = 1;
        Assert.Equal(0, XSetPointerMapping(mouse, meanings, count));
        Click(First, Third, Third);
        Assert.True(SpinWait.SpinUntil(() => presses.Clicks == 4, 5000), $"{presses.Clicks} of 4");

        void Click(params uint[] buttons)
        {
            foreach (var button in buttons)
            {
                _ = XTestFakeButtonEvent(mouse, button, 1, 0);
                _ = XTestFakeButtonEvent(mouse, button, 0, 0);
            }
            _ = XFlush(mouse);
        }
    }

    [LibraryImport(X, StringMarshalling = StringMarshalling.Utf8)]
    internal static partial nint XOpenDisplay(string? name);

    [LibraryImport(X)]
    private static partial int XFlush(nint display);

    [LibraryImport(X)]
    private static partial int XGetPointerMapping(nint display, byte* meanings, int count);

    [LibraryImport(X)]
    private static partial int XSetPointerMapping(nint display, byte* meanings, int count);

    [LibraryImport(Tester)]
    private static partial int XTestFakeKeyEvent(nint display, uint key, int isDown, nuint delay);

    [LibraryImport(Tester)]
    private static partial int XTestFakeButtonEvent(nint display, uint button, int isDown, nuint delay);
}
