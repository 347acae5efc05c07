using System.Numerics;
using Engine.Core;
using Engine.Device;

namespace Engine.UI;

/// <summary>Shows what is below its object only inside its rectangle; particles, too.</summary>
[UsesRect]
public sealed class RectMask : Component
{
    /// <summary>Over how many units it fades at the left, bottom, right and top.</summary>
    public Vector4 Soft;

    /// <summary>The pixels of the screen that it leaves, together with the masks around it.</summary>
    internal (Vector2 Min, Vector2 Max) Pixels
    {
        get
        {
            var canvas = Canvas.Above(Transform)!.Root;
            var corners = ((RectTransform)Transform).WorldCorners;
            var a = canvas.WorldToScreen(corners.Min);
            var b = canvas.WorldToScreen(corners.Max);
            var (min, max) = Above(Transform.Parent) is { } outer ? outer.Pixels : (default, Screen.Size);
            return (Vector2.Clamp(Vector2.Min(a, b), min, max), Vector2.Clamp(Vector2.Max(a, b), min, max));
        }
    }

    internal bool Shows(Vector2 pixel)
    {
        var (min, max) = Pixels;
        return pixel.X >= min.X && pixel.Y >= min.Y && pixel.X < max.X && pixel.Y < max.Y;
    }

    /// <summary>The nearest mask on an object or above it.</summary>
    internal static RectMask? Above(Transform? at)
    {
        for (; at is not null; at = at.Parent)
            foreach (var component in at.GameObject.Components)
                if (component is RectMask { Enabled: true } mask)
                    return mask;
        return null;
    }

    protected override void OnEnable() => Canvas.Above(Transform)?.MarkStale();

    protected override void OnDisable() => Canvas.Above(Transform)?.MarkStale();
}
