using Engine.UI;
using Game.Stage;

namespace Game.UI.InGame;

/// <summary>Writes a sentence letter by letter, at the same pace however long frames are.</summary>
/// <param name="keepsRoom">What is still to come stands there unseen, so that a centred line doesn't wander.</param>
sealed class Typewriter(Text target, float secondsForLetter, bool keepsRoom = false)
{
    string sentence = "";
    int shown;

    /// <summary>Since the sentence began.</summary>
    public float Seconds { get; private set; }

    public bool IsDone => shown == sentence.Length;

    public void Begin(string words)
    {
        sentence = BattleKeys.Name(words);
        Seconds = 0;
        shown = -1; // a mark can't be shown by halves
        Write(0);
    }

    public void Advance(float delta) =>
        Write(Math.Clamp((int)((Seconds += delta) / secondsForLetter), shown, sentence.Length));

    public void Finish() => Write(sentence.Length);

    void Write(int letters)
    {
        if (letters == shown)
            return;
        shown = letters;
        var rest = keepsRoom && !IsDone ? $"<color=#00000000>{sentence[letters..]}</color>" : "";
        target.Value = sentence[..letters] + rest;
    }
}
