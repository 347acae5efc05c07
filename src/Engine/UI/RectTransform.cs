using System.Numerics;
using Engine.Core;
using Engine.UI.Painting;

namespace Engine.UI;

/// <summary>
/// The place of a UI element: a rectangle that hangs on its parent's. The anchors are points of the parent (0 0 is its
/// lower left corner, 1 1 its upper right one); the offsets lead from them to the rectangle's own corners.
/// </summary>
public sealed class RectTransform : Transform
{
    Vector2 anchorMin = new(0.5f), anchorMax = new(0.5f), pivot = new(0.5f);
    Vector2 anchoredPosition, sizeDelta = new(100);
    Vector2 size;
    float zoom = 1;
    bool isStale = true;

    /// <summary>The first of the graphics on this object; each knows the next.</summary>
    internal Graphic? Graphic;

    internal LayoutGroup? Layout;

    /// <summary>An active object with a rectangle, for code that makes UI outside of any yet.</summary>
    public static RectTransform Create(string name, Transform? parent = null)
    {
        var rect = new RectTransform();
        var made = new GameObject(rect, name);
        if (parent)
            rect.Attach(parent);
        else
            World.Current.AddRoot(made);
        made.RefreshActive();
        return rect;
    }

    public Vector2 AnchorMin { get => anchorMin; set => Set(ref anchorMin, value); }
    public Vector2 AnchorMax { get => anchorMax; set => Set(ref anchorMax, value); }

    /// <summary>The point of the rectangle that is its origin, and about which it turns and grows.</summary>
    public Vector2 Pivot { get => pivot; set => Set(ref pivot, value); }

    /// <summary>How far the pivot is from the anchors.</summary>
    public Vector2 AnchoredPosition
    {
        get => anchoredPosition;
        set
        {
            if (anchoredPosition == value)
                return;
            // Its size stays, so nothing has to be worked out anew.
            if (!isStale)
                Place(new Vector2(LocalPosition.X, LocalPosition.Y) + value - anchoredPosition);
            anchoredPosition = value;
            MarkMoved();
        }
    }

    /// <summary>How much larger the rectangle is than the space between its anchors.</summary>
    public Vector2 SizeDelta { get => sizeDelta; set => Set(ref sizeDelta, value); }

    /// <summary>How far the lower left corner is from the lower left anchor.</summary>
    public Vector2 OffsetMin
    {
        get => anchoredPosition - sizeDelta * pivot;
        set => SetOffsets(value, OffsetMax);
    }

    /// <summary>How far the upper right corner is from the upper right anchor.</summary>
    public Vector2 OffsetMax
    {
        get => anchoredPosition + sizeDelta * (Vector2.One - pivot);
        set => SetOffsets(OffsetMin, value);
    }

    public Vector2 Size
    {
        get
        {
            Settle();
            return size;
        }
        set => SizeDelta = value - ParentSize * (anchorMax - anchorMin);
    }

    /// <summary>The lower left corner in local coordinates.</summary>
    public Vector2 Corner => -Size * pivot;

    /// <summary>
    /// How much larger it looks about its middle, for a moment: what a control does under a finger has nothing to do
    /// with the scale that others give it.
    /// </summary>
    internal float Zoom
    {
        get => zoom;
        set
        {
            if (zoom == value)
                return;
            zoom = value;
            MarkMoved();
        }
    }

    /// <summary>The lower left and the upper right corner in the world.</summary>
    public (Vector3 Min, Vector3 Max) WorldCorners =>
        (TransformPoint(new(Corner, 0)), TransformPoint(new(Corner + Size, 0)));

    private protected override Vector2 Extent { get => Size; set => Size = value; }

    Vector2 ParentSize => Parent is RectTransform parent ? parent.Size : default;

    public void SetOffsets(Vector2 min, Vector2 max)
    {
        sizeDelta = max - min;
        anchoredPosition = min + sizeDelta * pivot;
        MarkChanged();
    }

    /// <summary>Fills the parent but for a margin on each side.</summary>
    public void Fill(float left = 0, float bottom = 0, float right = 0, float top = 0)
    {
        anchorMin = Vector2.Zero;
        anchorMax = Vector2.One;
        SetOffsets(new(left, bottom), new(-right, -top));
    }

    void Set(ref Vector2 field, Vector2 value)
    {
        if (field == value)
            return;
        field = value;
        MarkChanged();
    }

    void MarkChanged()
    {
        (Parent as RectTransform)?.Layout?.MarkStale();
        MarkStale();
    }

    void MarkStale()
    {
        MarkMoved();
        Layout?.MarkStale();
        if (isStale)
            return;
        isStale = true;
        for (var graphic = Graphic; graphic is not null; graphic = graphic.NextOnRect)
            graphic.OnResizing();
        for (var i = 0; i < ChildCount; i++)
            (GetChild(i) as RectTransform)?.MarkStale();
    }

    private protected override void OnParentChanged() => MarkStale();

    internal override void OnChildrenChanged()
    {
        Layout?.MarkStale();
        if (!GameObject.ActiveInHierarchy || Canvas.Above(this) is not { } canvas)
            return;
        canvas.MarkStale();
        World.Current.Service<Canvases>().MarkOrder();
    }

    private protected override void OnMoved()
    {
        for (var graphic = Graphic; graphic is not null; graphic = graphic.NextOnRect)
            graphic.MarkChanged();
    }

    private protected override void OnComposed(ref Matrix4x4 place)
    {
        if (zoom != 1)
            place = Matrix4x4.CreateScale(new Vector3(zoom, zoom, 1), new(Corner + Size / 2, 0)) * place;
    }

    private protected override void Settle()
    {
        if (!isStale)
            return;
        isStale = false;
        var space = ParentSize;
        var origin = Parent is RectTransform parent ? parent.Corner : default;
        size = space * (anchorMax - anchorMin) + sizeDelta;
        Place(origin + space * (anchorMin + (anchorMax - anchorMin) * pivot) + anchoredPosition);
    }

    private protected override void OnPlacing(Vector3 position)
    {
        var before = LocalPosition;
        anchoredPosition += new Vector2(position.X - before.X, position.Y - before.Y);
    }

    internal override Transform CopyAlone()
    {
        var copy = new RectTransform();
        CopyLocals(copy);
        copy.anchorMin = anchorMin;
        copy.anchorMax = anchorMax;
        copy.pivot = pivot;
        copy.anchoredPosition = anchoredPosition;
        copy.sizeDelta = sizeDelta;
        return copy;
    }
}
