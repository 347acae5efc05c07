using System.Numerics;
using Engine.Core;
using Engine.Graphics;

namespace Engine.UI;

/// <summary>
/// What a finger or the mouse does to an object. It belongs to the finger and changes: don't keep it.
/// </summary>
public sealed class PointerEvent
{
    /// <summary>The number of the finger; 0 for the mouse.</summary>
    public int Finger { get; internal set; }

    /// <summary>Where the finger is, in pixels of the screen.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>How far the finger has come since the last event.</summary>
    public Vector2 Movement { get; internal set; }

    /// <summary>Where the finger went down.</summary>
    public Vector2 Start { get; internal set; }

    /// <summary>
    /// What lies under the finger: the topmost object, of which the one that gets the event may be an ancestor.
    /// </summary>
    public GameObject? Hit { get; internal set; }

    /// <summary>The camera that shows the place: that of the UI, or the one of the world.</summary>
    public Camera? Camera { get; internal set; }

    /// <summary>What lay under the finger when it went down; none once it is up.</summary>
    public GameObject? Pressed { get; internal set; }

    /// <summary>Whether the finger has moved so far that its end is no click any more.</summary>
    public bool IsDrag { get; internal set; }

    /// <summary>Whether it is the second press of a double click.</summary>
    public bool IsSecond { get; internal set; }

    /// <summary>Notches of the mouse wheel.</summary>
    public Vector2 Wheel { get; internal set; }

    /// <summary>The pointer's place in the coordinates of a rectangle.</summary>
    public Vector2 PlaceIn(RectTransform rect)
    {
        var canvas = Canvas.Above(rect);
        var world = canvas ? canvas.ScreenToWorld(Position) : new(Position, 0);
        var place = rect.InverseTransformPoint(world with { Z = rect.Position.Z });
        return new(place.X, place.Y);
    }
}
