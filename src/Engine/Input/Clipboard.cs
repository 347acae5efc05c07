using Engine.Device;
using Raylib_cs;

namespace Engine.Input;

/// <summary>The text that other programs can paste. Without a window, it stays in this one.</summary>
public static class Clipboard
{
    static string own = "";

    public static string Text
    {
        get => Window.IsOpen ? Raylib.GetClipboardText_() : own;
        set
        {
            own = value;
            if (Window.IsOpen)
                Raylib.SetClipboardText(value);
        }
    }
}
