using System.Numerics;

namespace Engine.Device;

/// <summary>
/// Where the game is shown. Without a window it keeps its first size, so that places on it can still be worked out.
/// </summary>
public static class Screen
{
    public static readonly Vector2 FirstSize = new(1280, 720);

    /// <summary>
    /// Width and height in pixels. The origin is the lower left corner. A window sets it in each frame.
    /// </summary>
    public static Vector2 Size { get; set; } = FirstSize;

    /// <summary>Nothing of the window can be seen. A window that plays sets it in each frame.</summary>
    public static bool IsMinimized { get; set; }

    /// <summary>
    /// The screen doesn't go to sleep while the game is played, whether or not anybody touches the machine.
    /// </summary>
    public static bool NeverSleeps { get; set; }

    /// <summary>Whether the game fills the screen. A window that plays follows, and keeps the choice.</summary>
    public static bool IsFull { get; set; }
}
