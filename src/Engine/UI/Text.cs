using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Engine.UI.Painting;
using Engine.UI.Writing;

namespace Engine.UI;

/// <summary>
/// Words. Each letter comes from the first font of the system that has it, and is sharp at any size of the window.
/// </summary>
public sealed class Text : Graphic, IArranged
{
    const float LeastSize = 2 / 3f;
    const string KeyMark = "<key=";

    [Content] string value = "";
    [Content] string words = "";
    [Content] float size = 22;
    [Content] FontStyle style;
    [Content] Align align, stand = Align.Middle;
    [Content] bool wraps = true, readsMarks = true;
    [Content] Overflow overflow;
    [Content] Fit fit;
    [Content] float lineSpacing = 1, tracking;
    [Content] float outline;
    [Content] Vector2 shadow;
    [Content] float shadowSoftness;
    [Content] Color outlineColor = new(0, 0, 0, 0.7f), shadowColor = new(0, 0, 0, 0.45f);
    [Content] Color? colorBelow;

    readonly TextLayout layout = new();
    Vector2 brokenFor;
    float shrunk = 1;
    bool isShaped, isBroken;

    /// <summary>Finds the words behind a number that content gives to <see cref="Words"/>; the game sets it.</summary>
    public static Func<uint, string?>? FindWords { get; set; }

    /// <summary>Puts in what the player's keys are called where a text says &lt;key=…&gt;; the game sets it.</summary>
    public static Func<string, string>? NameKeys { get; set; }

    /// <summary>
    /// What is shown. Marks in it are read, so a name that a player chose goes through <see cref="Escape"/> first.
    /// </summary>
    public string Value
    {
        get => value;
        set
        {
            words = ""; // what code says stays, whatever language comes next
            Reshape(ref this.value, value ?? "");
        }
    }

    /// <summary>For content: the words, or the number of a text of the game.</summary>
    public string Words
    {
        get => words;
        set
        {
            words = value;
            Reshape(ref this.value, value);
            Translate();
        }
    }

    /// <summary>The height of an em, in units of the canvas.</summary>
    public float Size { get => size; set => Reshape(ref size, value); }

    public FontStyle Style { get => style; set => Reshape(ref style, value); }

    public Align Align { get => align; set => Set(ref align, value); }

    /// <summary>Where the lines stand from top to bottom.</summary>
    public Align Stand { get => stand; set => Set(ref stand, value); }

    /// <summary>Whether lines end where the rectangle does.</summary>
    public bool Wraps { get => wraps; set => Reshape(ref wraps, value); }

    /// <summary>
    /// Whether &lt;color&gt; and &lt;size&gt; are marks or stand there as they are. Off for what players write.
    /// </summary>
    public bool ReadsMarks { get => readsMarks; set => Reshape(ref readsMarks, value); }

    public Overflow Overflow { get => overflow; set => Reshape(ref overflow, value); }

    /// <summary>Gives the rectangle the size of the text.</summary>
    public Fit Fit { get => fit; set => Reshape(ref fit, value); }

    /// <summary>How far lines stand apart; 1 is usual.</summary>
    public float LineSpacing { get => lineSpacing; set => Reshape(ref lineSpacing, value); }

    /// <summary>Further room between letters.</summary>
    public float Tracking { get => tracking; set => Reshape(ref tracking, value); }

    /// <summary>How thick the line round each letter is; 0 for none.</summary>
    public float Outline { get => outline; set => Set(ref outline, value); }

    public Color OutlineColor { get => outlineColor; set => Set(ref outlineColor, value); }

    /// <summary>Where the shade of the letters falls; 0 0 for none.</summary>
    public Vector2 Shadow { get => shadow; set => Set(ref shadow, value); }

    public float ShadowSoftness { get => shadowSoftness; set => Set(ref shadowSoftness, value); }

    public Color ShadowColor { get => shadowColor; set => Set(ref shadowColor, value); }

    /// <summary>What the colour turns into towards the foot of the letters.</summary>
    public Color? ColorBelow { get => colorBelow; set => Set(ref colorBelow, value); }

    /// <summary>How wide it would be on one line.</summary>
    public float PreferredWidth
    {
        get
        {
            Shape();
            return MathF.Ceiling(layout.FullWidth);
        }
    }

    /// <summary>How high it is, broken for the width that its rectangle has.</summary>
    public float PreferredHeight
    {
        get
        {
            Shape();
            layout.Break(wraps ? Rect.Size.X : float.MaxValue, lineSpacing);
            isBroken = false;
            return MathF.Ceiling(layout.Size.Y);
        }
    }

    /// <summary>
    /// Whether the words need more room than their rectangle has. One without a width is only a place to stand at.
    /// </summary>
    public bool StandsOut
    {
        get
        {
            Settle();
            return overflow == Overflow.Show && Rect.Size.X > 0 && IsTooLarge(Rect.Size + new Vector2(size / 2));
        }
    }

    /// <summary>Makes words of somebody else safe to stand in a text whose marks are read.</summary>
    public static string Escape(string text) => Marks.Escape(text);

    /// <summary>Looks up the words of content again everywhere, after a change of the language.</summary>
    public static void TranslateAll()
    {
        foreach (var root in World.Current.Roots)
            foreach (var text in root.GetAllBelow<Text>(inactive: true))
                text.Translate();
    }

    /// <summary>Shows the keys that are named anywhere as they are called now.</summary>
    public static void RenameKeys()
    {
        foreach (var root in World.Current.Roots)
            foreach (var text in root.GetAllBelow<Text>(inactive: true))
                if (text.value.Contains(KeyMark))
                    text.Reshape();
    }

    void Translate()
    {
        if (words == "")
            return;
        var found = uint.TryParse(words, out var number) ? FindWords?.Invoke(number) : null;
        Reshape(ref value, found is { Length: > 0 } ? found : words);
    }

    /// <summary>
    /// Where the pen stands before a character, in the coordinates of the object, and how high its line is.
    /// </summary>
    internal (Vector2 Foot, float Height) PlaceOf(int character)
    {
        Settle();
        var line = layout.Lines.FindLastIndex(l =>
            l.First == 0 || l.First < layout.Letters.Length && layout.Letters[l.First].At <= character);
        if (line < 0)
        {
            // Where the first line would be.
            var room = size * TextLayout.LineHeight;
            return (new(StartOf(0), TopOf() - room + stand.Before(room)), room);
        }
        var (first, end, width, top, height, _) = layout.Lines[line];
        var x = first < end ? 0 : width;
        foreach (ref readonly var letter in layout.Letters[first..end])
        {
            if (letter.At >= character || letter.Kind == LetterKind.End)
                break;
            x = letter.X + letter.Advance;
        }
        return (new(StartOf(width) + x * shrunk, TopOf() - (top + height) * shrunk), height * shrunk);
    }

    /// <summary>The character before which the pen is nearest to a place.</summary>
    internal int CharacterAt(Vector2 place)
    {
        Settle();
        var best = 0;
        var least = float.MaxValue;
        for (var at = 0; at <= value.Length; at++)
        {
            if (at > 0 && at < value.Length && char.IsLowSurrogate(value[at]))
                continue;
            var (foot, height) = PlaceOf(at);
            var outOfLine = Math.Max(0, Math.Abs(place.Y - foot.Y - height / 2) - height / 2);
            var away = Math.Abs(place.X - foot.X) + 100 * outOfLine;
            if (away < least)
            {
                best = at;
                least = away;
            }
        }
        return best;
    }

    bool IArranged.IsGone => !this;

    void IArranged.Arrange()
    {
        if (fit.HasFlag(Fit.Width))
            Rect.Size = Rect.Size with { X = PreferredWidth };
        if (fit.HasFlag(Fit.Height))
            Rect.Size = Rect.Size with { Y = PreferredHeight };
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Translate(); // the texts may have come after the template
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (fit != Fit.None)
            World.Current.Service<Canvases>().Arrange(this);
    }

    internal override void OnResizing()
    {
        if (wraps && fit.HasFlag(Fit.Height) && IsAwake)
            World.Current.Service<Canvases>().Arrange(this);
    }

    void Reshape<T>(ref T field, T next)
    {
        if (EqualityComparer<T>.Default.Equals(field, next))
            return;
        field = next;
        Reshape();
    }

    void Reshape()
    {
        isShaped = false;
        MarkChanged();
        if (fit != Fit.None && IsActive)
            World.Current.Service<Canvases>().Arrange(this);
    }

    void Shape()
    {
        if (isShaped)
            return;
        isShaped = true;
        isBroken = false;
        var namesKeys = readsMarks && NameKeys != null && value.Contains(KeyMark);
        layout.Shape(namesKeys ? NameKeys!(value) : value, size, style, readsMarks, tracking);
    }

    /// <summary>Breaks the lines for the size that the rectangle has now.</summary>
    void Settle()
    {
        Shape();
        var room = Rect.Size;
        if (isBroken && brokenFor == room)
            return;
        isBroken = true;
        brokenFor = room;
        shrunk = 1;
        Break(room);
        if (overflow == Overflow.Shrink)
            while ((IsTooLarge(room) || layout.SplitsWord) && shrunk > LeastSize)
            {
                shrunk = Math.Max(shrunk - 0.04f, LeastSize);
                Break(room);
            }
        if (overflow == Overflow.Show || !IsTooLarge(room))
            return;
        var most = layout.Lines.FindLastIndex(l => (l.Top + l.Height) * shrunk <= room.Y + 1) + 1;
        layout.Shorten(most, room.X / shrunk);
        isShaped = false; // a letter may have given way to the dots
    }

    void Break(Vector2 room) => layout.Break(wraps ? room.X / shrunk : float.MaxValue, lineSpacing);

    // A line that is a little higher than the rectangle is no harm: letters don't fill it.
    bool IsTooLarge(Vector2 room) =>
        layout.Size.X * shrunk > room.X + 0.5f || layout.Lines.Count > 1 && layout.Size.Y * shrunk > room.Y + 1;

    /// <summary>The upper edge of the first line.</summary>
    float TopOf()
    {
        var rest = Rect.Size.Y - layout.Size.Y * shrunk;
        return Rect.Corner.Y + Rect.Size.Y - stand.Before(rest);
    }

    /// <summary>The left end of a line of that width.</summary>
    float StartOf(float width)
    {
        var rest = Rect.Size.X - width * shrunk;
        return Rect.Corner.X + align.Before(rest);
    }

    // ---- Painting

    // A clock or a counter changes its length by a letter or two.
    internal override int RoomFor(int quads) => quads == 0 ? 0 : quads + 7 & ~7;

    protected override void Paint(Painter painter)
    {
        Settle();
        var pen = new Pen(painter);
        if (shadow != default || shadowSoftness > 0)
            PaintLetters(ref pen, shadow, shadowSoftness > 0 ? -shadowSoftness : outline, shadowColor);
        if (outline > 0)
            PaintLetters(ref pen, default, outline, outlineColor);
        PaintLetters(ref pen, default, 0, null);
    }

    void PaintLetters(ref Pen pen, Vector2 offset, float width, Color? all)
    {
        var top = TopOf();
        foreach (var line in layout.Lines)
        {
            var start = StartOf(line.Width) + offset.X;
            var foot = top - line.Baseline * shrunk + offset.Y;
            for (var i = line.First; i < line.End; i++)
            {
                ref var letter = ref layout.Letters[i];
                if (letter.Kind is LetterKind.End or LetterKind.Blank)
                    continue;
                var place = new Vector2(start + (letter.X + letter.OffsetX) * shrunk, foot + letter.OffsetY * shrunk);
                var marked = all ?? letter.Color;
                var color = marked is { } one ? Over(one) : Vector4.One;
                var below = marked == null && colorBelow is { } fading ? Over(fading) : color;
                pen.Paint(letter, letter.Size * shrunk, place, width, below, color);
            }
        }
    }

    /// <summary>
    /// What makes a colour take the place of the text's own: the painter multiplies everything with that one.
    /// </summary>
    Vector4 Over(Color color)
    {
        var own = Vector4.Max(Color.AsVector, new(0.002f));
        return (color.AsVector / own) with { W = color.A };
    }
}
