using System.Numerics;
using Engine.Core;
using Engine.Device;
using Engine.Input;
using Engine.UI.Painting;
using Engine.UI.Pointing;

namespace Engine.UI;

/// <summary>Tells objects what fingers and the mouse do to them.</summary>
public sealed class Pointers : WorldService
{
    readonly List<Pointer> pointers = [];

    public override Phase Phase => Phase.Pointer;

    /// <summary>The topmost object of the UI at a pixel that stops the pointer.</summary>
    public GameObject? FindInUI(Vector2 pixel) => World.Current.Service<Canvases>().Find(pixel);

    /// <summary>What a finger would touch in the middle of an element; none while that is out of sight.</summary>
    public GameObject? FindOver(RectTransform element)
    {
        if (Canvas.Above(element) is not { } canvas)
            return null;
        var (min, max) = element.WorldCorners;
        var pixel = canvas.Root.WorldToScreen((min + max) / 2);
        var isOnScreen = pixel == Vector2.Clamp(pixel, default, Screen.Size);
        return isOnScreen ? FindInUI(pixel) : null;
    }

    protected override void Step()
    {
        World.Current.Service<Canvases>().FitToScreen();
        foreach (var finger in Fingers.All)
        {
            while (pointers.Count <= finger.Index)
                pointers.Add(new());
            pointers[finger.Index].Follow(finger);
        }
    }
}
