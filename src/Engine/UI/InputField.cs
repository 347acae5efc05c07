using System.Numerics;
using System.Text;
using Engine.Core;
using Engine.Graphics;
using Engine.Input;

namespace Engine.UI;

/// <summary>A place to write. One at a time has the keyboard.</summary>
public class InputField : Selectable, IPointerClick, IPointerDrag
{
    const float BlinkSeconds = 0.95f;
    const char Dot = '•';

    [Content] string value = "";

    /// <summary>Shows what is written.</summary>
    public Text Label = null!;

    /// <summary>Seen while nothing is written.</summary>
    public Graphic? Placeholder;

    /// <summary>Seen while it has the keyboard.</summary>
    public Graphic? Frame;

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

    Image? caretLine, selection;
    int caret, anchor; // what lies between is selected
    float blink, labelStart;

    public InputField() => PressedScale = 1;

    /// <summary>The one that has the keyboard.</summary>
    public static InputField? Focused { get; private set; }

    public bool IsFocused => Focused == this;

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
        MoveTo(value.Length, false);
    }

    /// <summary>Gives the keyboard back.</summary>
    public void Finish()
    {
        if (!IsFocused)
            return;
        Focused = null;
        Show();
        Ended.Raise(value);
    }

    public void SelectAll()
    {
        anchor = 0;
        caret = value.Length;
        Show();
    }

    public void MoveToEnd() => MoveTo(value.Length, false);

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

    protected override void OnCreate()
    {
        base.OnCreate();
        Label.Wraps = HasLines;
        labelStart = Label.Rect.AnchoredPosition.X;
        selection = Make("Selection", SelectionColor);
        caretLine = Make("Caret", CaretColor);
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
        foreach (var finger in Fingers.All)
            if (finger.WentDown && !IsMine(World.Current.Service<Pointers>().FindInUI(finger.Position)))
            {
                Finish();
                return;
            }
        if (!Keys.Text.IsEmpty)
            Insert(Keys.Text);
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

    void React()
    {
        var (shift, control) = (Keys.IsDown(Key.Shift), Keys.IsDown(Key.Control) || Keys.IsDown(Key.Command));
        if (Keys.Repeats(Key.Left))
            MoveTo(!shift && caret != anchor ? Math.Min(caret, anchor) : Step(-1, control), shift);
        if (Keys.Repeats(Key.Right))
            MoveTo(!shift && caret != anchor ? Math.Max(caret, anchor) : Step(1, control), shift);
        if (Keys.Repeats(Key.Up) || Keys.Repeats(Key.Down))
            MoveTo(NextLine(Keys.Repeats(Key.Up) ? 1 : -1), shift);
        if (Keys.WentDown(Key.Home))
            MoveTo(0, shift);
        if (Keys.WentDown(Key.End))
            MoveTo(value.Length, shift);
        if (Keys.Repeats(Key.Backspace))
            Delete(Step(-1, control));
        if (Keys.Repeats(Key.Delete))
            Delete(Step(1, control));
        if (control)
            Command();
        if (Keys.WentDown(Key.Enter))
        {
            if (HasLines)
                Insert("\n");
            else
                Finish();
        }
        if (Keys.WentDown(Key.Escape))
            Finish();
    }

    void Command()
    {
        if (Keys.WentDown(Key.A))
            SelectAll();
        if ((Keys.WentDown(Key.C) || Keys.WentDown(Key.X)) && caret != anchor && Kind != InputKind.Password)
        {
            Clipboard.Text = value[Math.Min(caret, anchor)..Math.Max(caret, anchor)];
            if (Keys.WentDown(Key.X))
                Delete(caret);
        }
        if (Keys.Repeats(Key.V))
            Insert(Clipboard.Text);
    }

    /// <summary>The next place for the caret, a letter or a word away.</summary>
    int Step(int way, bool word)
    {
        var at = caret;
        do
        {
            at += way;
            if (at > 0 && at < value.Length && char.IsLowSurrogate(value[at]))
                at += way;
        }
        while (word && at > 0 && at < value.Length && !(char.IsWhiteSpace(value[at - 1]) && !char.IsWhiteSpace(value[at])));
        return Math.Clamp(at, 0, value.Length);
    }

    int NextLine(int way)
    {
        var (foot, height) = Label.PlaceOf(caret);
        return HasLines ? Label.CharacterAt(foot + new Vector2(0, height * (0.5f + way))) : way > 0 ? 0 : value.Length;
    }

    // ---- Changes

    /// <summary>Puts text in the place of what is selected.</summary>
    void Insert(ReadOnlySpan<char> text)
    {
        var (start, end) = (Math.Min(caret, anchor), Math.Max(caret, anchor));
        var made = new StringBuilder(value, 0, start, value.Length + text.Length);
        var room = Limit > 0 ? Limit - CountLetters(value.AsSpan(0, start)) - CountLetters(value.AsSpan(end)) : int.MaxValue;
        foreach (var letter in text.EnumerateRunes())
            if (Fits(letter) && room-- > 0)
                made.Append(letter);
        caret = anchor = made.Length;
        Write(made.Append(value, end, value.Length - end).ToString());
    }

    bool Fits(Rune letter) => letter.Value switch
    {
        '\n' => HasLines,
        < ' ' or 0x7F => false,
        _ => Kind != InputKind.Number || letter.Value is >= '0' and <= '9',
    };

    static int CountLetters(ReadOnlySpan<char> text)
    {
        var count = 0;
        foreach (var _ in text.EnumerateRunes())
            count++;
        return count;
    }

    /// <summary>Deletes what is selected, or else up to a place.</summary>
    void Delete(int to)
    {
        if (caret == anchor)
            anchor = to;
        Insert("");
    }

    void MoveTo(int place, bool selects)
    {
        caret = place;
        if (!selects)
            anchor = place;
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
        (caret, anchor) = (Math.Min(caret, next.Length), Math.Min(anchor, next.Length));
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
        if (!caretLine || !selection)
            return;
        caretLine.Alpha = IsFocused ? 1 : 0;
        selection.Alpha = IsFocused && caret != anchor ? 1 : 0;
        if (!IsFocused)
            return;
        var middle = Label.Rect.Corner + Label.Rect.Size / 2;
        var (foot, height) = Label.PlaceOf(caret);
        caretLine.Rect.AnchoredPosition = foot - middle;
        caretLine.Rect.SizeDelta = new(2, height);
        var other = Label.PlaceOf(anchor).Foot;
        selection.Rect.AnchoredPosition = new Vector2(Math.Min(foot.X, other.X), foot.Y) - middle;
        selection.Rect.SizeDelta = new(Math.Abs(foot.X - other.X), height);
        KeepInSight(foot.X);
    }

    /// <summary>Moves a line that is longer than the field so that the caret can be seen.</summary>
    void KeepInSight(float x)
    {
        if (HasLines)
            return;
        var rect = Label.Rect;
        var shift = rect.AnchoredPosition.X - labelStart;
        var (left, right) = (rect.Corner.X, rect.Corner.X + rect.Size.X);
        if (x + shift > right)
            shift = right - x;
        else if (x + shift < left)
            shift = left - x;
        rect.AnchoredPosition = rect.AnchoredPosition with { X = labelStart + Math.Min(shift, 0) };
    }
}
