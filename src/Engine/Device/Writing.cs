using System.Runtime.InteropServices;

namespace Engine.Device;

/// <summary>How the window library gets at letters. It asks the C library, which .NET leaves alone.</summary>
static partial class Writing
{
    const string C = "libc";
    const int Letters = 0, NameOfCode = 14;

    /// <summary>To be called before a window opens.</summary>
    public static void Prepare()
    {
        if (!OperatingSystem.IsLinux())
            return;
        // The window also reports the keys that an input method takes, so that each would count twice. Fields compose
        // Korean themselves. Whatever the game starts, such as a browser, still gets the variables as .NET reads them
        // now, and so has its input method.
        _ = Environment.GetEnvironmentVariables();
        _ = SetVariable("XMODIFIERS", "@im=none", 1);
        // The locale tells how accents and letters are put together. Some aren't installed, some know only English, and
        // to the window some are strangers, such as that of Luxembourg.
        if (SetLocale(Letters, "") == 0
            || Marshal.PtrToStringUTF8(Ask(NameOfCode)) != "UTF-8"
            || !XServer.KnowsLocale())
            _ = SetLocale(Letters, "C.UTF-8");
    }

    [LibraryImport(C, EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetVariable(string name, string value, int replaces);

    [LibraryImport(C, EntryPoint = "setlocale", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint SetLocale(int category, string name);

    [LibraryImport(C, EntryPoint = "nl_langinfo")]
    private static partial nint Ask(int item);
}
