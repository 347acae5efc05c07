using HarfBuzzSharp;
using SkiaSharp;

namespace Engine.UI.Writing;

/// <summary>One font of the system in one style, for measuring and for drawing.</summary>
sealed class Font
{
    /// <summary>Units of the shaper for each em.</summary>
    public const int Em = 1 << 12;

    static int last;

    // The shaper goes on reading them, and doesn't hold them.
    readonly List<Blob> tables = [];

    public Font(SKTypeface face, FontStyle style)
    {
        Face = face;
        Style = style;
        // What the system lacks is made of what it has.
        IsThickened = style.HasFlag(FontStyle.Bold) && face.FontWeight < (int)SKFontStyleWeight.SemiBold;
        IsSlanted = style.HasFlag(FontStyle.Italic) && face.FontSlant == SKFontStyleSlant.Upright;
        Shaper = new(new Face((_, tag) => ReadTable(tag)));
        Shaper.SetScale(Em, Em);
        Shaper.SetFunctionsOpenType();
    }

    public int Id { get; } = last++;
    public SKTypeface Face { get; }
    public FontStyle Style { get; }
    public HarfBuzzSharp.Font Shaper { get; }
    public bool IsThickened { get; }
    public bool IsSlanted { get; }

    public bool Has(int letter) => Shaper.TryGetNominalGlyph(letter, out _);

    unsafe Blob ReadTable(Tag tag)
    {
        if (!Face.TryGetTableData(tag, out var table))
            return Blob.Empty;
        fixed (byte* data = table)
        {
            var copy = new Blob((nint)data, table.Length, MemoryMode.Duplicate);
            tables.Add(copy);
            return copy;
        }
    }
}
