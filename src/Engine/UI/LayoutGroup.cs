using System.Numerics;
using Engine.Core;
using Engine.UI.Painting;

namespace Engine.UI;

/// <summary>
/// Places the active children of its object, and can take their size. It does so before the next picture when something
/// has changed; <see cref="Arrange"/> does it at once.
/// </summary>
[UsesRect]
public abstract class LayoutGroup : Component, IArranged
{
    [Content] float gap = 8;
    [Content] Vector4 padding;
    [Content] Fit fit;

    readonly List<RectTransform> children = [];
    bool isArranging;

    /// <summary>The room between two children.</summary>
    public float Gap { get => gap; set => Set(ref gap, value); }

    /// <summary>The room between the children and the edges: left, bottom, right and top.</summary>
    public Vector4 Padding { get => padding; set => Set(ref padding, value); }

    /// <summary>Which sides of its own rectangle follow from the children.</summary>
    public Fit Fit { get => fit; set => Set(ref fit, value); }

    bool IArranged.IsGone => !IsActive;

    protected RectTransform Rect => (RectTransform)Transform;

    public void Arrange()
    {
        isArranging = true;
        children.Clear();
        for (var i = 0; i < Transform.ChildCount; i++)
            if (Transform.GetChild(i) is RectTransform { GameObject.ActiveSelf: true } child)
                children.Add(child);
        var size = Arrange(children, Rect.Size - Around) + Around;
        if (fit.HasFlag(Fit.Width))
            Rect.Size = Rect.Size with { X = size.X };
        if (fit.HasFlag(Fit.Height))
            Rect.Size = Rect.Size with { Y = size.Y };
        isArranging = false;
    }

    /// <summary>Places the children inside the padding, and answers the size that they take.</summary>
    protected abstract Vector2 Arrange(List<RectTransform> children, Vector2 room);

    /// <summary>Puts a child with its upper left corner at a distance from that of the room.</summary>
    protected void Put(RectTransform child, Vector2 fromTopLeft, Vector2 size)
    {
        child.AnchorMin = child.AnchorMax = new(0, 1);
        child.SizeDelta = size;
        var corner = new Vector2(padding.X + fromTopLeft.X, -padding.W - fromTopLeft.Y);
        child.AnchoredPosition = corner + size * (child.Pivot - Vector2.UnitY);
    }

    Vector2 Around => new(padding.X + padding.Z, padding.Y + padding.W);

    protected void Set<T>(ref T field, T value)
    {
        field = value;
        MarkStale();
    }

    internal void MarkStale()
    {
        if (!isArranging && IsAwake)
            World.Current.Service<Canvases>().Arrange(this);
    }

    protected override void OnEnable()
    {
        Rect.Layout = this;
        MarkStale();
    }

    protected override void OnDisable()
    {
        if (Rect.Layout == this)
            Rect.Layout = null;
    }
}
