using System.Numerics;
using Engine.Core;

namespace Engine.UI;

/// <summary>
/// A window onto something larger, which a player draws along, flings, or turns with the wheel. Code may place the
/// content at any time, even under the finger.
/// </summary>
[UsesRect]
public sealed class ScrollView : Component, IPointerDown, IPointerDrag, IPointerWheel
{
    const float WheelStep = 60;
    const float SlowestFling = 5;

    /// <summary>What moves when the view is scrolled.</summary>
    public RectTransform Content = null!;

    /// <summary>Through what it is seen; by itself, the rectangle of this object.</summary>
    public RectTransform? Viewport;

    public bool Horizontal;
    public bool Vertical = true;

    /// <summary>Whether it can be drawn beyond its ends, and then swings back.</summary>
    public bool IsElastic = true;

    /// <summary>Whether it goes on after the finger has left.</summary>
    public bool HasInertia = true;

    /// <summary>How much of its speed is left after a second.</summary>
    public float Slowing = 0.06f;

    /// <summary>Over how many units the mask fades where there is more to see.</summary>
    public float Fade;

    /// <summary>
    /// Raised once in a frame in which other content is seen: it has moved, or it or the window has another size.
    /// </summary>
    public readonly Signal Moved = new();

    Vector2 velocity, contentStart, pointerStart, lastPlace;
    (Vector2 Place, Vector2 Size, Vector2 Window) seen;
    ScrollView? outer;
    RectMask? mask;
    bool isDragged;
    PointerEvent? finger;

    /// <summary>How fast it glides, in units a second.</summary>
    public Vector2 Velocity { get => velocity; set => velocity = value; }

    /// <summary>Where it is: 0 0 is the lower left end, 1 1 the upper right one.</summary>
    public Vector2 NormalizedPosition
    {
        get
        {
            var (low, high) = Room;
            var share = (high - Place) / (high - low);
            return new(high.X > low.X ? share.X : 0, high.Y > low.Y ? share.Y : 1);
        }
        set
        {
            var (low, high) = Room;
            Place = high - value * (high - low);
        }
    }

    public void StopMovement() => velocity = default;

    RectTransform Window => Viewport ? Viewport : (RectTransform)Transform;

    /// <summary>The lower left corner of the content, counted from that of the window.</summary>
    Vector2 Place
    {
        get => ContentCorner - Window.Corner;
        set => Content.AnchoredPosition += value - Place;
    }

    Vector2 ContentCorner
    {
        get
        {
            // The content may hang below the window by more than one step.
            var corner = Window.InverseTransformPoint(Content.TransformPoint(new(Content.Corner, 0)));
            return new(corner.X, corner.Y);
        }
    }

    /// <summary>
    /// Between which places the content can stand. Where it is smaller than the window, it keeps
    /// to the left and upper end.
    /// </summary>
    (Vector2 Low, Vector2 High) Room
    {
        get
        {
            var rest = Window.Size - Content.Size;
            var high = new Vector2(0, Math.Max(rest.Y, 0));
            return (new(Math.Min(rest.X, 0), rest.Y), high);
        }
    }

    /// <summary>How far the content stands beyond its ends.</summary>
    Vector2 Excess
    {
        get
        {
            var (low, high) = Room;
            var place = Place;
            return place - Vector2.Clamp(place, low, high);
        }
    }

    /// <summary>
    /// The finger went down on the list or on anything in it. As long as it stays, the list stands still.
    /// </summary>
    public void OnPointerDown(PointerEvent e)
    {
        velocity = default;
        finger = e;
    }

    public void OnDragBegin(PointerEvent e)
    {
        // A list inside another that goes the other way leaves it what it can't use itself.
        var way = Vector2.Abs(e.Position - e.Start);
        var isMine = way.X > way.Y ? Horizontal : Vertical;
        outer = isMine ? null : Transform.Parent?.GameObject.GetAbove<ScrollView>();
        if (outer)
        {
            outer.OnDragBegin(e);
            return;
        }
        isDragged = true;
        velocity = default;
        contentStart = lastPlace = Place;
        pointerStart = e.PlaceIn(Window);
    }

    public void OnDrag(PointerEvent e)
    {
        if (outer)
        {
            outer.OnDrag(e);
            return;
        }
        if (!isDragged)
            return;
        var (low, high) = Room;
        var wanted = contentStart + Free(e.PlaceIn(Window) - pointerStart);
        var within = Vector2.Clamp(wanted, low, high);
        if (IsElastic)
        {
            // The farther it is drawn beyond its end, the harder it goes.
            var beyond = wanted - within;
            within += new Vector2(Resist(beyond.X, Window.Size.X), Resist(beyond.Y, Window.Size.Y));
        }
        Place = within;
    }

    public void OnDragEnd(PointerEvent e)
    {
        if (outer)
            outer.OnDragEnd(e);
        outer = null;
        isDragged = false;
    }

    public void OnPointerWheel(PointerEvent e)
    {
        var (low, high) = Room;
        var way = Vertical ? new Vector2(e.Wheel.X, -e.Wheel.Y) : new(e.Wheel.Y + e.Wheel.X, 0);
        velocity = default;
        Place = Vector2.Clamp(Place + Free(way) * WheelStep, low, high);
    }

    protected override void OnDisable()
    {
        isDragged = false;
        velocity = default;
        finger = null;
    }

    protected override void OnLateFrame()
    {
        Glide();
        TellMoved();
        if (Fade > 0 && (mask ??= Window.Get<RectMask>()) is { } own)
        {
            var before = Vector2.Clamp(-Place, default, new(Fade));
            var after = Vector2.Clamp(Place + Content.Size - Window.Size, default, new(Fade));
            own.Soft = new(before, after.X, after.Y);
        }
    }

    void Glide()
    {
        var seconds = Time.UnscaledDelta;
        if (seconds <= 0 || Content == null)
            return;
        if (isDragged)
        {
            // The speed of the last moments, so that a finger that stands still before it leaves flings nothing.
            var place = Place;
            if (HasInertia)
                velocity = Vector2.Lerp(velocity, (place - lastPlace) / seconds, Math.Min(seconds * 12, 1));
            lastPlace = place;
            return;
        }
        if (finger is { Pressed: not null })
            return;
        finger = null; // what it presses next is no concern of the list's
        var excess = Free(Excess);
        if (velocity == default && excess == default)
            return;
        var next = Place;
        if (excess != default)
        {
            // Back to its end, fast at first.
            var left = MathF.Exp(-14 * seconds);
            next -= excess * (1 - left);
            velocity *= left;
            if (excess.Length() < 0.5f)
            {
                next = Place - excess;
                velocity = default;
            }
        }
        next += velocity * seconds;
        velocity *= MathF.Pow(Slowing, seconds);
        if (velocity.Length() < SlowestFling)
            velocity = default;
        if (!IsElastic)
        {
            var (low, high) = Room;
            next = Vector2.Clamp(next, low, high);
        }
        Place = next;
    }

    void TellMoved()
    {
        if (Content == null)
            return;
        var now = (Content.AnchoredPosition, Content.Size, Window.Size);
        if (now == seen)
            return;
        seen = now;
        Moved.Raise();
    }

    Vector2 Free(Vector2 way) => new(Horizontal ? way.X : 0, Vertical ? way.Y : 0);

    static float Resist(float beyond, float size) =>
        MathF.Sign(beyond) * size * (1 - 1 / (Math.Abs(beyond) * 0.55f / Math.Max(size, 1) + 1));
}
