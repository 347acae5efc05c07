namespace Synth;

/// <summary>Pitches by their names.</summary>
static class Notes
{
    const string Names = "C D EF G A B";

    /// <summary>Halftones above C0 of a name such as "C4", "F#3" or "Bb5".</summary>
    public static int Read(string name)
    {
        var at = name.Length < 2 ? -1 : Names.IndexOf(char.ToUpperInvariant(name[0]));
        var shift = name switch { [_, '#', ..] => 1, [_, 'b', ..] => -1, _ => 0 };
        if (at < 0 || name[0] == ' ' || !int.TryParse(name[(shift == 0 ? 1 : 2)..], out var octave))
            throw new FormatException($"\"{name}\" is no note; write C4, F#3 or Bb5");
        return octave * 12 + at + shift;
    }

    /// <summary>The pitch of a note, given in halftones above C0.</summary>
    public static float Hertz(float halftones) => 440 * MathF.Pow(2, (halftones - 57) / 12);
}
