using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;
using Engine.Input;

namespace Engine.Tests;

public sealed unsafe partial class PressCounterTests
{
    const string X = "libX11.so.6", Tester = "libXtst.so.6";
    const uint First = 1, Third = 3;
    const uint A = 38, S = 39, Hangul = 130, RightAlt = 108;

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
        var screen = OperatingSystem.IsLinux() && NativeLibrary.TryLoad(Tester, out _) ? OpenScreen() : null;
        Assert.SkipWhen(screen == null, "nothing can press a key here");
        var keyboard = XOpenDisplay(screen);
        _ = XkbSetAutoRepeatRate(keyboard, 0x100, 10, 10);
        TurnTo(keyboard, XServerTests.OpenOwn(keyboard, XServerTests.XDefaultRootWindow(keyboard)));
        var presses = PressCounter.Start(screen)!;
        Press(keyboard, milliseconds: 50, A, Hangul, S, RightAlt, A); // most of them repeat, and count once
        Assert.True(SpinWait.SpinUntil(() => presses.TakeChange(others: 3), 5000)); // S, Alt and A came after the first
        Assert.False(presses.TakeChange(others: 2));
        Assert.True(presses.TakeChange(others: 1));
        Assert.False(presses.TakeChange(others: 0) || presses.HasThirdLevel);
    }

    [Fact]
    public void What_goes_to_another_window_is_not_heard_and_what_comes_first_after_it_is()
    {
        var screen = OperatingSystem.IsLinux() && NativeLibrary.TryLoad(Tester, out _) ? OpenScreen() : null;
        Assert.SkipWhen(screen == null, "nothing can press a key here");
        var player = XOpenDisplay(screen);
        var root = XServerTests.XDefaultRootWindow(player);
        var own = XServerTests.OpenOwn(player, root);
        var other = XServerTests.XCreateSimpleWindow(player, root, 0, 0, 9, 9, 0, 0, 0);
        TurnTo(player, other);
        var presses = PressCounter.Start(screen)!;
        Press(player, milliseconds: 0, Hangul, A, RightAlt);
        Click(player, First);

        _ = XTestFakeButtonEvent(player, First, 1, 0); // which brings the game to the front
        TurnTo(player, own);
        Press(player, milliseconds: 0, Hangul);
        Assert.True(SpinWait.SpinUntil(() => presses.TakeChange(others: 0), 5000));
        Assert.False(presses.TakeChange(others: 0));
        Assert.Equal(1, presses.Clicks);
        _ = XTestFakeButtonEvent(player, First, 0, 0);
        Click(player, First);
        Assert.True(SpinWait.SpinUntil(() => presses.Clicks == 2, 5000), $"{presses.Clicks} of 2");

        TurnTo(player, other);
        Assert.True(SpinWait.SpinUntil(() => !IsClickHeard(), 5000));

        bool IsClickHeard()
        {
            var before = presses.Clicks;
            Click(player, First);
            return SpinWait.SpinUntil(() => presses.Clicks > before, 100);
        }
    }

    [Fact]
    public void Every_click_of_the_left_button_counts_however_short_and_whichever_button_that_is()
    {
        var screen = OperatingSystem.IsLinux() && NativeLibrary.TryLoad(Tester, out _) ? OpenScreen() : null;
        Assert.SkipWhen(screen == null, "nothing can press a button here");
        var mouse = XOpenDisplay(screen);
        TurnTo(mouse, XServerTests.OpenOwn(mouse, XServerTests.XDefaultRootWindow(mouse)));
        var presses = PressCounter.Start(screen)!;
        Click(mouse, Third, First, First);
        Assert.True(SpinWait.SpinUntil(() => presses.Clicks == 2, 5000), $"{presses.Clicks} of 2");

        var meanings = stackalloc byte[255];
        var count = XGetPointerMapping(mouse, meanings, 255);
        meanings[First - 1] = 3;
        meanings[Third - 1] = 1;
        Assert.Equal(0, XSetPointerMapping(mouse, meanings, count));
        Click(mouse, First, Third, Third);
        Assert.True(SpinWait.SpinUntil(() => presses.Clicks == 4, 5000), $"{presses.Clicks} of 4");
    }

    /// <summary>Gives the keyboard to a window, as a desktop does.</summary>
    static void TurnTo(nint display, nuint window)
    {
        _ = XMapWindow(display, window);
        _ = XSetInputFocus(display, window, 0, 0);
        _ = XSync(display, 0);
    }

    static void Press(nint keyboard, nuint milliseconds, params ReadOnlySpan<uint> keys)
    {
        foreach (var key in keys)
        {
            _ = XTestFakeKeyEvent(keyboard, key, 1, 0);
            _ = XTestFakeKeyEvent(keyboard, key, 0, milliseconds);
        }
        _ = XFlush(keyboard);
    }

    static void Click(nint mouse, params ReadOnlySpan<uint> buttons)
    {
        foreach (var button in buttons)
        {
            _ = XTestFakeButtonEvent(mouse, button, 1, 0);
            _ = XTestFakeButtonEvent(mouse, button, 0, 0);
        }
        _ = XFlush(mouse);
    }

    [LibraryImport(X, StringMarshalling = StringMarshalling.Utf8)]
    internal static partial nint XOpenDisplay(string? name);

    [LibraryImport(X)]
    private static partial int XMapWindow(nint display, nuint window);

    [LibraryImport(X)]
    private static partial int XSetInputFocus(nint display, nuint window, int revertsTo, nuint time);

    [LibraryImport(X)]
    private static partial int XkbSetAutoRepeatRate(nint display, uint keyboard, uint delay, uint interval);

    [LibraryImport(X)]
    private static partial int XSync(nint display, int discards);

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
