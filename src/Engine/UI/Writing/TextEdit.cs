using System.Text;

namespace Engine.UI.Writing;

/// <summary>A text that is being written: where the caret stands, what is selected, and what may come in.</summary>
sealed class TextEdit
{
    public string Text { get; private set; } = "";

    public int Caret { get; private set; }

    /// <summary>Where the selection began; with the caret, it encloses what is selected.</summary>
    public int Anchor { get; private set; }

    public bool HasSelection => Caret != Anchor;

    public string Selected => Text[First..Last];

    int First => Math.Min(Caret, Anchor);
    int Last => Math.Max(Caret, Anchor);

    /// <summary>Takes another text, from whoever it comes.</summary>
    public void Replace(string text)
    {
        Text = text;
        (Caret, Anchor) = (Math.Min(Caret, text.Length), Math.Min(Anchor, text.Length));
    }

    public void MoveTo(int place, bool selects = false)
    {
        Caret = place;
        if (!selects)
            Anchor = place;
    }

    public void SelectAll() => (Anchor, Caret) = (0, Text.Length);

    /// <summary>Goes a letter or a word to one side; from a selection, to its end on that side.</summary>
    public void Step(int way, bool byWord, bool selects) =>
        MoveTo(HasSelection && !selects ? way < 0 ? First : Last : Next(way, byWord), selects);

    /// <summary>Deletes what is selected, or else a letter or a word to one side.</summary>
    public void Delete(int way, bool byWord)
    {
        if (!HasSelection)
            Anchor = Next(way, byWord);
        Insert("", static _ => true, int.MaxValue);
    }

    /// <summary>Puts letters in the place of what is selected: those that fit, as long as there are no more than allowed.</summary>
    public void Insert(ReadOnlySpan<char> letters, Func<Rune, bool> fits, int most)
    {
        var made = new StringBuilder(Text, 0, First, Text.Length + letters.Length);
        var room = most - CountLetters(Text.AsSpan(0, First)) - CountLetters(Text.AsSpan(Last));
        foreach (var letter in letters.EnumerateRunes())
            if (fits(letter) && room-- > 0)
                made.Append(letter);
        var caret = made.Length;
        Text = made.Append(Text, Last, Text.Length - Last).ToString();
        MoveTo(caret);
    }

    int Next(int way, bool byWord)
    {
        var at = Caret;
        do
        {
            at += way;
            if (at > 0 && at < Text.Length && char.IsLowSurrogate(Text[at]))
                at += way;
        }
        while (byWord && at > 0 && at < Text.Length && !(char.IsWhiteSpace(Text[at - 1]) && !char.IsWhiteSpace(Text[at])));
        return Math.Clamp(at, 0, Text.Length);
    }

    static int CountLetters(ReadOnlySpan<char> text)
    {
        var count = 0;
        foreach (var _ in text.EnumerateRunes())
            count++;
        return count;
    }
}
