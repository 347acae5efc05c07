using System.Numerics;
using System.Text;
using Engine.Core;
using Engine.Graphics;
using Engine.Input;
using Engine.UI.Writing;

namespace Engine.UI;

/// <summary>A place to write. One at a time has the keyboard.</summary>
public class InputField : Selectable, IPointerClick, IPointerDrag, IPointerWheel
{
    const float BlinkSeconds = 0.95f, Line = 2;
    const char Dot = '•';

    [Content] string value = "";

    /// <summary>Shows what is written.</summary>
    public Text Label = null!;

    /// <summary>Seen while nothing is written.</summary>
    public Graphic? Placeholder;

    /// <summary>Seen while it has the keyboard.</summary>
    public Graphic? Frame;

    /// <summary>Seen while it has the keyboard, if it takes Korean: a text in it shows the script that the keys write, and a click changes that.</summary>
    public Button? Script;

    public InputKind Kind;

    /// <summary>Whether Enter begins a new line instead of ending the input.</summary>
    public bool HasLines;

    /// <summary>How many letters there can be; 0 for any number.</summary>
    public int Limit;

    public Color CaretColor = new(0.95f, 0.76f, 0.31f);
    public Color SelectionColor = new(0.38f, 0.71f, 0.96f, 0.35f);

    /// <summary>Raised on every change, by a player or by code.</summary>
    public readonly Signal<string> Changed = new();

    /// <summary>Raised when the player is done, one way or another.</summary>
    public readonly Signal<string> Ended = new();

    Image? caretLine, underline;
    Image[] selection = [];
    readonly TextEdit edit = new();
    Func<Rune, bool>? fits;
    Vector2 labelStart;
    float blink;

    public InputField() => PressedScale = 1;

    /// <summary>The one that has the keyboard.</summary>
    public static InputField? Focused { get; private set; }

    /// <summary>The keys write Korean letters, in all fields that take them.</summary>
    public static bool WritesKorean { get; set; }

    public bool IsFocused => Focused == this;

    bool TakesKorean => Kind == InputKind.Any;

    public string Value
    {
        get => value;
        set => Write(value ?? "");
    }

    /// <summary>Takes the keyboard.</summary>
    public void Focus()
    {
        if (IsFocused || !IsActive || !IsUsable)
            return;
        if (Focused is { } other)
            other.Finish();
        Focused = this;
        edit.Replace(value);
        MoveToEnd();
    }

    /// <summary>Gives the keyboard back.</summary>
    public void Finish() => Finish(isEntered: false);

    /// <summary>The last writing ended with Enter, not by a click elsewhere or Escape.</summary>
    public bool WasEntered { get; private set; }

    void Finish(bool isEntered)
    {
        if (!IsFocused)
            return;
        (Focused, WasEntered) = (null, isEntered);
        Show();
        Ended.Raise(value);
    }

    public void SelectAll()
    {
        edit.SelectAll();
        Show();
    }

    public void MoveToEnd() => MoveTo(value.Length);

    public void OnPointerClick(PointerEvent e) => Focus();

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        if (IsFocused)
            MoveTo(Label.CharacterAt(e.PlaceIn(Label.Rect)), Keys.IsDown(Key.Shift));
    }

    public void OnDragBegin(PointerEvent e) => Focus();

    public void OnDrag(PointerEvent e) => MoveTo(Label.CharacterAt(e.PlaceIn(Label.Rect)), true);

    public void OnDragEnd(PointerEvent e) { }

    /// <summary>Shows the lines above or below. The caret stays where it is.</summary>
    public void OnPointerWheel(PointerEvent e)
    {
        if (HasLines)
            MoveLabel(Label.Rect.AnchoredPosition - labelStart - new Vector2(0, e.Wheel.Y * Label.PlaceOf(0).Height));
        else
            Transform.Parent?.GameObject.GetAbove<IPointerWheel>()?.OnPointerWheel(e);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Label.Wraps = HasLines;
        labelStart = Label.Rect.AnchoredPosition;
        selection = [Make("Selection", SelectionColor), Make("Selection", SelectionColor), Make("Selection", SelectionColor)];
        underline = Make("Underline", CaretColor);
        caretLine = Make("Caret", CaretColor);
        Script?.Click.Add(ChangeScript);
        Show();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Finish();
    }

    Image Make(string name, Color color)
    {
        var made = new GameObject(name, Label.Transform).Add<Image>();
        (made.Color, made.CatchesPointer) = (color, false);
        (made.Rect.AnchorMin, made.Rect.AnchorMax, made.Rect.Pivot) = (new(0.5f), new(0.5f), default);
        return made;
    }

    // ---- Keys

    protected override void OnFrame()
    {
        if (!IsFocused)
            return;
        foreach (var stroke in Keys.Strokes)
            Take(stroke);
        foreach (var finger in Fingers.All)
            if (finger.WentDown && !IsMine(World.Current.Service<Pointers>().FindInUI(finger.Position)))
            {
                Finish();
                return;
            }
        React();
        blink += Time.UnscaledDelta;
        if (caretLine)
            caretLine.Alpha = IsFocused && blink % BlinkSeconds < BlinkSeconds / 2 ? 1 : 0;
    }

    bool IsMine(GameObject? hit)
    {
        for (var at = hit ? hit.Transform : null; at is not null; at = at.Parent)
            if (at == Transform)
                return true;
        return false;
    }

    void Take(Stroke stroke)
    {
        if (stroke.ChangesScript && TakesKorean)
            ChangeScript();
        else if (stroke.Korean != 0 && TakesKorean && WritesKorean)
        {
            edit.Compose(stroke.Korean, Most);
            Write(edit.Text);
        }
        else if (stroke.Letter != 0)
        {
            Span<char> letter = stackalloc char[2];
            Insert(letter[..new Rune(stroke.Letter).EncodeToUtf16(letter)]);
        }
    }

    void ChangeScript()
    {
        WritesKorean = !WritesKorean;
        MoveTo(edit.Caret); // a syllable that was open is settled
    }

    void React()
    {
        var (shift, control) = (Keys.IsDown(Key.Shift), Keys.IsDown(Key.Control) || Keys.IsDown(Key.Command));
        if (control)
            Command();
        if (WayOf(Key.Left, Key.Right) is not 0 and var step)
        {
            edit.Step(step, control, shift);
            Show();
        }
        if (WayOf(Key.Backspace, Key.Delete) is not 0 and var side)
        {
            edit.Delete(side, control);
            Write(edit.Text);
        }
        if (Keys.Repeats(Key.Up) || Keys.Repeats(Key.Down))
            MoveTo(NextLine(Keys.Repeats(Key.Up) ? 1 : -1), shift);
        if (Keys.WentDown(Key.Home))
            MoveTo(0, shift);
        if (Keys.WentDown(Key.End))
            MoveTo(value.Length, shift);
        if (Keys.WentDown(Key.Enter) && HasLines)
            Insert("\n");
        else if (Keys.WentDown(Key.Enter))
        {
            Finish(isEntered: true);
            Keys.Take(Key.Enter); // no button is pressed by it
        }
        if (Keys.WentDown(Key.Escape))
        {
            Keys.Take(Key.Escape); // what the field stands in stays open
            Finish();
        }
    }

    static int WayOf(Key back, Key forward) => Keys.Repeats(back) ? -1 : Keys.Repeats(forward) ? 1 : 0;

    /// <summary>Goes by the letters on the keys, not by their places.</summary>
    void Command()
    {
        for (var key = Key.A; key <= Key.Z; key++)
            if (Keys.Repeats(key))
                Command(Keys.NameOf(key));
    }

    void Command(string letter)
    {
        if (letter == "A")
            SelectAll();
        if (letter is "C" or "X" && edit.HasSelection && Kind != InputKind.Password)
        {
            Clipboard.Text = edit.Selected;
            if (letter == "X")
                Insert("");
        }
        if (letter == "V")
            Insert(Clipboard.Text);
    }

    int NextLine(int way)
    {
        var (foot, height) = Label.PlaceOf(edit.Caret);
        return HasLines ? Label.CharacterAt(foot + new Vector2(0, height * (0.5f + way))) : way > 0 ? 0 : value.Length;
    }

    // ---- Changes

    int Most => Limit > 0 ? Limit : int.MaxValue;

    void Insert(ReadOnlySpan<char> letters)
    {
        edit.Insert(letters, fits ??= Fits, Most);
        Write(edit.Text);
    }

    bool Fits(Rune letter) => letter.Value switch
    {
        '\n' => HasLines,
        < ' ' or 0x7F => false,
        _ => Kind != InputKind.Number || letter.Value is >= '0' and <= '9',
    };

    void MoveTo(int place, bool selects = false)
    {
        edit.MoveTo(place, selects);
        Show();
    }

    void Write(string next)
    {
        if (value == next)
        {
            Show();
            return;
        }
        value = next;
        edit.Replace(next);
        Show();
        Changed.Raise(next);
    }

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
            ShowSelection(Label.PlaceOf(Math.Min(edit.Caret, edit.Anchor)), Label.PlaceOf(Math.Max(edit.Caret, edit.Anchor)));
        KeepInSight(foot, height);
    }

    /// <summary>The rest of its first line, all between, and the beginning of its last one.</summary>
    void ShowSelection((Vector2 Foot, float Height) first, (Vector2 Foot, float Height) last)
    {
        foreach (var part in selection)
            part.Alpha = 1;
        var isOneLine = first.Foot.Y == last.Foot.Y;
        var (left, right) = (Label.Rect.Corner.X, Label.Rect.Corner.X + Label.Rect.Size.X);
        var top = last.Foot.Y + last.Height;
        Cover(selection[0], first.Foot, new(isOneLine ? last.Foot.X : right, first.Foot.Y + first.Height));
        Cover(selection[1], new(left, top), new(right, isOneLine ? top : first.Foot.Y));
        Cover(selection[2], new(left, last.Foot.Y), new(isOneLine ? left : last.Foot.X, top));
    }

    /// <summary>Both corners in the coordinates of the label.</summary>
    void Cover(Image image, Vector2 low, Vector2 high)
    {
        image.Rect.AnchoredPosition = low - Label.Rect.Corner - Label.Rect.Size / 2;
        image.Rect.SizeDelta = high - low;
    }

    /// <summary>Moves a text that is larger than the field so that the caret can be seen.</summary>
    void KeepInSight(Vector2 foot, float height)
    {
        var (low, high) = (Label.Rect.Corner, Label.Rect.Corner + Label.Rect.Size);
        var shift = Label.Rect.AnchoredPosition - labelStart;
        if (HasLines)
            shift.Y = Math.Max(Math.Min(shift.Y, high.Y - foot.Y - height), low.Y - foot.Y);
        else
            shift.X = Math.Min(Math.Max(shift.X, low.X - foot.X), high.X - foot.X);
        MoveLabel(shift);
    }

    /// <summary>As far as there is text to see.</summary>
    void MoveLabel(Vector2 shift)
    {
        var end = Label.PlaceOf(value.Length).Foot;
        var (low, high) = (Label.Rect.Corner, Label.Rect.Corner + Label.Rect.Size);
        Label.Rect.AnchoredPosition = labelStart + (HasLines
            ? new(0, Math.Clamp(shift.Y, 0, Math.Max(low.Y - end.Y, 0)))
            : new(Math.Clamp(shift.X, Math.Min(high.X - end.X, 0), 0), 0));
    }
}
