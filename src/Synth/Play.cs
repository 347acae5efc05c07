namespace Synth;

/// <summary>A tone at a moment of a sound, with the notes that it plays.</summary>
public sealed class Play : Tone
{
    /// <summary>Seconds from the beginning of the sound.</summary>
    public float At;

    /// <summary>
    /// Names of notes such as "E5 B5"; "C4+E4+G4" sound together. Without any, the tone has its own pitch.
    /// </summary>
    public string Notes = "";

    /// <summary>Seconds from one note to the next.</summary>
    public float Every = 0.08f;

    /// <summary>The notes, each with those that sound together with it.</summary>
    internal List<int[]> Chords() =>
        [.. Notes.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(chord => chord.Split('+').Select(Synth.Notes.Read).ToArray())];
}
