using System.Numerics;
using Engine.Core;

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
    bool isStale = true;

    public Vector2 AnchorMin { get => anchorMin; set => Set(ref anchorMin, value); }
    public Vector2 AnchorMax { get => anchorMax; set => Set(ref anchorMax, value); }

    /// <summary>The point of the rectangle that is its origin, and about which it turns and grows.</summary>
    public Vector2 Pivot { get => pivot; set => Set(ref pivot, value); }

    /// <summary>From the anchors to the pivot.</summary>
    public Vector2 AnchoredPosition { get => anchoredPosition; set => Set(ref anchoredPosition, value); }

    /// <summary>How much larger the rectangle is than the space between its anchors.</summary>
    public Vector2 SizeDelta { get => sizeDelta; set => Set(ref sizeDelta, value); }

    /// <summary>From the lower left anchor to the lower left corner.</summary>
    public Vector2 OffsetMin
    {
        get => anchoredPosition - sizeDelta * pivot;
        set => SetOffsets(value, OffsetMax);
    }

    /// <summary>From the upper right anchor to the upper right corner.</summary>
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

    Vector2 ParentSize => Parent is RectTransform parent ? parent.Size : default;

    public void SetOffsets(Vector2 min, Vector2 max)
    {
        sizeDelta = max - min;
        Set(ref anchoredPosition, min + sizeDelta * pivot);
    }

    /// <summary>Fills the parent but for a margin on each side.</summary>
    public void Fill(float left = 0, float bottom = 0, float right = 0, float top = 0)
    {
        (anchorMin, anchorMax) = (Vector2.Zero, Vector2.One);
        SetOffsets(new(left, bottom), new(-right, -top));
    }

    void Set(ref Vector2 field, Vector2 value)
    {
        field = value;
        MarkStale();
    }

    void MarkStale()
    {
        MarkMoved();
        if (isStale)
            return;
        isStale = true;
        for (var i = 0; i < ChildCount; i++)
            (GetChild(i) as RectTransform)?.MarkStale();
    }

    private protected override void OnParentChanged() => MarkStale();

    private protected override void Settle()
    {
        if (!isStale)
            return;
        isStale = false;
        var space = ParentSize;
        var origin = Parent is RectTransform parent ? parent.Corner : default;
        size = space * (anchorMax - anchorMin) + sizeDelta;
        var place = origin + space * (anchorMin + (anchorMax - anchorMin) * pivot) + anchoredPosition;
        Place(place);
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
        (copy.anchorMin, copy.anchorMax, copy.pivot) = (anchorMin, anchorMax, pivot);
        (copy.anchoredPosition, copy.sizeDelta) = (anchoredPosition, sizeDelta);
        return copy;
    }
}
