using System.Text;

namespace Engine.UI.Writing;

/// <summary>A text that is being written: where the caret stands, what is selected, and what may come in.</summary>
sealed class TextEdit
{
    /// <summary>
    /// The letters of the Korean syllable that is being written. It stands before the caret, and is settled as soon as
    /// anything else happens.
    /// </summary>
    string open = "";

    public string Text { get; private set; } = "";

    public int Caret { get; private set; }

    /// <summary>Where the selection began; with the caret, it encloses what is selected.</summary>
    public int Anchor { get; private set; }

    public bool IsComposing => open != "";

    public bool HasSelection => Caret != Anchor;

    public string Selected => Text[First..Last];

    int First => Math.Min(Caret, Anchor);
    int Last => Math.Max(Caret, Anchor);

    /// <summary>Takes another text, from whoever it comes. Whoever writes at the end goes on there.</summary>
    public void Replace(string text)
    {
        if (Text == text)
            return;
        Caret = Keep(Caret);
        Anchor = Keep(Anchor);
        Text = text;
        open = "";

        int Keep(int place) => place == Text.Length ? text.Length : Math.Min(place, text.Length);
    }

    public void MoveTo(int place, bool selects = false)
    {
        open = "";
        Caret = place;
        if (!selects)
            Anchor = place;
    }

    public void SelectAll()
    {
        MoveTo(0);
        MoveTo(Text.Length, selects: true);
    }

    /// <summary>Goes a letter or a word to one side; from a selection, to its end on that side.</summary>
    public void Step(int way, bool byWord, bool selects)
    {
        if (HasSelection && !selects)
            MoveTo(way < 0 ? First : Last);
        else
            MoveTo(Next(way, byWord), selects);
    }

    /// <summary>
    /// Adds a letter to the syllable that is being written, or begins the next one. Nothing happens where
    /// there is no room for that.
    /// </summary>
    public void Compose(char letter, int most)
    {
        var (done, next) = Hangul.Add(open, letter);
        var written = $"{Hangul.Join(done)}{Hangul.Join(next)}";
        if (RoomWithin(most) + (IsComposing ? 1 : 0) >= written.Length)
            Rewrite(next, written);
    }

    /// <summary>Puts other letters in the place of the syllable that is being written.</summary>
    void Rewrite(string letters, string written)
    {
        if (IsComposing)
            Anchor = Caret - 1;
        Insert(written, static _ => true, int.MaxValue);
        open = letters;
    }

    /// <summary>
    /// Deletes what is selected, or else a letter or a word to one side. Of a syllable that is still open, only the
    /// last stroke goes.
    /// </summary>
    public void Delete(int way, bool byWord)
    {
        if (IsComposing && way < 0 && !byWord)
        {
            Rewrite(open[..^1], $"{Hangul.Join(open[..^1])}");
            return;
        }
        if (!HasSelection)
            Anchor = Next(way, byWord);
        Insert("", static _ => true, int.MaxValue);
    }

    /// <summary>
    /// Puts letters in the place of what is selected: those that fit, as long as there are no more than allowed.
    /// </summary>
    public void Insert(ReadOnlySpan<char> letters, Func<Rune, bool> fits, int most)
    {
        var made = new StringBuilder(Text, 0, First, Text.Length + letters.Length);
        var room = RoomWithin(most);
        foreach (var letter in letters.EnumerateRunes())
            if (fits(letter) && room-- > 0)
                made.Append(letter);
        var caret = made.Length;
        Text = made.Append(Text, Last, Text.Length - Last).ToString();
        MoveTo(caret);
    }

    /// <summary>How many letters can take the place of what is selected.</summary>
    int RoomWithin(int most) => most - CountLetters(Text.AsSpan(0, First)) - CountLetters(Text.AsSpan(Last));

    /// <summary>The place that is a letter or a word further to one side of the caret.</summary>
    int Next(int way, bool byWord)
    {
        var at = Caret;
        do
        {
            at += way;
            if (at > 0 && at < Text.Length && char.IsLowSurrogate(Text[at]))
                at += way;
        }
        while (byWord
            && at > 0
            && at < Text.Length
            && !(char.IsWhiteSpace(Text[at - 1]) && !char.IsWhiteSpace(Text[at])));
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
