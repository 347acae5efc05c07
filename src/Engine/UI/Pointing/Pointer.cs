using System.Numerics;
using Engine.Core;
using Engine.Device;
using Engine.Graphics;
using Engine.Input;
using Engine.UI.Painting;

namespace Engine.UI.Pointing;

/// <summary>One finger: what it is on, what it has pressed and what it draws along.</summary>
sealed class Pointer
{
    /// <summary>How far a finger may slip in a click, on a screen 720 pixels high.</summary>
    const float Slip = 10;

    /// <summary>Seconds after a click in which another one belongs to it.</summary>
    const double DoubleClick = 0.4;

    readonly PointerEvent e = new();
    GameObject? hovered, pressed, clicked, dragged;

    // What the last click was for, when it came, and when the first of several quick ones did.
    GameObject? meant;
    double lastClick = -DoubleClick, firstClick;
    bool goesOn;

    public void Follow(Finger finger)
    {
        e.Finger = finger.Index;
        e.Position = finger.Position;
        e.Movement = finger.Movement;
        e.Hit = World.Current.Service<Canvases>().Find(e.Position, isNew: clicked == null);
        var isHitUI = e.Hit != null;
        e.Camera = isHitUI ? Canvas.Above(e.Hit!.Transform)!.Camera : Camera.Main;
        if (!isHitUI && e.Camera is { } camera)
            e.Hit = PointerSight.Find(camera, e.Position);
        WaitForOutcome();
        // A finger that has left the screen is over nothing.
        Hover(finger.Index == 0 || finger.IsDown ? e.Hit : null);
        if (finger.WentDown)
            Down();
        if (e.Pressed != null || dragged != null)
            Drag();
        if (finger.WentUp)
            Up();
        if (finger.Index == 0 && Fingers.Wheel != default)
            Wheel();
    }

    /// <summary>
    /// Nobody sees what a click brings before a long frame is over, and the lock of the screen gone. Until then, the next
    /// click can't be meant for it.
    /// </summary>
    void WaitForOutcome()
    {
        var hitch = Math.Max(Time.UnscaledDelta - Time.LongestFrame, 0);
        firstClick += hitch;
        lastClick += e.Hit?.Get<Graphic>() is { CatchesOnlyNew: true } ? Time.UnscaledDelta : hitch;
    }

    void Hover(GameObject? hit)
    {
        var next = Nearest<IPointerHover>(hit);
        if (next == hovered)
            return;
        Tell<IPointerHover>(hovered, e, static (h, e) => h.OnPointerLeave(e), always: true);
        hovered = next;
        Tell<IPointerHover>(hovered, e, static (h, e) => h.OnPointerEnter(e));
    }

    void Down()
    {
        goesOn = Time.RealNow - lastClick < DoubleClick && !HasSlipped;
        e.IsSecond = goesOn && Time.RealNow - firstClick < DoubleClick; // whoever presses on and on means it
        e.Start = e.Position;
        e.IsDrag = false;
        e.Pressed = e.Hit;
        // What only wants to know of the end is pressed, too.
        pressed = Nearest<IPointerDown>(e.Hit) ?? Nearest<IPointerUp>(e.Hit);
        clicked = Nearest<IPointerClick>(e.Hit);
        if (goesOn && clicked != meant)
            clicked = null; // it isn't meant for what the click before has brought there
        dragged = Nearest<IPointerDrag>(e.Hit);
        Tell<IPointerDown>(pressed, e, static (h, e) => h.OnPointerDown(e));
        // Whatever is pressed in a list: it would glide away from under the finger.
        for (var list = ListAbove(e.Hit); list; list = ListAbove(list.Transform.Parent?.GameObject))
            if (list.GameObject != pressed)
                list.OnPointerDown(e);
    }

    bool HasSlipped => Vector2.Distance(e.Position, e.Start) >= Slip * Screen.Size.Y / 720;

    static ScrollView? ListAbove(GameObject? inside) => inside ? inside.GetAbove<ScrollView>() : null;

    void Drag()
    {
        if (!e.IsDrag)
        {
            if (dragged == null || !HasSlipped)
                return;
            e.IsDrag = true;
            if (pressed != dragged)
                Release();
            Tell<IPointerDrag>(dragged, e, static (h, e) => h.OnDragBegin(e));
        }
        if (e.Movement != default)
            Tell<IPointerDrag>(dragged, e, static (h, e) => h.OnDrag(e));
    }

    void Up()
    {
        Release();
        if (e.IsDrag)
            Tell<IPointerDrag>(dragged, e, static (h, e) => h.OnDragEnd(e), always: true);
        else if (clicked != null && Nearest<IPointerClick>(e.Hit) == clicked)
            Click();
        clicked = null;
        dragged = null;
        e.Pressed = null;
        e.IsDrag = false;
    }

    void Click()
    {
        meant = clicked;
        lastClick = Time.RealNow;
        if (!goesOn)
            firstClick = lastClick;
        Tell<IPointerClick>(clicked, e, static (h, e) => h.OnPointerClick(e));
        if (!(clicked && clicked.ActiveInHierarchy))
            meant = null; // if it comes back, then with something new
    }

    void Release()
    {
        Tell<IPointerUp>(pressed, e, static (h, e) => h.OnPointerUp(e), always: true);
        pressed = null;
    }

    void Wheel()
    {
        e.Wheel = Fingers.Wheel;
        Tell<IPointerWheel>(Nearest<IPointerWheel>(e.Hit), e, static (h, e) => h.OnPointerWheel(e));
        e.Wheel = default;
    }

    /// <summary>The nearest object from there upwards that has something for an event.</summary>
    static GameObject? Nearest<T>(GameObject? from) where T : class
    {
        if (!from)
            return null;
        for (var at = from.Transform; at is not null; at = at.Parent)
            foreach (var component in at.GameObject.Components)
                if (component is T && component.IsActive)
                    return at.GameObject;
        return null;
    }

    /// <summary>
    /// Calls all components of an object that care; those that are switched off only for an end that they wait for.
    /// </summary>
    static void Tell<T>(GameObject? target, PointerEvent e, Action<T, PointerEvent> call, bool always = false)
        where T : class
    {
        if (!target)
            return;
        var listeners = World.Current.Borrow(); // they may add others
        foreach (var component in target.Components)
            if (component is T)
                listeners.Add(component);
        foreach (var listener in listeners)
            try
            {
                if (always ? !listener.IsDestroyed : listener.IsActive)
                    call((T)(object)listener, e);
            }
            catch (Exception x)
            {
                listener.Report(x);
            }
        World.Current.GiveBack(listeners);
    }
}
