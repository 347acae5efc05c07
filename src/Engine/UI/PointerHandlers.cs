namespace Engine.UI;

// Of the object under the pointer and those around it, the nearest that has a component for an event gets it.

public interface IPointerDown
{
    void OnPointerDown(PointerEvent e);
}

/// <summary>
/// Follows every <see cref="IPointerDown"/>, wherever the finger is by then and whatever opened above.
/// </summary>
public interface IPointerUp
{
    void OnPointerUp(PointerEvent e);
}

/// <summary>The finger went up where it went down, and was not drawn away between.</summary>
public interface IPointerClick
{
    void OnPointerClick(PointerEvent e);
}

public interface IPointerDrag
{
    void OnDragBegin(PointerEvent e);

    void OnDrag(PointerEvent e);

    void OnDragEnd(PointerEvent e);
}

public interface IPointerHover
{
    void OnPointerEnter(PointerEvent e);

    void OnPointerLeave(PointerEvent e);
}

public interface IPointerWheel
{
    void OnPointerWheel(PointerEvent e);
}
