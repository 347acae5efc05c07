using System.Globalization;
using System.Numerics;
using System.Text;
using Engine.Graphics;
using Buffer = HarfBuzzSharp.Buffer;

namespace Engine.UI.Writing;

/// <summary>
/// A text as glyphs, broken into lines. Measured without regard to pixels, so that every window breaks it alike.
/// </summary>
sealed class TextLayout
{
    /// <summary>From one line to the next, in ems.</summary>
    public const float LineHeight = 1.25f;

    /// <summary>How high capital letters are; they stand in the middle of a line.</summary>
    const float CapHeight = 0.71f;

    public readonly record struct Line(int First, int End, float Width, float Top, float Height, float Baseline);

    static readonly Buffer buffer = new();
    static readonly Stack<Color> colors = [];
    static readonly Stack<float> sizes = [];
    static readonly StringBuilder plain = new();
    static char[] characters = new char[256];

    Letter[] letters = [];
    int count;
    readonly List<Line> lines = [];

    public Span<Letter> Letters => letters.AsSpan(0, count);
    public List<Line> Lines => lines;

    /// <summary>Width and height of all lines, after breaking.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>Whether a word had to be broken that is longer than a line.</summary>
    public bool SplitsWord { get; private set; }

    /// <summary>The longest line if only its own ends break it.</summary>
    public float FullWidth { get; private set; }

    /// <summary>Finds the glyphs. All sizes in marks count in the same units as <paramref name="size"/>.</summary>
    public void Shape(string text, float size, FontStyle style, bool readsMarks, float tracking)
    {
        count = 0;
        FullWidth = 0;
        colors.Clear();
        sizes.Clear();
        if (characters.Length < text.Length)
            characters = new char[text.Length * 2];
        text.CopyTo(characters);
        var all = characters.AsSpan(0, text.Length);
        var start = 0;
        while (start < all.Length)
        {
            if (readsMarks && all[start] == '<' && Marks.Read(all[start..], colors, sizes) is > 0 and var length)
            {
                start += length;
                continue;
            }
            var end = start + 1;
            while (end < all.Length && !(readsMarks && all[end] == '<'))
                end++;
            var marked = sizes.TryPeek(out var own) ? own : size;
            Color? color = colors.TryPeek(out var named) ? named : null;
            ShapeRun(all, start, end, marked, color, style, tracking);
            start = end;
        }
        var width = 0f;
        foreach (ref var letter in Letters)
        {
            width = letter.Kind == LetterKind.End ? 0 : width + letter.Advance;
            FullWidth = Math.Max(FullWidth, width);
        }
    }

    /// <summary>Splits characters with the same size and colour into stretches that one font has.</summary>
    void ShapeRun(
        ReadOnlySpan<char> all, int start, int end, float size, Color? color, FontStyle style, float tracking)
    {
        Font? font = null;
        var first = start;
        for (var at = start; at < end;)
        {
            Rune.DecodeFromUtf16(all[at..end], out var rune, out var length);
            if (rune.Value == '\n')
            {
                ShapeWith(font, all, first, at, size, color, tracking);
                Add(new() { Font = font ?? Fonts.Find(new('x'), style), At = at, Size = size, Kind = LetterKind.End });
                at += length;
                first = at;
                font = null;
                continue;
            }
            // Blanks and accents stay with the letters before them.
            if (font == null || !(IsCompanion(rune) && font.Has(rune.Value)))
            {
                var next = Fonts.Find(rune, style);
                if (next != font)
                {
                    ShapeWith(font, all, first, at, size, color, tracking);
                    font = next;
                    first = at;
                }
            }
            at += length;
        }
        ShapeWith(font, all, first, end, size, color, tracking);
    }

    static bool IsCompanion(Rune rune) => rune.Value == ' ' || Rune.GetUnicodeCategory(rune)
        is UnicodeCategory.NonSpacingMark
        or UnicodeCategory.SpacingCombiningMark
        or UnicodeCategory.EnclosingMark
        or UnicodeCategory.Format;

    void ShapeWith(Font? font, ReadOnlySpan<char> all, int start, int end, float size, Color? color, float tracking)
    {
        if (font == null || start == end)
            return;
        buffer.ClearContents();
        buffer.AddUtf16(all, start, end - start);
        buffer.GuessSegmentProperties();
        buffer.Direction = HarfBuzzSharp.Direction.LeftToRight;
        font.Shaper.Shape(buffer);
        var scale = size / Font.Em;
        var infos = buffer.GetGlyphInfoSpan();
        var places = buffer.GetGlyphPositionSpan();
        var before = -1;
        for (var i = 0; i < infos.Length; i++)
        {
            var at = (int)infos[i].Cluster;
            Rune.DecodeFromUtf16(all[at..], out var rune, out _);
            Add(new()
            {
                Font = font,
                Glyph = (ushort)infos[i].Codepoint,
                At = at,
                Size = size,
                Advance = places[i].XAdvance * scale + (places[i].XAdvance > 0 ? tracking : 0),
                OffsetX = places[i].XOffset * scale,
                OffsetY = places[i].YOffset * scale,
                Color = color,
                Kind = at == before ? LetterKind.Joined : KindOf(rune),
            });
            before = at;
        }
    }

    static LetterKind KindOf(Rune rune) => rune.Value switch
    {
        ' ' or '\t' or 0x3000 or 0x200B => LetterKind.Blank,
        ',' or '.' or '!' or '?' or ')' or ']' or '}' or ':' or ';' or '%' or '…' => LetterKind.Closing,
        '、' or '。' or '，' or '．' or '！' or '？' or '：' or '；' or 'ー' or '々' => LetterKind.Closing,
        '）' or '」' or '』' or '】' or '》' or '〉' => LetterKind.Closing,
        '(' or '[' or '{' or '（' or '「' or '『' or '【' or '《' or '〈' => LetterKind.Opening,
        >= 0x2E80 and < 0x3130 or >= 0x31F0 and < 0xA4D0 => LetterKind.Free,
        >= 0xF900 and < 0xFB00 or >= 0xFF00 and < 0xFFA0 or >= 0x20000 and < 0x32000 => LetterKind.Free,
        _ => LetterKind.Plain,
    };

    void Add(in Letter letter)
    {
        if (count == letters.Length)
            Array.Resize(ref letters, Math.Max(16, count * 2));
        letters[count++] = letter;
    }

    // ---- Lines

    /// <summary>Breaks into lines no wider than <paramref name="width"/>, where that is possible.</summary>
    public void Break(float width, float spacing)
    {
        lines.Clear();
        Size = default;
        SplitsWord = false;
        var first = 0;
        while (first < count)
        {
            var end = EndOf(first, width, out var used);
            AddLine(first, end, used, spacing);
            first = end;
        }
        if (count > 0 && letters[count - 1].Kind == LetterKind.End)
            AddLine(count, count, 0, spacing);
    }

    /// <summary>
    /// Finds where a line ends, and how much of the width it uses: the first letter of the next line.
    /// </summary>
    int EndOf(int first, float width, out float used)
    {
        const float slack = 0.01f;
        var x = 0f;
        var good = -1; // the last place at which the line may end
        var goodUsed = 0f;
        used = 0;
        for (var i = first; i < count; i++)
        {
            ref var letter = ref letters[i];
            if (letter.Kind == LetterKind.End)
                return i + 1;
            if (i > first && MayBreakBefore(i))
            {
                good = i;
                goodUsed = used;
            }
            letter.X = x;
            x += letter.Advance;
            if (letter.Kind == LetterKind.Blank)
                continue;
            if (x > width + slack && i > first && letter.Kind != LetterKind.Joined)
            {
                if (good < 0)
                {
                    SplitsWord |= letter.Kind == LetterKind.Plain;
                    return i;
                }
                used = goodUsed;
                return good;
            }
            used = x;
        }
        return count;
    }

    bool MayBreakBefore(int i)
    {
        var before = letters[i - 1].Kind;
        var next = letters[i].Kind;
        if (next is LetterKind.Blank or LetterKind.Joined or LetterKind.Closing || before == LetterKind.Opening)
            return false;
        return before == LetterKind.Blank || next == LetterKind.Free || before == LetterKind.Free;
    }

    void AddLine(int first, int end, float width, float spacing)
    {
        var size = 0f;
        for (var i = first; i < end; i++)
            size = Math.Max(size, letters[i].Size);
        if (first == end)
            size = count > 0 ? letters[count - 1].Size : 0;
        var height = size * LineHeight;
        var top = lines.Count == 0 ? 0 : lines[^1].Top + lines[^1].Height * spacing;
        lines.Add(new(first, end, width, top, height, top + (height + size * CapHeight) / 2));
        Size = new(Math.Max(Size.X, width), top + height);
    }

    /// <summary>
    /// Leaves so many lines, and ends the last one with dots if something is missing or if it is too wide.
    /// </summary>
    public void Shorten(int most, float width)
    {
        if (lines.Count == 0)
            return;
        most = Math.Clamp(most, 1, lines.Count);
        var last = lines[most - 1];
        if (most == lines.Count && last.Width <= width + 0.01f)
            return;
        lines.RemoveRange(most, lines.Count - most);
        ref var model = ref letters[last.First];
        var font = Fonts.Find(new('…'), model.Font.Style);
        var dots = model with { Font = font, OffsetX = 0, OffsetY = 0, Kind = LetterKind.Closing };
        if (!font.Shaper.TryGetNominalGlyph('…', out var glyph))
            return;
        dots.Glyph = (ushort)glyph;
        dots.Advance = font.Shaper.GetHorizontalGlyphAdvance(glyph) * dots.Size / Font.Em;
        var end = last.End;
        while (end > last.First + 1 && !MayStandBefore(dots, letters[end - 1], width))
            end--;
        dots.X = letters[end - 1].X + letters[end - 1].Advance;
        dots.At = letters[end - 1].At;
        // Nobody sees the letters behind, so one of them can go.
        if (end == count)
            Add(dots);
        else
            letters[end] = dots;
        lines[most - 1] = last with { End = end + 1, Width = dots.X + dots.Advance };
        Size = new(lines.Max(l => l.Width), last.Top + last.Height);
    }

    /// <summary>Whether dots can follow a letter on a line of that width, and not just a blank.</summary>
    static bool MayStandBefore(in Letter dots, in Letter letter, float width) =>
        letter.Kind is not (LetterKind.Blank or LetterKind.End or LetterKind.Joined)
            && letter.X + letter.Advance + dots.Advance <= width;
}
