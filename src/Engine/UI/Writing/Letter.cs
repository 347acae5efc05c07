using Engine.Graphics;

namespace Engine.UI.Writing;

/// <summary>A glyph of a text, in the order in which it is read.</summary>
struct Letter
{
    public Font Font;
    public ushort Glyph;

    /// <summary>The first character that it stands for.</summary>
    public int At;

    /// <summary>The height of an em. Everything below is in the same units.</summary>
    public float Size;

    public float Advance, OffsetX, OffsetY;

    /// <summary>How far it stands from the start of its line; known after breaking.</summary>
    public float X;

    /// <summary>The colour that a mark gives it; null for the colour of the whole.</summary>
    public Color? Color;

    public LetterKind Kind;
}

/// <summary>What a letter means for the end of a line.</summary>
enum LetterKind : byte
{
    Plain,
    /// <summary>A line may end here, and the blank then counts for nothing.</summary>
    Blank,
    /// <summary>A line has to end here.</summary>
    End,
    /// <summary>Written without blanks, so a line may end before or behind it.</summary>
    Free,
    /// <summary>Never stands at the start of a line: closing signs.</summary>
    Closing,
    /// <summary>Never stands at the end of a line: opening signs.</summary>
    Opening,
    /// <summary>Belongs to the letter before it.</summary>
    Joined,
}
