using System.Numerics;
using Engine.Core;
using Engine.Graphics;

namespace Engine.UI;

/// <summary>
/// What is seen of the writing: the text, as far as it fits, with caret and selection, and the sign of the script.
/// </summary>
public partial class InputField : IPointerWheel
{
    const float Line = 2;

    Image? caretLine, underline;
    Image[] selection = [];
    Vector2 labelStart;

    /// <summary>Shows the lines above or below. The caret stays where it is.</summary>
    public void OnPointerWheel(PointerEvent e)
    {
        if (HasLines)
            MoveLabel(Label.Rect.AnchoredPosition - labelStart - new Vector2(0, e.Wheel.Y * Label.PlaceOf(0).Height));
        else
            Transform.Parent?.GameObject.GetAbove<IPointerWheel>()?.OnPointerWheel(e);
    }

    Image Make(string name, Color color)
    {
        var made = new GameObject(name, Label.Transform).Add<Image>();
        made.Color = color;
        made.CatchesPointer = false;
        made.Rect.Pivot = default;
        return made;
    }

    /// <summary>Brings all that is seen of the field in line with what is written.</summary>
    void Show()
    {
        if (Label == null)
            return;
        blink = 0;
        Label.ReadsMarks = false;
        Label.Value = Kind == InputKind.Password ? new(Dot, value.Length) : value;
        if (Placeholder)
            Placeholder.Alpha = value.Length == 0 ? 1 : 0;
        if (Frame)
            Frame.FadeTo(IsFocused ? 1 : 0, 0.12f);
        if (Script)
        {
            Script.GameObject.SetActive(IsFocused && TakesKorean);
            if (Script.GetBelow<Text>() is { } sign)
                sign.Value = WritesKorean ? "한" : "A";
        }
        if (!caretLine || !underline)
            return;
        caretLine.Alpha = IsFocused ? 1 : 0;
        underline.Alpha = IsFocused && edit.IsComposing ? 1 : 0;
        foreach (var part in selection)
            part.Alpha = 0;
        if (IsFocused)
            ShowCaret(caretLine, underline);
        else
            MoveLabel(Label.Rect.AnchoredPosition - labelStart);
    }

    void ShowCaret(Image caret, Image underline)
    {
        var (foot, height) = Label.PlaceOf(edit.Caret);
        Cover(caret, foot, foot + new Vector2(Line, height));
        if (edit.IsComposing)
            Cover(underline, Label.PlaceOf(edit.Caret - 1).Foot, foot + new Vector2(0, Line));
        if (edit.HasSelection)
        {
            var first = Math.Min(edit.Caret, edit.Anchor);
            var last = Math.Max(edit.Caret, edit.Anchor);
            ShowSelection(Label.PlaceOf(first), Label.PlaceOf(last));
        }
        KeepInSight(foot, height);
    }

    /// <summary>Marks the rest of the first line, all between, and the beginning of the last one.</summary>
    void ShowSelection((Vector2 Foot, float Height) first, (Vector2 Foot, float Height) last)
    {
        foreach (var part in selection)
            part.Alpha = 1;
        var isOneLine = first.Foot.Y == last.Foot.Y;
        var left = Label.Rect.Corner.X;
        var right = Label.Rect.Corner.X + Label.Rect.Size.X;
        var top = last.Foot.Y + last.Height;
        Cover(selection[0], first.Foot, new(isOneLine ? last.Foot.X : right, first.Foot.Y + first.Height));
        Cover(selection[1], new(left, top), new(right, isOneLine ? top : first.Foot.Y));
        Cover(selection[2], new(left, last.Foot.Y), new(isOneLine ? left : last.Foot.X, top));
    }

    /// <summary>Lays an image over a part of the label, given by two corners in the label's coordinates.</summary>
    void Cover(Image image, Vector2 low, Vector2 high)
    {
        image.Rect.AnchoredPosition = low - Label.Rect.Corner - Label.Rect.Size / 2;
        image.Rect.SizeDelta = high - low;
    }

    /// <summary>Moves a text that is larger than the field so that the caret can be seen.</summary>
    void KeepInSight(Vector2 foot, float height)
    {
        var low = Label.Rect.Corner;
        var high = Label.Rect.Corner + Label.Rect.Size;
        var shift = Label.Rect.AnchoredPosition - labelStart;
        if (HasLines)
            shift.Y = Math.Max(Math.Min(shift.Y, high.Y - foot.Y - height), low.Y - foot.Y);
        else
            shift.X = Math.Min(Math.Max(shift.X, low.X - foot.X), high.X - foot.X);
        MoveLabel(shift);
    }

    /// <summary>Moves the text away from its first place, as far as there is text to see.</summary>
    void MoveLabel(Vector2 shift)
    {
        var end = Label.PlaceOf(value.Length).Foot;
        var low = Label.Rect.Corner;
        var high = Label.Rect.Corner + Label.Rect.Size;
        Label.Rect.AnchoredPosition = labelStart + (HasLines
            ? new(0, Math.Clamp(shift.Y, 0, Math.Max(low.Y - end.Y, 0)))
            : new(Math.Clamp(shift.X, Math.Min(high.X - end.X, 0), 0), 0));
    }
}
