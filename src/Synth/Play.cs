namespace Synth;

/// <summary>A tone at a moment of a sound, with the notes that it plays.</summary>
public sealed class Play : Tone
{
    /// <summary>Seconds from the beginning of the sound.</summary>
    public float At;

    /// <summary>Names such as "E5 B5"; together as "C4+E4+G4". Without any, the tone's own pitch.</summary>
    public string Notes = "";

    /// <summary>Seconds from one note to the next.</summary>
    public float Every = 0.08f;

    internal List<int[]> Chords() =>
        [.. Notes.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(chord => chord.Split('+').Select(Synth.Notes.Read).ToArray())];
}
