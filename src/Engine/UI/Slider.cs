using Engine.Core;

namespace Engine.UI;

/// <summary>A number between two ends: to be drawn by a player, or only shown, as in a bar of progress.</summary>
public sealed class Slider : Selectable, IPointerDrag
{
    [Content] float value, min, max = 1;
    [Content] bool wholeNumbers;

    public Slider() => PressedScale = 1;

    /// <summary>
    /// Covers the part up to the value: an image uncovers it, if it is one that is filled; any other is made as long.
    /// </summary>
    public RectTransform? Fill;

    /// <summary>The knob, which stands at the value.</summary>
    public RectTransform? Handle;

    /// <summary>Raised whenever the value becomes another, by a player or by code.</summary>
    public readonly Signal<float> Changed = new();

    public float Value { get => value; set => Set(value); }

    public float Min
    {
        get => min;
        set
        {
            min = value;
            Set(this.value);
        }
    }

    public float Max
    {
        get => max;
        set
        {
            max = value;
            Set(this.value);
        }
    }

    public bool WholeNumbers
    {
        get => wholeNumbers;
        set
        {
            wholeNumbers = value;
            Set(this.value);
        }
    }

    /// <summary>The value as a part of the way from one end to the other.</summary>
    public float Part
    {
        get => max > min ? Math.Clamp((value - min) / (max - min), 0, 1) : 0;
        set => Value = min + (max - min) * value;
    }

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        Follow(e);
    }

    public void OnDragBegin(PointerEvent e) { }

    public void OnDrag(PointerEvent e) => Follow(e);

    public void OnDragEnd(PointerEvent e) { }

    protected override void OnCreate()
    {
        base.OnCreate();
        Set(value);
    }

    void Follow(PointerEvent e)
    {
        if (!IsUsable)
            return;
        var rect = (RectTransform)Transform;
        Part = (e.PlaceIn(rect).X - rect.Corner.X) / rect.Size.X;
    }

    void Set(float next)
    {
        if (!Transform.Root.IsInScene)
        {
            value = next; // content gives the ends in any order
            return;
        }
        next = Math.Clamp(wholeNumbers ? MathF.Round(next) : next, min, Math.Max(min, max));
        var isOther = next != value;
        value = next;
        Show();
        if (isOther)
            Changed.Raise(value);
    }

    void Show()
    {
        var part = Part;
        if (Fill && Fill.Get<Image>() is { Fill: not UI.Fill.None } image)
            image.FillAmount = part;
        else if (Fill)
            Fill.AnchorMax = Fill.AnchorMax with { X = part };
        if (Handle)
        {
            Handle.AnchorMin = Handle.AnchorMin with { X = part };
            Handle.AnchorMax = Handle.AnchorMax with { X = part };
        }
    }
}
