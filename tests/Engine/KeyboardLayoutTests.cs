using System.Runtime.InteropServices;
using Engine.Input;

namespace Engine.Tests;

public sealed unsafe partial class KeyboardLayoutTests
{
    const string X = "libX11.so.6";
    const byte Q = 24, K = 45, Semicolon = 47, Period = 60;

    [Fact]
    public void Keys_are_called_what_stands_on_them_also_when_that_changes()
    {
        var screen = OperatingSystem.IsLinux() && NativeLibrary.TryLoad(X, out _)
            ? PressCounterTests.OpenScreen()
            : null;
        Assert.SkipWhen(screen == null, "there is no keyboard here");
        var player = PressCounterTests.XOpenDisplay(screen);
        var layout = KeyboardLayout.Watch(screen)!;
        Assert.Equal("Q", layout.Names[Key.Q]);

        Write(Q, 'a', 'A');
        Write(Semicolon, 0x1F9, 0x1D9); // as on a Czech one; such old numbers are not those of Unicode
        Write(Period, 'v', 'V'); // as on a Dvorak one, where it pastes
        Wait(() =>
        {
            var names = layout.Names;
            return (names[Key.Q], names[Key.Semicolon], names[Key.Period]) == ("A", "Ů", "V");
        });

        Write(K, 0x6CC, 0x6EC); // a Cyrillic letter: the Latin ones beside them stand where they do in America
        Wait(() => layout.Names.Count == 0);

        void Write(byte place, nuint letter, nuint withShift)
        {
            var letters = stackalloc nuint[] { letter, withShift };
            _ = XChangeKeyboardMapping(player, place, 2, letters, 1);
            _ = XSync(player, 0);
        }

        void Wait(Func<bool> isSo) =>
            Assert.True(SpinWait.SpinUntil(isSo, 5000), string.Join(' ', layout.Names));
    }

    [LibraryImport(X)]
    private static partial int XChangeKeyboardMapping(nint display, int first, int each, nuint* letters, int count);

    [LibraryImport(X)]
    private static partial int XSync(nint display, int discards);
}
