using System.Numerics;
using System.Text;
using Engine.Core;
using Engine.Graphics;
using Engine.Input;
using Engine.UI.Writing;

namespace Engine.UI;

/// <summary>A place to write. One at a time has the keyboard.</summary>
public partial class InputField : Selectable, IPointerClick, IPointerDrag
{
    const float BlinkSeconds = 0.95f;
    const char Dot = '•';

    [Content] string value = "";

    /// <summary>The text that shows what is written.</summary>
    public Text Label = null!;

    /// <summary>What is seen while nothing is written.</summary>
    public Graphic? Placeholder;

    /// <summary>What is seen while the field has the keyboard.</summary>
    public Graphic? Frame;

    /// <summary>
    /// Seen while it has the keyboard, if it takes Korean: a text in it shows the script that the keys write, and a
    /// click changes that.
    /// </summary>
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

    readonly TextEdit edit = new();
    Func<Rune, bool>? fits;
    float blink;

    public InputField() => PressedScale = 1;

    /// <summary>The field that has the keyboard.</summary>
    public static InputField? Focused { get; private set; }

    /// <summary>Whether the keys write Korean letters, in all fields that take them.</summary>
    public static bool WritesKorean { get; set; }

    public bool IsFocused => Focused == this;

    /// <summary>Whether the last writing ended with Enter, not by a click elsewhere or Escape.</summary>
    public bool WasEntered { get; private set; }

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

    void Finish(bool isEntered)
    {
        if (!IsFocused)
            return;
        Focused = null;
        WasEntered = isEntered;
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

    protected override void OnCreate()
    {
        base.OnCreate();
        Label.Wraps = HasLines;
        labelStart = Label.Rect.AnchoredPosition;
        selection = [.. Enumerable.Range(0, 3).Select(_ => Make("Selection", SelectionColor))];
        underline = Make("Underline", CaretColor);
        caretLine = Make("Caret", CaretColor);
        if (Script)
            Script.Click.Add(ChangeScript);
        Show();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Finish();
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
        {
            ChangeScript();
        }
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
        MoveTo(edit.Caret, selects: true); // a syllable that was open is settled, and what is selected stays so
    }

    void React()
    {
        var shift = Keys.IsDown(Key.Shift);
        var control = Keys.IsDown(Key.Control) || Keys.IsDown(Key.Command);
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
        if (Keys.WentDown(Key.Enter))
        {
            if (HasLines)
            {
                Insert("\n");
            }
            else
            {
                Finish(isEntered: true);
                Keys.Take(Key.Enter); // no button is pressed by it
            }
        }
        if (Keys.WentDown(Key.Escape))
        {
            Keys.Take(Key.Escape); // what the field stands in stays open
            Finish();
        }
    }

    /// <summary>-1 or 1 if one of the two keys was struck; 0 if none was.</summary>
    static int WayOf(Key back, Key forward)
    {
        if (Keys.Repeats(back))
            return -1;
        return Keys.Repeats(forward) ? 1 : 0;
    }

    /// <summary>
    /// Does what a letter stands for that is struck with Control. That goes by the letters on the
    /// keys, not by their places.
    /// </summary>
    void Command()
    {
        for (var key = Key.A; key <= Key.Z; key++)
            if (Keys.Repeats(key))
                Command(Keys.NameOf(key));
        if (Keys.Repeats(Key.Period)) // a Dvorak keyboard has its V there
            Command(Keys.NameOf(Key.Period));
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

    /// <summary>The place above the caret (1) or below it (-1); in a single line, its beginning or its end.</summary>
    int NextLine(int way)
    {
        if (!HasLines)
            return way > 0 ? 0 : value.Length;
        var (foot, height) = Label.PlaceOf(edit.Caret);
        return Label.CharacterAt(foot + new Vector2(0, height * (0.5f + way)));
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
}
