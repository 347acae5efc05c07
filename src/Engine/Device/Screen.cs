using System.Numerics;

namespace Engine.Device;

/// <summary>Where the game is shown. Without a window it keeps its first size, so that places on it can still be worked out.</summary>
public static class Screen
{
    internal static readonly Vector2 FirstSize = new(1280, 720);

    /// <summary>In pixels. The origin is the lower left corner.</summary>
    public static Vector2 Size { get; internal set; } = FirstSize;
}
